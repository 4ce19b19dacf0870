#include "engine/store/Files.h"
#include "game/core/AuthoringTool.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvDebug.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/support/TemporaryFolder.h"

namespace {

class Config : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Register<ConfigBase>();
  }

  // The configuration with these fields.
  static ConfigBase& Use(const std::string& fields) {
    Content::AddFile("assets/Config.json", Concat(R"({"type": "ConfigBase")", fields, "}"));
    return *ConfigBase::instance();
  }
};

TEST_F(Config, AnotherOneStandsInWhenThereIsOne) {
  Content::AddFile("assets/Other.json",
                   R"({"type": "ConfigBase", "activeConfig": "Third", "initialCoins": 7})");
  Content::AddFile("assets/Third.json", R"({"type": "ConfigBase"})");
  EXPECT_EQ(Use(R"(, "activeConfig": "Other")").initialCoins, 7)
      << "the activeConfig of the other asset is ignored";

  UiTest::TearDown();
  SetUp();
  EXPECT_EQ(Use(R"(, "activeConfig": "Nowhere", "initialCoins": 8)").initialCoins, 8);
}

TEST_F(Config, DebuggingNeedsItsSwitchAndAPlace) {
  ConfigBase& config = Use("");
  for (int i = 0; i < 8; ++i) {
    config.isDebug = i & 1;
    config.isDebugOnDevice = i & 2;
    if (i == 4) AuthoringTool::Open();
    EXPECT_EQ(config.debug(), i == 3 || i == 5 || i == 7) << i;
    Log::Forget();
    QvDebug::DebugLog(i);
    EXPECT_EQ(Log::Has(Concat(i)), config.debug());
  }
}

TEST_F(Config, AFixedPlayerIsForAuthoringOnly) {
  ConfigBase& config = Use(R"(, "fakePlayerId": true, "playerId": "p")");
  EXPECT_FALSE(config.isFakePlayerIdOn());
  AuthoringTool::Open();
  EXPECT_TRUE(config.isFakePlayerIdOn());
  config.playerId = "";
  EXPECT_FALSE(config.isFakePlayerIdOn());
  config.playerId = "p";
  AuthoringTool::OpenPart();
  EXPECT_FALSE(config.isFakePlayerIdOn()) << "a part that was opened alone shows made-up progress";
}

// In one folder, the progress of the other player and the developer's own would replace each other.
TEST_F(Config, WhoeverOnePlaysAsHasAFolderBesideOnesOwn) {
  const TemporaryFolder own;
  ConfigBase& config = Use("");
  for (const auto& [playerId, folder] :
       {std::pair{"", ""}, {"p1", "/as p1"}, {"../p1/", "/as ..%2Fp1%2F"}, {"..", "/as .."}}) {
    Files::UseFolder(own.path);
    config.fakePlayerId = true;
    config.playerId = playerId;
    AuthoringTool::Open();
    EXPECT_EQ(Files::PathOf(""), Concat(own.path, folder, "/")) << playerId;
    EXPECT_TRUE(Files::Write("trial", "1"));
    EXPECT_TRUE(std::filesystem::exists(Concat(own.path, folder, "/trial")));
  }
  Files::KeepInMemory();
}

TEST_F(Config, AddressesCarryThePlayerSafely) {
  ConfigBase& config = Use(
      R"(, "suggestionUrl": "http://s", "matchServerApp": "m", "isDebug": true, "isDebugOnDevice": true)");
  EXPECT_EQ(config.GetSuggestionUrl("Zoë & Co", "a", ""), "http://s?player_name=Zo%C3%AB%20%26%20Co&game=a");
  EXPECT_EQ(config.GetSuggestionUrl("n", "a", "x=1"), "http://s?player_name=n&game=a&player_id=x%3D1");
  EXPECT_EQ(config.GetMatchServerAppName(), "mtesting");
  config.returnSameMatchServerAppNameWhenDebug = true;
  EXPECT_EQ(config.GetMatchServerAppName(), "m");
}

}  // namespace
