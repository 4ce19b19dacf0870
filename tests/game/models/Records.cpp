#include <gtest/gtest.h>

#include "game/models/CloudSyncData.h"
#include "game/models/PlayerModel.h"
#include "game/models/RoomDecoration.h"

using namespace ProtoModels;

// A copy of a record with inner records would share them, so a change of the copy would change the original.
static_assert(std::is_copy_constructible_v<InAppPurchaseDAO>);
static_assert(!std::is_copy_constructible_v<ExperimentsData>);
static_assert(!std::is_copy_constructible_v<PlayerModel>);

TEST(Records, OutliveTheirDocumentForWhoeverHoldsThem) {
  auto player = std::make_shared<PlayerModel>();
  player->experiments.GetOrCreate().userBucket = 42;
  std::shared_ptr<ExperimentsData> experiments = player->experiments;

  auto next = std::make_shared<PlayerModel>();
  next->experiments = experiments;
  player = next;
  experiments->userBucket = 43;
  EXPECT_EQ(player->experiments->userBucket, 43);
}

TEST(Records, KeepTheirPlaceWhileTheirListGrows) {
  RoomDecoration decoration;
  EXPECT_FALSE(decoration.rooms);
  EXPECT_EQ(decoration.rooms.size(), 0u);

  auto kitchen = decoration.rooms.Add({.name = "Kitchen"});
  for (int i = 0; i < 100; ++i) decoration.rooms.Add();
  kitchen->isPassed = true;
  EXPECT_TRUE(decoration.rooms);
  EXPECT_TRUE(decoration.rooms[0]->isPassed);

  decoration.rooms.Remove(kitchen);
  EXPECT_EQ(decoration.rooms.size(), 100u);
  EXPECT_EQ(kitchen->name, "Kitchen");
}

TEST(ProtoModelExtensions, FindsTheFirstFileOfAName) {
  CloudSyncData snapshot;
  snapshot.files.Add({.data = "no key"});
  auto first = snapshot.files.Add({.key = "st.bytes", .data = "1"});
  snapshot.files.Add({.key = "st.bytes", .data = "2"});

  EXPECT_EQ(ProtoModelExtensions::GetFile(&snapshot, "st.bytes"), first);
  EXPECT_EQ(ProtoModelExtensions::GetFile(&snapshot, "St.bytes"), nullptr);
  EXPECT_EQ(ProtoModelExtensions::GetFile(nullptr, "st.bytes"), nullptr);
}
