// What the player owns, and the document that stores it.
#include "game/core/QvNotificationCenter.h"
#include "game/persistence/ProtoIO.h"
#include "tests/game/economy/EconomyTest.h"

namespace {

using Item = PlayerInventory::Item;
using QvMatch3::BoosterType;
using QvMatch3::PowerupType;

const std::string fileName = "playerInventory.bytes";

class InventoryDocument : public EconomyTest {
 protected:
  static auto Stored() {
    std::shared_ptr<ProtoModels::OwnedItemsDAO> document;
    ProtoIO::LoadFromFile(fileName, document);
    return document;
  }
};

TEST_F(InventoryDocument, IsADocumentOfItsOwn) {
  Inventory();
  EXPECT_EQ(Files::Read(fileName), "");
  EXPECT_EQ(Inventory().OwnedCount(BoosterType::BombBooster), 0);
  EXPECT_EQ(Files::Read(fileName),
            "\x0a\x13\x0a\x11"
            "boost_BombBooster");

  Inventory().Add(BoosterType::BombBooster, 3);
  Inventory().SetOwned(PowerupType::PowerHammer, 2);
  Inventory().SetUsedCount(PowerupType::PowerHammer, 7);
  StartAgain();
  EXPECT_EQ(Inventory().OwnedCount(BoosterType::BombBooster), 3);
  EXPECT_EQ(Inventory().OwnedCount(PowerupType::PowerHammer), 2);
  EXPECT_EQ(Inventory().UsedCount(PowerupType::PowerHammer), 7);
  EXPECT_EQ(Stored()->ownedItems[1]->name, "pwup_PowerHammer");
}

TEST_F(InventoryDocument, OnlyAddingGoesBelowNothing) {
  Inventory().SetOwned(PowerupType::Hammer, -5);
  EXPECT_EQ(Inventory().OwnedCount(PowerupType::Hammer), 0);
  Inventory().Add(PowerupType::Hammer, -2);
  EXPECT_EQ(Inventory().OwnedCount(PowerupType::Hammer), -2);
}

TEST_F(InventoryDocument, HoldsASecondOfANameOnlyWhenAsked) {
  for (bool canStockpile : {false, false, true}) Inventory().BuyItem(Item::Trainer, canStockpile);
  EXPECT_EQ(Stored()->ownedItems.size(), 2u);
  EXPECT_TRUE(Inventory().IsOwned("Trainer"));
  EXPECT_FALSE(Inventory().IsOwned("trainer"));
}

TEST_F(InventoryDocument, FollowsADocumentThatCloudSaveHasChosen) {
  Inventory().Add(PowerupType::Hammer, 1);
  ProtoModels::OwnedItemsDAO other;
  other.ownedItems.Add({.name = "pwup_Hammer", .count = 9});
  ProtoIO::SaveToFile(fileName, &other);
  QvNotificationCenter::instance()->Broadcast("MessageConflictResolved");
  EXPECT_EQ(Inventory().OwnedCount(PowerupType::Hammer), 9);
}

TEST_F(InventoryDocument, ATimedItemAddsToWhatIsLeft) {
  struct Case {
    const char* what;
    double first, passed, second, left;  // hours
  } cases[] = {
      {"a longer one", 2, 1, 24, 25},
      {"a shorter one", 24, 1, 1, 24},
      {"nothing is left", 2, 5, 1, 1},
      {"no time at all does not mean for ever", 2, 1, 0, 1},
  };
  auto ticks = [](double hours) { return static_cast<int64_t>(hours * Ticks::perHour); };
  for (auto& [what, first, passed, second, left] : cases) {
    PassHours(100);
    Inventory().BuyTimedItem(Item::FreeEnergyLimited, ticks(first));
    PassHours(passed);
    Inventory().BuyTimedItem(Item::FreeEnergyLimited, ticks(second));
    EXPECT_EQ(Energy().limitedEnergyTimespanLeft(), ticks(left)) << what;
  }
}

// An item without a duration would never run out. The preferences keep all saves in their order. Cut off at
// any place, the file is what an early end of the game would leave.
TEST_F(InventoryDocument, ATimedItemIsNeverSavedWithoutItsTime) {
  Inventory();
  size_t before = Files::Read("preferences")->size();
  Inventory().BuyTimedItem(Item::FreeEnergyLimited, Ticks::perHour);
  std::string saves = *Files::Read("preferences");
  for (size_t size = before; size <= saves.size(); ++size) {
    StartAgain();
    Files::Write("preferences", saves.substr(0, size));
    Files::Delete("preferences.copy");  // the copy is written after the file
    auto* item = Inventory().owned.GetItemWithName("FreeEnergyLimited");
    EXPECT_TRUE(!item || item->totalDuration == Ticks::perHour) << size;
  }
}

}  // namespace
