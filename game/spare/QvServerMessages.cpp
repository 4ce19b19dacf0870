#include "game/spare/QvServerMessages.h"

#include "game/core/QvDebug.h"
#include "game/spare/FriendRequests.h"
#include "game/spare/OtherRequests.h"

void QvMessageHandlerConfig::QvServerMessageHandlerBase::Execute(const Attachment&) {
  QvDebug::Log("Default message");
}

QvMessageHandlerConfig* QvMessageHandlerConfig::instance() {
  const std::string name = "QvServerAssets/QvMessageHandlerConfig";
  if (auto* config = Assets::Load<QvMessageHandlerConfig>(name)) return config;
  Log::Error("No message config defined");
  return Assets::Add(name, std::make_unique<QvMessageHandlerConfig>());
}

QvMessageConfig* QvMessageConfig::instance() {
  return Assets::Load<QvMessageConfig>("QvServerAssets/QvMessageConfig");
}

const QvMessageConfig::FacebookGiftObject* QvMessageConfig::GetGiftForType(FbObjectType type) const {
  const auto gift = std::find_if(giftDefinitions.begin(), giftDefinitions.end(),
                                 [&](const auto& one) { return one.objectType == type; });
  return gift == giftDefinitions.end() ? nullptr : &*gift;
}

void QvServerMessages::GetMessages(ServerRequest::OnComplete onComplete) {
  auto request = std::make_shared<QvServerRequestsBackend::QvServerPlayerMessages>();
  OtherRequests::GetMessagesForPlayer(request, std::move(onComplete));
}

void QvServerMessages::ExecuteMessageAttachment(const std::string& key,
                                                const QvMessageHandlerConfig::Attachment& attachment) {
  QvDebug::Log(key);
  const auto handler = messageHandlers.find(key);
  (handler == messageHandlers.end() ? defaultHandler : *handler->second).Execute(attachment);
  onMessageExecuted.Call();
}
