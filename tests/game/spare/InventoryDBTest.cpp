#include "game/spare/InventoryDB.h"

#include <gtest/gtest.h>

#include "engine/store/Files.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvNotificationCenter.h"
#include "game/persistence/ProtoIO.h"

namespace {

TEST(InventoryDB, FollowsItsDocument) {
  Statics::Reset();
  Files::KeepInMemory();
  Assets::Add("Config", std::make_unique<ConfigBase>());
  Assets::Add("InventoryDB", std::make_unique<InventoryDB>());
  InventoryDB& inventory = *InventoryDB::instance();
  EXPECT_TRUE(inventory.model->rooms);
  EXPECT_TRUE(Files::Exists("inventory.bytes"));

  ProtoModels::DecoratingRooms fromServer;
  fromServer.rooms.Add()->name = "hall";
  ProtoIO::SaveToFile("inventory.bytes", &fromServer);
  QvNotificationCenter::instance()->Broadcast("MessageConflictResolved");
  ASSERT_EQ(inventory.model->rooms.size(), 1u);
  EXPECT_EQ(inventory.model->rooms[0]->name, "hall");
  Statics::Reset();
}

}  // namespace
