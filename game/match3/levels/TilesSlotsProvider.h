// Tells the code that draws tiles and borders which cells to cover, so that it doesn't depend on boards or
// levels. The overlays of the board derive their own providers.
#pragma once

#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class TilesSlotsProvider {
 public:
  struct Slot {
    IntVector2 position;
    bool isOccupied = false;

    bool isEmpty() const { return !isOccupied; }
  };

  virtual ~TilesSlotsProvider() = default;

  virtual int MaxSlots() const { return 100; }
  // The lower left corner.
  virtual Vector2 StartPosition([[maybe_unused]] float slotSize) const { return Vector2(0); }
  virtual Slot GetSlot(IntVector2) const { return {}; }
  virtual const std::vector<Slot>& GetAllSlots() { return allSlots_; }

 protected:
  std::vector<Slot> allSlots_;

  // The lower left corner of a grid whose centre is the origin.
  static Vector2 CornerOfGrid(IntVector2 size, float slotSize) {
    return Vector2(size.x, size.y) * slotSize * -0.5f;
  }
};

// The cells that a level plays on.
class LevelDefinitionTilesSlotsProvider final : public TilesSlotsProvider {
 public:
  explicit LevelDefinitionTilesSlotsProvider(const LevelDefinition& level) : level_(&level) {}

  static bool IsOccupied(const LevelDefinition::SlotDefinition& cell) {
    return cell.slotType == SlotType::PlayingSpace;
  }

  int MaxSlots() const override { return level_->size.width * level_->size.height; }
  Vector2 StartPosition(float slotSize) const override;
  Slot GetSlot(IntVector2 position) const override;
  const std::vector<Slot>& GetAllSlots() override;

 private:
  const LevelDefinition* level_;
};

// A list of cells on a board of a given size, such as belts, holes or the cells of a hint.
class ListSlotsProvider final : public TilesSlotsProvider {
 public:
  void Init(IntVector2 boardSize) { boardSize_ = boardSize; }
  void Clear() { allSlots_.clear(); }
  void AddSlot(const Slot& slot) { allSlots_.push_back(slot); }
  bool ContainsPosition(IntVector2 position) const { return Find(position); }

  int MaxSlots() const override { return static_cast<int>(allSlots_.size()); }
  Vector2 StartPosition(float slotSize) const override;
  Slot GetSlot(IntVector2 position) const override;

 private:
  IntVector2 boardSize_;

  const Slot* Find(IntVector2 position) const;
};

}  // namespace QvMatch3
