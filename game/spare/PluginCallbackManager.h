// Callbacks for the answers of a native plug-in. The plug-in receives an id with its call, and returns it as
// "callback_id" in a JSON message. Each callback is called once.
#pragma once

#include <map>

#include "engine/base/Callback.h"
#include "game/core/Singletons.h"

class PluginCallbackManager : public BehaviourSingletonInit<PluginCallbackManager> {
 public:
  struct BaseParameters {
    std::string callback_id;
  };
  struct Response {
    std::string jsonResponse;  // the whole message
    BaseParameters baseParameters;
  };
  using CallbackDelegate = Callback<const Response&>;

  std::string RegisterCallback(CallbackDelegate callback);  // returns its id
  void OnCallCallback(const std::string& jsonMessage);

 private:
  static inline Static<int32_t> nextCallbackId;
  std::map<std::string, CallbackDelegate> callbacks;
};
