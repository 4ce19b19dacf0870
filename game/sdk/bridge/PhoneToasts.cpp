#include "game/sdk/bridge/PhoneToasts.h"

#include "engine/base/Log.h"
#include "game/Engine.h"
#include "game/shell/Toast.h"

namespace Orvane::Android {

void UsePhoneToasts(Java& java) {
  try {
    java.StaticField("android.widget.Toast", "LENGTH_SHORT");
  } catch (const std::exception&) {
    return;
  }
  Utils::Toast::LetPhoneShow([&java](const std::string& msg) {
    try {
      java.CallStatic("engine.Toasts", "show", {msg});
      return true;
    } catch (const std::exception& why) {
      Log::Warning("the phone can't show a toast: ", why.what());
      return false;
    }
  });
}

}  // namespace Orvane::Android
