// Moves soft sheets that are made alike, all at once: eight of them lie side by side, the same point of each
// in one row of numbers, so that one instruction serves them all.
//
// A sheet's points are kept relative to where it is pinned. When that place moves, the sheet is told by how
// much, and its free points stay behind by that. Time passes in steps of 10 ms, with what is left carried
// over; each step takes its share of the way, so that the motion does not depend on the frames.
#pragma once

#include <array>

#include "game/match3/rendering/SquareCloth.h"

namespace QvCloth {

class PointWorld {
 public:
  static constexpr float fixedTimeStepMilliseconds = 10;

  explicit PointWorld(const ClothSettings& settings);

  const SquareCloth& cloth() const { return cloth_; }
  int count() const { return count_; }

  int Add();               // a sheet at rest; its number
  void Remove(int sheet);  // the last one takes its number

  void Move(int sheet, Vector2 by);  // what it is pinned to has moved since the last step
  void Step(float deltaTime);        // seconds

  Vector2 Point(int sheet, int index) const;
  float Unrest(int sheet) const;  // how far the point that is farthest from its place, or fastest, has to go

 private:
  static constexpr int width = 8;
  using Row = float __attribute__((ext_vector_type(width)));
  using Mask = int32_t __attribute__((ext_vector_type(width)));

  struct PointMass {
    Row x, y, previousX, previousY;
  };
  // Eight sheets.
  struct Block {
    std::vector<PointMass> points;
    std::vector<Row> stiffness;  // of each spring
    Row wayX = 0, wayY = 0;      // of what they are pinned to, that they have not felt yet
  };

  SquareCloth cloth_;
  std::vector<Block> blocks_;
  int count_ = 0;
  float leftOverTimeMS_ = 0;

  Block& BlockOf(int sheet) { return blocks_[static_cast<size_t>(sheet / width)]; }
  const Block& BlockOf(int sheet) const { return blocks_[static_cast<size_t>(sheet / width)]; }

  void Integrate(Block& block, float share) const;
  void PutFixedPoints(Block& block) const;
  void SolveSprings(Block& block) const;
  void SolveConstraints(Block& block) const;
};

}  // namespace QvCloth
