#include "game/spare/PluginCallbackManager.h"

#include "engine/base/Json.h"

std::string PluginCallbackManager::RegisterCallback(CallbackDelegate callback) {
  std::string id = Concat(++*nextCallbackId);
  callbacks[id] = std::move(callback);
  return id;
}

void PluginCallbackManager::OnCallCallback(const std::string& jsonMessage) {
  Log::Info("RECEIEVED: \"", jsonMessage, "\"");
  try {
    const std::string id = ParseJson(jsonMessage).at("callback_id");
    if (auto found = callbacks.extract(id)) found.mapped()({jsonMessage, {id}});
  } catch (const std::exception&) {  // the sender doesn't expect an answer
  }
}
