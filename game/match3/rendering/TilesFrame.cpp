#include "game/match3/rendering/TilesFrame.h"

namespace QvMatch3 {
namespace {

// Of a set of cells the half that a chequered floor shows darker.
class DarkSlots final : public TilesSlotsProvider {
 public:
  explicit DarkSlots(TilesSlotsProvider& all) : all_(all) {}

  Vector2 StartPosition(float slotSize) const override { return all_.StartPosition(slotSize); }
  Slot GetSlot(IntVector2 cell) const override { return IsDark(cell) ? all_.GetSlot(cell) : Slot{cell}; }
  const std::vector<Slot>& GetAllSlots() override {
    allSlots_ = all_.GetAllSlots();
    std::erase_if(allSlots_, [](const Slot& slot) { return !IsDark(slot.position); });
    return allSlots_;
  }

 private:
  TilesSlotsProvider& all_;

  static bool IsDark(IntVector2 cell) { return (cell.x + cell.y) % 2 == 0; }
};

}  // namespace

void TilesFrame::Show(TilesSlotsProvider& slots) {
  DarkSlots darkSlots(slots);
  for (TilesBorderRenderer* border : borders) border->ShowBorderOnLevel(slots);
  for (TilesBorderRenderer* floor : floors) floor->ShowSlotsOnLevel(slots);
  for (TilesBorderRenderer* floor : darkFloors) floor->ShowSlotsOnLevel(darkSlots);
  for (BorderTilemapRenderer* cover : covers) cover->ShowBorder(slots);
}

}  // namespace QvMatch3
