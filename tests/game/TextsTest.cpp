// Every text that players read exists in every language, and the fonts have all its characters.
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Unicode.h"
#include "engine/draw/Font.h"
#include "engine/ui/Label.h"
#include "game/economy/OffersDB.h"
#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/shell/TextDialog.h"
#include "tests/game/WholeGame.h"

namespace {

class ContentTexts : public WholeGame {
 protected:
  using Table = std::map<std::string, std::string>;

  void TearDown() override {
    setenv("LC_ALL", "C", 1);
    WholeGame::TearDown();
  }

  static Table Read(const std::string& file) { return ParseJson(*Content::Read(file)).get<Table>(); }

  static std::multiset<std::string> Placeholders(const std::string& text) {
    std::regex number(R"(\{\d+\})");
    return {std::sregex_token_iterator(text.begin(), text.end(), number), std::sregex_token_iterator()};
  }

  // The words in every label of a scene, or of an object.
  static void Collect(const Json& stored, std::set<std::string>& into) {
    for (auto& [name, value] : stored.items()) {
      if (!value.is_structured()) continue;
      auto text = name == "Label" ? value.find("text") : value.end();
      if (text != value.end() && text->is_string()) into.insert(*text);
      Collect(value, into);
    }
  }
};

TEST_F(ContentTexts, AreTheSameInEveryLanguage) {
  Table english = Read("texts/en.json");
  for (auto& file : Content::List("texts", ".json")) {
    Table table = Read(file);
    for (auto& [key, text] : table) {
      EXPECT_TRUE(english.contains(key)) << file << " alone has \"" << key << "\"";
      EXPECT_FALSE(text.empty()) << file << ": " << key;
      for (char32_t letter : FromUtf8(text)) {
        auto writes = [&](Font* font) { return font->Has(letter); };
        EXPECT_TRUE(letter < ' ' || std::ranges::any_of(Font::Fallbacks(), writes))
            << "no font writes all of \"" << text << "\": add to art/hanzi.txt, and run art/fonts.py";
      }
    }
    for (auto& [key, text] : english) {
      EXPECT_TRUE(table.contains(key)) << file << " lacks \"" << key << "\"";
      EXPECT_EQ(Placeholders(table[key]), Placeholders(text)) << file << ": " << key;
    }
  }
}

TEST_F(ContentTexts, NamesOfPlayersCanBeWritten) {
  std::stringstream frequent;
  frequent << std::ifstream("art/hanzi.txt").rdbuf();
  EXPECT_NE(frequent.str().find("娜"), std::string::npos);
  auto* chinese = LoadAsset<Font>("NotoSansCJKsc-Bold");
  ASSERT_TRUE(chinese);
  int missing = 0;
  for (char32_t letter : FromUtf8(frequent.str())) missing += letter > ' ' && !chinese->Has(letter);
  EXPECT_EQ(missing, 0) << "art/fonts.py has not been run since art/hanzi.txt was changed";
}

TEST_F(ContentTexts, WhatLabelsSayIsTranslated) {
  std::set<std::string> written;
  for (const char* folder : {"scenes", "objects"}) {
    for (auto& file : Content::List(folder, ".json")) Collect(ParseJson(*Content::Read(file)), written);
  }
  ASSERT_TRUE(written.contains("Play"));
  Table english = Read("texts/en.json");
  for (auto& text : written) {
    bool hasWords = std::ranges::any_of(text, [](unsigned char letter) { return std::isalpha(letter); });
    EXPECT_TRUE(!hasWords || english.contains(text)) << "content/texts lacks \"" << text << "\"";
  }
}

TEST_F(ContentTexts, WhatTheCodeLooksUpIsThere) {
  Table english = Read("texts/en.json");
  std::regex lookedUp(R"re(GetTranslation\("([^"]*[^"/])"\))re");
  for (auto& entry : std::filesystem::recursive_directory_iterator("game")) {
    if (entry.path().extension() != ".cpp") continue;
    std::stringstream code;
    code << std::ifstream(entry.path()).rdbuf();
    std::string text = code.str();
    for (std::sregex_iterator found(text.begin(), text.end(), lookedUp), end; found != end; ++found) {
      EXPECT_TRUE(english.contains((*found)[1])) << entry.path() << " looks up " << (*found)[1];
    }
  }
}

TEST_F(ContentTexts, WhatIsSaidAroundStagesIsTranslated) {
  Table english = Read("texts/en.json");
  EXPECT_TRUE(english.contains(QvMatch3::Match3StagesDB::instance()->endMessage));
  for (auto& stage : QvMatch3::Match3StagesDB::instance()->stages) {
    for (auto& message : stage.startMessages) {
      EXPECT_TRUE(english.contains(message)) << "content/texts lacks \"" << message << "\"";
    }
  }
}

// A line that is too long would wrap, and leave a single word on the next line.
TEST_F(ContentTexts, WhatIsSaidBeforeStagesKeepsItsLines) {
  ASSERT_TRUE(World::LoadNow("MainUI"));
  Label& label = *FindScreen<TextDialog>()->textLabel;
  for (auto& file : Content::List("texts", ".json")) {
    Table table = Read(file);
    for (auto& stage : QvMatch3::Match3StagesDB::instance()->stages) {
      for (auto& message : stage.startMessages) {
        const std::string& text = table[message];
        label.SetText(text);
        EXPECT_EQ(label.Layout().LineCount(), 1 + std::ranges::count(text, '\n')) << text;
      }
    }
  }
}

// Chinese has no blanks between words, so an automatic line break may fall within a word.
TEST_F(ContentTexts, ChineseLinesEndWhereTheTextSaysSo) {
  unsetenv("LANGUAGE");
  setenv("LC_ALL", "zh_CN.UTF-8", 1);
  ASSERT_TRUE(World::LoadNow("MainUI"));
  auto expectLines = [](const Label& label) {
    const std::string text = label.text;
    EXPECT_LE(label.Layout().LineCount(), 1 + std::ranges::count(text, '\n')) << text;
  };
  for (const char* top : {"Screens", "Dialogs"}) {
    for (const Label* label : World::Find(top)->GetAllBelow<Label>()) expectLines(*label);
  }
  Label& onSale = *BuyBoosterDialog::instance()->descriptionLabel;
  Label& inHand = *FindScreen<QvMatch3::GameScreen>()->powerupPlacement->descriptionLabel;
  for (auto& [key, text] : Read("texts/zh.json")) {
    const bool isPowerup = key.starts_with("PowerupDesc/");
    if (!isPowerup && !key.starts_with("BoosterDesc/")) continue;
    onSale.SetText(text);
    expectLines(onSale);
    if (!isPowerup) continue;
    inHand.SetText(text);
    expectLines(inHand);
  }
}

TEST_F(ContentTexts, WhatIsSoldHasANameAndSaysWhatItDoes) {
  Table english = Read("texts/en.json");
  for (std::string kind : {"Booster", "Powerup"}) {
    auto stored = Content::Read(Concat("assets/", kind, "sDB.json"));
    ASSERT_TRUE(stored);
    const Json list = ParseJson(*stored)[kind == "Booster" ? "boosters" : "powerups"];
    for (auto& sold : list) {
      for (auto& key : {Concat(kind, "Name/", sold["name"].get<std::string>()),
                        Concat(kind, "Desc/", sold["description"].get<std::string>())}) {
        EXPECT_TRUE(english.contains(key)) << "content/texts lacks " << key;
      }
    }
  }
  for (auto& product : OffersDB::instance()->products) {
    if (!product.offer.isNamedOffer()) continue;
    EXPECT_TRUE(english.contains("OfferName/" + product.offer.name))
        << "content/texts lacks " << product.offer.name;
  }
}

TEST_F(ContentTexts, LabelsSpeakTheLanguageOfThePlayer) {
  unsetenv("LANGUAGE");
  setenv("LC_ALL", "zh_CN.UTF-8", 1);
  Content::AddFile("scenes/One.json", R"({"objects": [
      {"name": "Go", "rect": "fill", "Label": {"text": "Play"}},
      {"name": "Count", "rect": "fill", "Label": {"text": "1,250"}}
  ]})");
  ASSERT_TRUE(World::LoadNow("One"));
  EXPECT_EQ(World::Find("Go")->Get<Label>()->text, "开始");
  EXPECT_EQ(World::Find("Go")->Copy()->Get<Label>()->text, "开始");
  EXPECT_EQ(World::Find("Count")->Get<Label>()->text, "1,250");
  EXPECT_EQ(Log::Lines().size(), 0u);
}

}  // namespace
