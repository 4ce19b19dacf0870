// Messages from the server to the player. Each attachment has a key, which selects the handler that executes
// it. The game itself doesn't fetch any messages.
#pragma once

#include "game/models/ServerMessages.h"
#include "game/server/QvServerRequestsBackend.h"

// Provides the available handlers.
class QvMessageHandlerConfig : public Asset {
 public:
  using Attachment = ProtoModels::ServerMessages::QvServerMessage::Attachment;

  class QvServerMessageHandlerBase {
   public:
    virtual ~QvServerMessageHandlerBase() = default;
    virtual void Execute(const Attachment& attachment);
  };
  using Handlers = std::map<std::string, std::shared_ptr<QvServerMessageHandlerBase>>;

  static QvMessageHandlerConfig* instance();  // never null

  virtual Handlers GetHandlers() { return {}; }
};

// The gifts that a message can contain.
class QvMessageConfig : public Asset {
 public:
  enum class FbObjectType : int { EnergyGift, CoinGift, DollarGift, CinemaTrip, None };
  struct FacebookGiftObject {
    FbObjectType objectType = FbObjectType::EnergyGift;
    std::string objectId, message;
    float popularityBoost = 0, moodBoost = 0;
    int coinCost = 0;

    FIELDS(objectType, objectId, message, popularityBoost, moodBoost, coinCost)
  };

  std::vector<FacebookGiftObject> giftDefinitions;

  static QvMessageConfig* instance();  // null if there is no such asset

  const FacebookGiftObject* GetGiftForType(FbObjectType type) const;

  FIELDS(giftDefinitions)
};

class QvServerMessages : public BehaviourSingletonInit<QvServerMessages> {
 public:
  QvMessageHandlerConfig::Handlers messageHandlers;
  QvMessageHandlerConfig::QvServerMessageHandlerBase defaultHandler;
  Listeners<> onMessageExecuted;

  void Init() override { messageHandlers = QvMessageHandlerConfig::instance()->GetHandlers(); }

  void GetMessages(ServerRequest::OnComplete onComplete);
  void ExecuteMessageAttachment(const std::string& key, const QvMessageHandlerConfig::Attachment& attachment);
};
