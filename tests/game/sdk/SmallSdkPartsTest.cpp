// The publisher's configuration, the notice about the age, and callbacks of native plug-ins.
#include "engine/ui/BackKey.h"
#include "game/sdk/CADPA.h"
#include "game/sdk/GameConfig.h"
#include "game/sdk/PlayFabManager.h"
#include "game/sdk/PluginCallbackManager.h"
#include "game/sdk/Sdk.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/game/sdk/TestPublisher.h"

namespace {

using namespace Orvane::Utils;

class SmallSdkParts : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    RegisterSdk();
  }
};

TEST_F(SmallSdkParts, AConfigurationChangesWhatItNames) {
  Load(
      R"({"name": "Config", "Orvane.Utils.GameConfig": {}}, {"name": "Second", "Orvane.Utils.GameConfig": {}})");
  Frame();
  ASSERT_EQ(World::Count<GameConfig>(), 1);
  auto& config = *GameConfig::Instance();
  for (const char* text : {"", "{}", "[1", "[]"}) config.OnGetConfig(text);
  EXPECT_EQ(config.PACK, 70);
  EXPECT_FALSE(config.BONUS || config.BANNER || config.No_Ads || config.Show_Ad);
  config.OnGetConfig(R"({"bonus": 2, "pack": -3, "show_ad": 1})");
  EXPECT_TRUE(config.BONUS && config.Show_Ad);
  EXPECT_EQ(config.PACK, -3);
  config.OnGetConfig(R"({"bonus": -1})");
  EXPECT_FALSE(config.BONUS);
  EXPECT_EQ(config.PACK, -3);
}

TEST_F(SmallSdkParts, TheNoticeAboutTheAgeIsThereWhenThePublisherWantsIt) {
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
  EXPECT_FALSE(BackKey::WentDown()) << "the key was the panel's alone";
  EXPECT_EQ(seen(), 1);
}

TEST_F(SmallSdkParts, APlugInIsAnsweredOnceAndByItsId) {
  auto& plugIns = *PluginCallbackManager::instance();
  std::string heard;
  for (std::string name : {"a", "b"}) {
    plugIns.RegisterCallback([&heard, name](auto& response) { heard += name + response.jsonResponse; });
  }
  for (const char* message :
       {"nonsense", R"({"callback_id": "3"})", R"({"callback_id": "1"})", R"({"callback_id": "1"})"})
    plugIns.OnCallCallback(message);
  EXPECT_EQ(heard, R"(a{"callback_id": "1"})");
}

TEST_F(SmallSdkParts, ASingletonIsFoundOrMade) {
  auto* made = PlayFabManager::Instance();
  ASSERT_TRUE(made);
  EXPECT_EQ(made->object().name, "[Singleton]");
  made->object().Destroy();
  auto* other = World::Create("Own")->Add<PlayFabManager>();
  EXPECT_EQ(PlayFabManager::Instance(), other);
}

}  // namespace
