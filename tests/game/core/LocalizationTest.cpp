#include "game/core/Localization.h"

#include <gtest/gtest.h>

#include <array>
#include <cstdlib>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/Engine.h"

namespace {

using Orvane::Utils::Localization;

class Texts : public testing::Test {
 protected:
  void SetUp() override { Speak("xx_XX.UTF-8"); }
  void TearDown() override {
    Statics::Reset();
    for (const char* variable : variables) unsetenv(variable);
  }

  static constexpr const char* variables[] = {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"};

  static void Speak(const char* language) { Start({"", "", "", language}); }
  static void Start(const std::array<const char*, 4>& values) {
    Statics::Reset();
    Log::Keep();
    for (size_t i = 0; i < values.size(); ++i) setenv(variables[i], values[i], 1);
    Content::AddFile("texts/xx.json",
                     R"({"Play": "Spielen", "Twolines": "Zwei Zeilen", "A\nB": "C\nD", "Empty": ""})");
    Content::AddFile("texts/en.json", R"({"Play": "Play!", "Stop": "Stop!", "Empty": "Empty!"})");
  }
};

TEST_F(Texts, AreFoundWithoutTheSpaceAndLineEndsOfTheirKey) {
  EXPECT_EQ(Localization::GetTranslation("  Play\n"), "Spielen");
  EXPECT_EQ(Localization::GetTranslation("Two\\nli\r\nnes"), "Zwei Zeilen");
  EXPECT_EQ(Localization::GetTranslation("A\nB"), "C\nD") << "keys of the table may have line ends";
  EXPECT_EQ(Log::Lines().size(), 0u);
}

TEST_F(Texts, AKeyWithoutATranslationIsShownAsItIs) {
  EXPECT_EQ(Localization::GetTranslation(" Pause\n"), " Pause\n");
  EXPECT_TRUE(Log::Has("not found [ Pause\n][Pause]"));
  EXPECT_EQ(Localization::Authored("Pause"), "Pause");
}

TEST_F(Texts, EnglishStandsInForWhatALanguageLacks) {
  for (std::string key : {"Stop", "Empty"}) {
    EXPECT_EQ(Localization::GetTranslation(key), key + "!");
    EXPECT_EQ(Localization::Authored(key), key + "!");
  }
}

TEST_F(Texts, EnglishStandsInForALanguageThatThereIsNot) {
  for (const char* language : {"yy_YY", "C", ""}) {
    Speak(language);
    EXPECT_EQ(Localization::GetTranslation("Play"), "Play!") << language;
  }
  Speak("xx_XX");
  Content::AddFile("texts/xx.json", "{ damaged");
  EXPECT_EQ(Localization::GetTranslation("Play"), "Play!");
  EXPECT_EQ(Log::Count(Log::Level::Error), 1);
}

// Other programs on the system follow the same rules.
TEST_F(Texts, AreInTheFirstLanguageThatTheSystemAsksForAndTheGameHas) {
  struct {
    std::array<const char*, 4> system;  // as the variables above
    const char* language;
  } cases[] = {{{"", "xx_XX.UTF-8", "en_US.UTF-8", "en_US.UTF-8"}, "xx"},
               {{"", "", "xx_XX.UTF-8", "en_US.UTF-8"}, "xx"},
               {{"", "en_US.UTF-8", "xx_XX.UTF-8", "xx_XX.UTF-8"}, "en"},
               {{"yy_YY:xx:en", "", "", "en_US.UTF-8"}, "xx"},
               {{"yy:", "", "", "xx_XX.UTF-8"}, ""},
               {{"xx", "C.UTF-8", "", "en_US.UTF-8"}, "xx"},
               {{"xx", "C", "", "en_US.UTF-8"}, ""},
               {{"xx", "", "", ""}, ""},
               {{"", "", "", "xxy"}, ""},
               {{"", "", "", "xx@latin"}, "xx"}};
  for (const auto& test : cases) {
    Start(test.system);
    EXPECT_EQ(Localization::SystemLanguage(), test.language) << testing::PrintToString(test.system);
  }
}

}  // namespace
