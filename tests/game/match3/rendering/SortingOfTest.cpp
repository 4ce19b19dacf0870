#include "game/match3/rendering/SortingOf.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"

namespace QvMatch3 {
namespace {

class SortingOfTest : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    RegisterDraw();
  }
  void TearDown() override { Statics::Reset(); }
};

TEST_F(SortingOfTest, ALayerStaysTheSameWhenOthersAreAdded) {
  const SpriteSortingSettings flying{"flights", 3};
  Content::AddFile("assets/SortingLayers.json",
                   R"({"type": "SortingLayers", "names": ["board", "flights"]})");
  EXPECT_EQ(SortingOf(flying), (Sorting{1, 3}));
  Statics::Reset();
  RegisterDraw();
  Content::AddFile("assets/SortingLayers.json",
                   R"({"type": "SortingLayers", "names": ["board", "new", "flights"]})");
  EXPECT_EQ(SortingOf(flying), (Sorting{2, 3}));
  EXPECT_EQ(SortingOf({}), std::nullopt);
}

// The rules of the game only pass the names on, without checking them.
TEST_F(SortingOfTest, EveryLayerThatTheTuningNamesIsThere) {
  std::function<void(const Json&)> look = [&](const Json& part) {
    if (part.is_object() && part.contains("sortingLayer") && part["sortingLayer"].is_string()) {
      SortingOf({part["sortingLayer"].get<std::string>()});
    }
    for (const Json& inner : part) {
      if (inner.is_structured()) look(inner);
    }
  };
  for (auto& file : Content::List("assets", ".json")) {
    if (file.starts_with("assets/QvMatch3.Match3Settings")) look(ParseJson(*Content::Read(file)));
  }
  EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
}

}  // namespace
}  // namespace QvMatch3
