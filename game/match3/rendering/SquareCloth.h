// The grid of a soft sheet: points that are joined by springs, pinned in places, and kept from running
// through each other. It only describes a sheet; PointWorld.h simulates any number of them.
//
// Everything is in cells, from the middle of the sheet.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvCloth {

enum class AttachPos { Bottom, Center, BottomCenter, Top, WholeCenter };

// With these values, a falling piece is stretched by 9 %, squashed by 11 % where it lands, and at rest 130 ms
// later.
struct ClothSettings {
  int32_t rowCount = 4, columnCount = 4;
  Vector2 size{0.964f};    // a piece is a little smaller than its cell
  float damping = 0.15f;   // the share of its speed that a point loses in each step
  float stiffness = 0.5f;  // the share of its error that a spring mends in each pass
  float stiffnessRandom = 0.05f;
  int32_t constraintRelaxationSteps = 2;  // passes in each step
  Vector2 gravity{0};                     // cells per second, per second
  AttachPos attachPos = AttachPos::Bottom;

  bool operator==(const ClothSettings&) const = default;
  FIELDS(rowCount, columnCount, size, damping, stiffness, stiffnessRandom, constraintRelaxationSteps, gravity,
         attachPos)
};

struct SquareCloth {
  struct SpringLink {
    int p1, p2;
    float restingDistance;
  };
  // Keeps a point on its side of the reference. The signs give that side along each axis, -1 or 1; 0 means
  // that the axis doesn't matter.
  struct PointPositionConstraint {
    static constexpr float minDistance = 0.1f;

    int point, reference;
    int xSign, ySign;
  };

  ClothSettings settings;
  std::vector<Vector2> points;  // at rest, row by row from the bottom
  std::vector<SpringLink> springs;
  std::vector<PointPositionConstraint> constraints;
  std::vector<int> fixedPoints;

  explicit SquareCloth(const ClothSettings& settings);

  int GetPointIndex(int column, int row) const { return column + row * (settings.columnCount + 1); }

 private:
  void AddSprings(int column, int row);
  void AddConstraints(int column, int row);
  void Fix(int firstColumn, int lastColumn, int firstRow, int lastRow);
  void Attach();
};

}  // namespace QvCloth
