// The requests that precede all others: for the player's id, and for a nonce that makes each request unique.
#pragma once

#include "game/models/FriendsProfiles.h"
#include "game/models/PlayerModel.h"
#include "game/models/ServerAnswers.h"
#include "game/server/QvServerRequestsBackend.h"

// Asks for the server's id of a player. It belongs to the account that the player is signed in with, or
// otherwise to the installation.
class QvServerRequestsBackend::IdRequest : public ProtoRequest<ProtoModels::Pid> {
 public:
  std::string fbId, gId, installId, app, fbIdForApp;

  IdRequest();                                                 // for the current player
  explicit IdRequest(const ProtoModels::PlayerModel& player);  // for the account in this document

  std::string GetUrl() override;
  bool ParseResponse(const std::string& bytes) override;  // an empty id counts as a failure
};

class QvServerRequestsBackend::NonceRequest : public ServerRequest {
 public:
  std::string GetUrl() override;
};

// It has no address yet, so it always fails.
class QvServerRequestsBackend::FacebookLoginRequest : public ProtoRequest<ProtoModels::FBLogin> {};
