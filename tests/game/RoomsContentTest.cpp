// What people write about rooms: it can be bought, paid, read and reached.
#include <set>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/scene/RoomsDB.h"
#include "tests/game/WholeGame.h"

namespace {

class ContentOfRooms : public WholeGame {
 protected:
  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    WholeGame::TearDown();
  }
};

TEST_F(ContentOfRooms, EachHasItsPicturesItsWordsAndItsGifts) {
  const Json texts = ParseJson(*Content::Read("texts/en.json"));
  auto isWritten = [&](const std::string& key) {
    EXPECT_TRUE(texts.contains(key)) << "content/texts lacks \"" << key << "\"";
  };
  for (RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    SCOPED_TRACE(room->name);
    const auto file = RoomFile::Read(room->name);
    ASSERT_TRUE(file);
    const auto plan = file->Plan(room->name);
    ASSERT_TRUE(plan);
    EXPECT_TRUE(room->cardSprite());
    isWritten("RoomName/" + file->displayName);
    isWritten("RoomDesc/" + file->displayName);
    EXPECT_FALSE(file->gifts.gifts.empty()) << "who furnished it gets nothing";
    for (const Gift& gift : file->gifts.gifts)
      EXPECT_NE(gift.giftType, GiftType::Stars) << "the sums would drift apart";

    std::set<std::string> before;  // what can be owned when a thing is sold
    size_t things = 0;
    for (const auto& group : file->groups) {
      isWritten(group.title);
      for (auto& line : group.says) isWritten(line);
      for (size_t sold = 1; sold > 0;) {
        sold = 0;
        for (const auto& item : group.items) {
          const bool canBeSold =
              std::ranges::all_of(item.needs, [&](auto& needed) { return before.contains(needed); });
          if (canBeSold) sold += before.insert(item.name).second;
        }
      }
      things += group.items.size();
      EXPECT_EQ(before.size(), things) << "a need in \"" << group.title << "\" can't be met";
      for (auto& item : group.items) {
        for (auto& line : item.says) isWritten(line);
      }
    }
    EXPECT_EQ(plan->objects.size(), things);
    for (const auto& thing : plan->objects) {
      isWritten("RoomItemName/" + thing.displayName());
      EXPECT_FALSE(thing.variations.empty()) << thing.name;
      EXPECT_EQ(thing.name.find("camera"), thing.name.npos) << thing.name;
      const float aside = std::abs(thing.iconHandlePosition.x - static_cast<float>(plan->width) / 2);
      EXPECT_LT(aside, static_cast<float>(plan->width) / 2 - 70)
          << thing.name << ": its button leaves the window";
    }
  }
}

// No star is useless, and no room out of reach.
TEST_F(ContentOfRooms, CostWhatTheStagesPay) {
  const int perStage = QvMatch3::Match3Settings::instance()->moneyPickupAnimationSettings.numberOfStars;
  const auto stages = std::ssize(QvMatch3::Match3StagesDB::instance()->stages);
  const int64_t won =
      QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::diamonds) + perStage * stages;
  int64_t cost = 0;
  for (RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    const auto file = RoomFile::Read(room->name);
    for (const auto& group : file->groups) {
      for (const auto& item : group.items) cost += item.price;
    }
  }
  EXPECT_EQ(cost, won);
}

}  // namespace
