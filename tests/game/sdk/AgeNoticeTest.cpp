#include "engine/ui/BackKey.h"
#include "game/sdk/CADPA.h"
#include "game/sdk/Sdk.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/game/sdk/TestPublisher.h"

namespace {

using namespace Orvane::Utils;

class AgeNotice : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    RegisterSdk();
  }
};

TEST_F(AgeNotice, IsThereWhenThePublisherWantsIt) {
  Load(R"({"name": "Notice", "CADPA": {"cadpaBtn": "./Button", "cadpaPanel": "./Panel"},
           "children": [{"name": "Button", "rect": "fill"}, {"name": "Panel", "rect": "fill"}]})");
  auto seen = [] {
    return World::Find("Notice/Button")->active() + 2 * World::Find("Notice/Panel")->active();
  };
  Frame();
  EXPECT_EQ(seen(), 0);
  TestPublisher::Join({{"cadpa", "true"}});
  EXPECT_EQ(seen(), 1);
  World::Find<CADPA>()->OnOpenBtnClick();
  EXPECT_EQ(seen(), 3);
  BackKey::Press();
  Frame();
  EXPECT_FALSE(BackKey::WentDown()) << "only the panel received the key";
  EXPECT_EQ(seen(), 1);
}

}  // namespace
