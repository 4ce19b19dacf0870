// A toast as a phone shows it, in a real Java with a phone's classes, which only this test loads.
#include "game/sdk/bridge/PhoneToasts.h"

#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/java/Jvm.h"
#include "game/shell/Toast.h"

namespace {

using Orvane::Utils::Toast;

TEST(PhoneToasts, AreShownByThePhonesInterface) {
  Jvm& java = Jvm::Start({"java", "java_phone"});
  auto shown = [&] { return java.CallStatic("android.widget.Toast", "shown").As<std::string>(); };
  auto waitFor = [&](const std::string& text) {
    for (int i = 0; i < 5000 && shown() != text; ++i)
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    return shown();
  };
  Log::Keep();
  Orvane::Android::UsePhoneToasts(java);

  Toast::ShowMessage("nobody's");
  EXPECT_TRUE(Log::Has("toast: nobody's")) << "without an activity, the game's own toast is used";

  java.New("phone.Phone");
  Toast::ShowMessage("再按一次退出");
  EXPECT_EQ(waitFor("再按一次退出"), "再按一次退出");
  Statics::Reset();
}

}  // namespace
