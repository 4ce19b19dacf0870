// Simulates soft sheets with the same settings, eight at a time. A Row holds the same number for eight
// sheets, so that one instruction serves them all.
//
// A sheet's points are relative to where it is pinned. When that place moves, Move says by how much, and the
// free points stay behind by that. Time passes in steps of 10 ms, and the remainder is carried over. Each
// step takes its share of the movement, so that the motion doesn't depend on the frame rate.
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

  int Add();               // adds a sheet at rest; returns its number
  void Remove(int sheet);  // the last sheet takes over its number

  void Move(int sheet, Vector2 by);  // the place where it is pinned has moved since the last step
  void Step(float deltaTime);        // seconds

  Vector2 Point(int sheet, int index) const;
  float Unrest(int sheet) const;  // the farthest that a point is from its place, or moved in the last step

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
    Row wayX = 0, wayY = 0;      // movement of the eight pinned places that hasn't been applied yet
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
