#include "game/match3/rendering/ClothDemo.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"
#include "game/match3/rendering/SquareClothRenderer.h"

namespace QvMatch3 {
namespace {

constexpr float restingDistance = 0.002f;  // a quarter of a pixel on a phone
constexpr float leaning = 0.6f;            // sideways, sheets trail less than up and down
constexpr float widthForHeight = 1.2f;     // what a cushion loses in height, it gains in width

}  // namespace

int SoftBodies::AwakeCount() const {
  int count = 0;
  for (auto& kind : kinds_) count += kind->world.count();
  return count;
}

// The pieces have been moved by now.
void SoftBodies::OnLateFrame() {
  for (ClothDemo* piece : pieces_) piece->Follow();
  for (auto& kind : kinds_) {
    kind->world.Step(Clock::FrameTime());
    // Backwards, because the last sheet takes over the number of one that falls asleep.
    for (int sheet = kind->world.count(); sheet-- > 0;) {
      ClothDemo& piece = *kind->sheets[static_cast<size_t>(sheet)];
      if (piece.clothRenderer) piece.clothRenderer->Redraw();
      if (!piece.hasMoved_ && kind->world.Unrest(sheet) < restingDistance) piece.Sleep();
    }
  }
}

// A piece may have been moved to another parent, and outlive the board.
void SoftBodies::OnDisabled() {
  for (ClothDemo* piece : pieces_) {
    piece->Sleep();
    piece->bodies_ = nullptr;
  }
  pieces_.clear();
}

SoftBodies::Kind& SoftBodies::KindOf(const QvCloth::ClothSettings& settings) {
  for (auto& kind : kinds_) {
    if (kind->world.cloth().settings == settings) return *kind;
  }
  return *kinds_.emplace_back(new Kind{QvCloth::PointWorld(settings), {}});
}

void ClothDemo::OnEnabled() {
  bodies_ = object().GetAbove<SoftBodies>();
  if (bodies_) bodies_->pieces_.push_back(this);
  if (clothRenderer) clothRenderer->SetCloth(this);
  Init();
}

void ClothDemo::OnDisabled() {
  Sleep();
  if (bodies_) std::erase(bodies_->pieces_, this);
  bodies_ = nullptr;
}

void ClothDemo::Init() {
  place_ = transform().LocalPosition();
  Sleep();
}

void ClothDemo::Follow() {
  Vector2 place = transform().LocalPosition(), way = place - place_;
  place_ = place;
  hasMoved_ = std::max(std::abs(way.x), std::abs(way.y)) > minMoveDistance;
  if (directlyFollow) return Sleep();
  if (hasMoved_) Wake();
  if (isSleeping()) return;
  float length = glm::length(way);
  if (length > maxDifferenceMagnitude) way *= maxDifferenceMagnitude / length;
  way.x *= leaning;
  kind_->world.Move(sheet_, way);
}

void ClothDemo::Wake() {
  if (kind_) return;
  kind_ = &bodies_->KindOf(cloth);
  sheet_ = kind_->world.Add();
  kind_->sheets.push_back(this);
}

void ClothDemo::Sleep() {
  if (!kind_) return;
  std::vector<ClothDemo*>& sheets = kind_->sheets;
  kind_->world.Remove(sheet_);
  sheets.back()->sheet_ = sheet_;
  sheets[static_cast<size_t>(sheet_)] = sheets.back();
  sheets.pop_back();
  kind_ = nullptr;
  if (clothRenderer) clothRenderer->Redraw();
}

void ClothDemo::BuildMesh(MeshBuilder& mesh) const {
  Vector2 size = cloth.size;
  if (isSleeping()) return mesh.AddRect({-size.x / 2, -size.y / 2, size.x, size.y}, {0, 0, 1, 1});
  const QvCloth::SquareCloth& grid = kind_->world.cloth();
  auto heightOf = [&](int row) {
    return kind_->world.Point(sheet_, grid.GetPointIndex(cloth.columnCount / 2, row)).y;
  };
  const float flattened = 1 - (heightOf(cloth.rowCount) - heightOf(0)) / size.y;
  const Vector2 bulge{1 + widthForHeight * flattened, 1};
  for (int row = 0; row <= cloth.rowCount; ++row) {
    for (int column = 0; column <= cloth.columnCount; ++column) {
      int point = grid.GetPointIndex(column, row), above = grid.GetPointIndex(column, row + 1);
      mesh.AddVertex(Vector3(kind_->world.Point(sheet_, point) * bulge, 0), {},
                     Vector2(column, row) / Vector2(cloth.columnCount, cloth.rowCount));
      if (row == cloth.rowCount || column == cloth.columnCount) continue;
      mesh.AddTriangle(point, above, point + 1);
      mesh.AddTriangle(point + 1, above, above + 1);
    }
  }
}

}  // namespace QvMatch3
