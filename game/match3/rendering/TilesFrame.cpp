#include "game/match3/rendering/TilesFrame.h"

namespace QvMatch3 {
namespace {

// Every other cell of a set, as on a chessboard.
class EveryOtherSlot final : public TilesSlotsProvider {
 public:
  EveryOtherSlot(TilesSlotsProvider& all, bool isDark) : all_(all) {
    for (const Slot& slot : all.GetAllSlots()) {
      if (((slot.position.x + slot.position.y) % 2 == 0) == isDark) allSlots_.push_back(slot);
    }
  }

  Vector2 StartPosition(float slotSize) const override { return all_.StartPosition(slotSize); }
  Slot GetSlot(IntVector2 cell) const override { return all_.GetSlot(cell); }

 private:
  const TilesSlotsProvider& all_;
};

}  // namespace

void TilesFrame::Show(TilesSlotsProvider& slots) {
  EveryOtherSlot light(slots, false), dark(slots, true);
  for (TilesBorderRenderer* border : borders) border->ShowBorderOnLevel(slots);
  for (TilesBorderRenderer* floor : floors) floor->ShowSlotsOnLevel(darkFloors.empty() ? slots : light);
  for (TilesBorderRenderer* floor : darkFloors) floor->ShowSlotsOnLevel(dark);
  for (BorderTilemapRenderer* cover : covers) cover->ShowBorder(slots);
}

}  // namespace QvMatch3
