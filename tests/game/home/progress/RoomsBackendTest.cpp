// What the player has built, and which objects are told when this progress is replaced.
#include "game/home/progress/RoomsBackend.h"

#include <gtest/gtest.h>

#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/persistence/ProtoIO.h"

namespace {

class RoomsProgress : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
  }
  void TearDown() override { Statics::Reset(); }

  static RoomsBackend& rooms() { return *RoomsBackend::instance(); }

  static std::shared_ptr<ProtoModels::RoomDecoration> Saved() {
    std::shared_ptr<ProtoModels::RoomDecoration> saved;
    ProtoIO::LoadFromFileLocal(RoomsBackend::Filename, saved);
    return saved;
  }
};

TEST_F(RoomsProgress, RecordsAreMadeWhenTheyAreAskedForAndSavedWithEachChange) {
  EXPECT_EQ(rooms().selectedRoomIndex(), 0);
  EXPECT_FALSE(Saved()) << "nothing is written by looking";
  auto room = rooms().GetRoom("living");
  EXPECT_FALSE(room->IsOwned("sofa"));
  EXPECT_TRUE(Saved()->rooms[0]->visualObjects.empty()) << "this question makes no record";

  auto sofa = room->GetVisualObject("sofa");
  sofa->visualObject->isOwned = true;
  sofa->visualObject->selectedVariationIndex = 2;
  sofa->Save();
  room->SetIsPassed(true);
  rooms().SetSelectedRoomIndex(1);

  Statics::NextProgram();
  EXPECT_TRUE(rooms().GetRoom("living")->isPassed());
  EXPECT_TRUE(rooms().GetRoom("living")->IsOwned("sofa"));
  EXPECT_EQ(rooms().GetRoom("living")->GetVisualObject("sofa")->visualObject->selectedVariationIndex, 2);
  EXPECT_EQ(rooms().selectedRoomIndex(), 1);
  EXPECT_FALSE(rooms().GetRoom("Living")->isPassed()) << "names are compared exactly";
}

TEST_F(RoomsProgress, WhoKeepsAnAccessorHearsOfAnotherDocument) {
  auto room = rooms().GetRoom("living");
  auto sofa = room->GetVisualObject("sofa");
  auto paint = room->GetVariantGroup("paint");
  EXPECT_EQ(rooms().GetRoom("living"), room);
  sofa->visualObject->isOwned = true;
  sofa->Save();
  rooms().SetSelectedRoomIndex(3);
  rooms().Reset();
  EXPECT_TRUE(room->needsToBeRenewed && sofa->needsToBeRenewed && paint->needsToBeRenewed);
  EXPECT_EQ(rooms().selectedRoomIndex(), 3) << "a reset keeps the chosen room";

  room = room->CreateRenewedAccessor();
  EXPECT_FALSE(room->IsOwned("sofa"));
  room->GetVisualObject("sofa")->visualObject->selectedVariationIndex = 1;
  rooms().Save();
  EXPECT_EQ(Saved()->rooms[0]->visualObjects[0]->selectedVariationIndex, 1);
}

}  // namespace
