#include "game/match3/rendering/PointWorld.h"

#include "engine/base/Random.h"

namespace QvCloth {

PointWorld::PointWorld(const ClothSettings& settings) : cloth_(settings) {}

int PointWorld::Add() {
  int sheet = count_++, lane = sheet % width;
  if (lane == 0 && static_cast<size_t>(sheet / width) == blocks_.size()) {
    blocks_.push_back(
        {std::vector<PointMass>(cloth_.points.size()), std::vector<Row>(cloth_.springs.size())});
  }
  Block& block = BlockOf(sheet);
  for (size_t i = 0; i < cloth_.points.size(); ++i) {
    Vector2 place = cloth_.points[i];
    block.points[i].x[lane] = block.points[i].previousX[lane] = place.x;
    block.points[i].y[lane] = block.points[i].previousY[lane] = place.y;
  }
  const ClothSettings& settings = cloth_.settings;
  for (Row& stiffness : block.stiffness) {
    float spread = Random::Looks().Range(-settings.stiffnessRandom, settings.stiffnessRandom);
    stiffness[lane] = settings.stiffness * (1 + spread);
  }
  block.wayX[lane] = block.wayY[lane] = 0;
  return sheet;
}

void PointWorld::Remove(int sheet) {
  int last = --count_, from = last % width, to = sheet % width;
  const Block& source = BlockOf(last);
  Block& block = BlockOf(sheet);
  for (size_t i = 0; i < block.points.size(); ++i) {
    for (Row PointMass::* row :
         {&PointMass::x, &PointMass::y, &PointMass::previousX, &PointMass::previousY}) {
      (block.points[i].*row)[to] = (source.points[i].*row)[from];
    }
  }
  for (size_t i = 0; i < block.stiffness.size(); ++i) block.stiffness[i][to] = source.stiffness[i][from];
  block.wayX[to] = source.wayX[from];
  block.wayY[to] = source.wayY[from];
}

void PointWorld::Move(int sheet, Vector2 by) {
  Block& block = BlockOf(sheet);
  block.wayX[sheet % width] += by.x;
  block.wayY[sheet % width] += by.y;
}

void PointWorld::Step(float deltaTime) {
  leftOverTimeMS_ += deltaTime * 1000;
  for (; leftOverTimeMS_ >= fixedTimeStepMilliseconds; leftOverTimeMS_ -= fixedTimeStepMilliseconds) {
    float share = fixedTimeStepMilliseconds / leftOverTimeMS_;
    for (int i = 0; i * width < count_; ++i) {
      Block& block = blocks_[static_cast<size_t>(i)];
      Integrate(block, share);
      for (int pass = std::max(1, cloth_.settings.constraintRelaxationSteps); pass > 0; --pass) {
        PutFixedPoints(block);
        SolveSprings(block);
        SolveConstraints(block);
      }
      PutFixedPoints(block);  // the springs have moved them
    }
  }
}

void PointWorld::Integrate(Block& block, float share) const {
  constexpr float seconds = fixedTimeStepMilliseconds / 1000;
  const float kept = 1 - cloth_.settings.damping;
  const Vector2 fall = cloth_.settings.gravity * (seconds * seconds);
  const Row wayX = block.wayX * share, wayY = block.wayY * share;
  block.wayX -= wayX;
  block.wayY -= wayY;
  for (PointMass& point : block.points) {
    Row x = point.x - wayX, y = point.y - wayY;
    point.x = x + (point.x - point.previousX) * kept + fall.x;
    point.y = y + (point.y - point.previousY) * kept + fall.y;
    point.previousX = x;
    point.previousY = y;
  }
}

void PointWorld::PutFixedPoints(Block& block) const {
  for (int i : cloth_.fixedPoints) {
    PointMass& point = block.points[static_cast<size_t>(i)];
    Vector2 place = cloth_.points[static_cast<size_t>(i)];
    point.x = point.previousX = place.x;
    point.y = point.previousY = place.y;
  }
}

// Each end moves half the way that would give the spring its resting length, times the stiffness.
void PointWorld::SolveSprings(Block& block) const {
  for (size_t i = 0; i < cloth_.springs.size(); ++i) {
    const SquareCloth::SpringLink& spring = cloth_.springs[i];
    PointMass& p1 = block.points[static_cast<size_t>(spring.p1)];
    PointMass& p2 = block.points[static_cast<size_t>(spring.p2)];
    Row x = p2.x - p1.x, y = p2.y - p1.y;
    Row length = __builtin_elementwise_sqrt(x * x + y * y);
    length = __builtin_elementwise_max(length, Row(1e-6f));  // two points may be at the same place
    Row part = block.stiffness[i] * 0.5f * (1 - spring.restingDistance / length);
    p1.x += x * part;
    p1.y += y * part;
    p2.x -= x * part;
    p2.y -= y * part;
  }
}

// A point that has come too near to its reference, or past it, is put back and stands still.
void PointWorld::SolveConstraints(Block& block) const {
  using Constraint = SquareCloth::PointPositionConstraint;
  for (const Constraint& constraint : cloth_.constraints) {
    PointMass& point = block.points[static_cast<size_t>(constraint.point)];
    const PointMass& reference = block.points[static_cast<size_t>(constraint.reference)];
    Row x = point.x, y = point.y;
    const float right = Constraint::minDistance * static_cast<float>(constraint.xSign);
    const float up = Constraint::minDistance * static_cast<float>(constraint.ySign);
    if (constraint.xSign > 0) x = __builtin_elementwise_max(x, reference.x + right);
    if (constraint.ySign > 0) y = __builtin_elementwise_max(y, reference.y + up);
    if (constraint.ySign < 0) y = __builtin_elementwise_min(y, reference.y + up);
    Mask moved = (x != point.x) | (y != point.y);
    point.x = x;
    point.y = y;
    point.previousX = moved ? x : point.previousX;
    point.previousY = moved ? y : point.previousY;
  }
}

Vector2 PointWorld::Point(int sheet, int index) const {
  const PointMass& point = BlockOf(sheet).points[static_cast<size_t>(index)];
  return {point.x[sheet % width], point.y[sheet % width]};
}

float PointWorld::Unrest(int sheet) const {
  const Block& block = BlockOf(sheet);
  int lane = sheet % width;
  float most = std::max(std::abs(block.wayX[lane]), std::abs(block.wayY[lane]));
  for (size_t i = 0; i < cloth_.points.size(); ++i) {
    const PointMass& point = block.points[i];
    Vector2 place{point.x[lane], point.y[lane]}, previous{point.previousX[lane], point.previousY[lane]};
    most = std::max({most, glm::distance(place, cloth_.points[i]), glm::distance(place, previous)});
  }
  return most;
}

}  // namespace QvCloth
