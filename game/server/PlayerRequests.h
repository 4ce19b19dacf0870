// What stands before every other exchange: who asks, and a text that makes each one unlike the last.
#pragma once

#include "game/models/PlayerModel.h"
#include "game/models/ServerAnswers.h"
#include "game/server/QvServerRequestsBackend.h"

// Which id the server has for this player: one for the account that he signed in with, else for the
// installation.
class QvServerRequestsBackend::IdRequest : public ProtoRequest<ProtoModels::Pid> {
 public:
  std::string fbId, gId, installId, app, fbIdForApp;

  IdRequest();                                                 // for the player who is here
  explicit IdRequest(const ProtoModels::PlayerModel& player);  // for the one whom this document has signed in

  std::string GetUrl() override;
  bool ParseResponse(const std::string& bytes) override;  // an id without a text is none
};

class QvServerRequestsBackend::NonceRequest : public ServerRequest {
 public:
  std::string GetUrl() override;
};
