#include "engine/base/Assets.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

std::string story;

class Shop : public Asset {
 public:
  int price = 1;
  Ref<Shop> next;

  void OnLoaded() override { story += Concat(name(), price, " "); }
  void OnDestroyed() override { story += "closed "; }

  FIELDS(price, next)
};

class Stall : public Shop {
 public:
  bool open = false;

  FIELDS_WITH(Shop, open)
};

class Bank : public Asset {};

class AssetRules : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Register<Shop>();
    Register<Stall>();
    story.clear();
  }
  void TearDown() override { Statics::Reset(); }
};

TEST_F(AssetRules, OneIsSharedByAllWhoAskWhicheverBaseTheyKnowItBy) {
  Content::AddFile("assets/Corner.json", R"({"type": "Stall", "price": 5, "open": true})");
  auto* stall = Assets::Load<Stall>("Corner");
  ASSERT_TRUE(stall);
  EXPECT_TRUE(stall->open);
  EXPECT_EQ(Assets::Load<Shop>("Corner"), stall);
  EXPECT_EQ(Assets::Load<Bank>("Corner"), nullptr) << "it is no Bank";
  EXPECT_EQ(story, "Corner5 ") << "OnLoaded is called after the fields were read";
  EXPECT_EQ(Assets::Load<Shop>("Nowhere"), nullptr);
  EXPECT_EQ(Log::Lines().size(), 0u);
}

TEST_F(AssetRules, ReferencesToADestroyedOneReadAsNone) {
  Ref<Shop> shop = Assets::Add("Mine", std::make_unique<Shop>());
  Assets::Destroy(shop);
  Assets::Destroy(shop);
  EXPECT_FALSE(shop);
  EXPECT_EQ(Assets::Load<Shop>("Mine"), nullptr);

  Ref<Shop> other = Assets::Add("Mine", std::make_unique<Shop>());
  Shop* newest = Assets::Add("Mine", std::make_unique<Shop>());
  EXPECT_FALSE(other) << "the newer asset has replaced it";
  EXPECT_EQ(Assets::Load<Shop>("Mine"), newest);
  EXPECT_EQ(story, "Mine1 closed Mine1 closed Mine1 ");
}

TEST_F(AssetRules, EveryMistakeGivesOneLine) {
  struct {
    const char *text, *line;
  } cases[] = {
      {R"({"price": 3})", "assets/Bad.json: \"type\" must be the name of a known class"},
      {R"({"type": "Market"})", "assets/Bad.json: \"type\" must be the name of a known class"},
      {R"([1, 2])", "assets/Bad.json: \"type\" must be the name of a known class"},
      {R"({"type": "Shop", "prise": 3})", "assets/Bad.json: prise: there is no such field"},
      {R"({"type": "Shop", "next": "Gone"})", "assets/Bad.json: next: there is no Shop \"Gone\""},
      {R"({"type": "Shop", "next": "Bad"})", "assets/Bad.json: next: there is no Shop \"Bad\""},  // not yet
      {R"({"type": )", "parse error"},
  };
  for (auto& [text, line] : cases) {
    SetUp();
    Content::AddFile("assets/Bad.json", text);
    Assets::Load<Shop>("Bad");
    EXPECT_EQ(Log::Lines().size(), 1u) << text;
    EXPECT_TRUE(Log::Has(line)) << text;
  }
}

TEST(Content, FindsFilesInAddedFoldersAndInMemory) {
  Statics::Reset();
  Content::AddFolder(TESTS_FOLDER "/engine/base");
  Content::AddFile("made/up.txt", "");
  EXPECT_TRUE(Content::Read("AssetsTest.cpp")->starts_with("#include"));
  EXPECT_EQ(Content::Read("made/up.txt"), "") << "an empty file exists";
  EXPECT_EQ(Content::Read("made/down.txt"), std::nullopt);
  EXPECT_EQ(Content::List("made", ".txt"), std::vector<std::string>{"made/up.txt"});
  Statics::Reset();
  EXPECT_EQ(Content::Read("made/up.txt"), std::nullopt);
}

}  // namespace
}  // namespace engine
