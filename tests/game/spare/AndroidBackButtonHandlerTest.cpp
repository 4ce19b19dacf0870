#include "engine/store/Files.h"
#include "game/sdk/Sdk.h"
#include "game/sdk/api/SdkProxy.h"
#include "game/spare/SpareParts.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/game/sdk/TestPublisher.h"

namespace {

class TwoBackKeys : public UiTest {};

TEST_F(TwoBackKeys, AskToLeaveWithinThreeSeconds) {
  Files::KeepInMemory();
  Orvane::Utils::RegisterSdk();
  RegisterSpareParts();
  auto publisher = TestPublisher::Join();
  publisher->exit = "cancel";
  Load(R"({"name": "Publisher", "Orvane.Utils.SdkProxyController": {}},
          {"name": "Leaving", "Orvane.Utils.AndroidBackButtonHandler": {}})");
  Frame();
  int questions = 0;
  using Orvane::Api::SdkProxy;
  SdkProxy::Instance().OnExitCancel.Add([&](SdkProxy&) { ++questions; });
  auto release = [&](double secondsSinceTheLast) {
    clock.seconds += secondsSinceTheLast - 0.1;
    InputModule::Key(KeyCode::Back);
    Frame();
    InputModule::KeyUp(KeyCode::Back);
    Frames(0.09f);
    auto hints = std::ranges::count(Log::Lines(), "toast: 再按一次退出", &Log::Line::text);
    return Concat(hints, " hints, ", questions, " questions");
  };
  EXPECT_EQ(release(10), "1 hints, 0 questions");
  EXPECT_EQ(release(3.001), "2 hints, 0 questions");
  EXPECT_EQ(release(1), "2 hints, 1 questions");
  EXPECT_EQ(release(1.99), "2 hints, 2 questions") << "the hint still counts";
  EXPECT_EQ(release(0.1), "3 hints, 2 questions");
}

}  // namespace
