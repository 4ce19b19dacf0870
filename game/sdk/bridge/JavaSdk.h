// Access to the publisher's Java for all clients: the class that receives all calls, and the activity that
// the game runs in.
#pragma once

#include "engine/java/Java.h"
#include "game/Engine.h"

namespace Orvane::Android {

inline const std::string sdkPackage = "com.orvane.sdkproxy.";

inline JavaObject CurrentActivity(Java& java) {
  return java.StaticField("engine.Player", "currentActivity").As<JavaObject>();
}

class JavaSdk {
 public:
  Java& java;
  const JavaObject activity = CurrentActivity(java);

  explicit JavaSdk(Java& java) : java(java) {}

  template <class... Arguments>
  JavaValue Call(const std::string& method, const Arguments&... arguments) const {
    return java.CallStatic(sdkProxy_, method, {JavaValue(arguments)...});
  }

 private:
  const std::string sdkProxy_ = sdkPackage + "SdkProxy";
  const JavaObject helper_ = java.New(sdkProxy_);  // the publisher expects one per client
};

}  // namespace Orvane::Android
