// Parts of a board from content, for tests and measurements.
#pragma once

#include "engine/base/Content.h"
#include "engine/scene/World.h"
#include "game/match3/rendering/ClothDemo.h"
#include "game/match3/rendering/SquareClothRenderer.h"

namespace QvMatch3 {

// Places an object file of content/objects/board/, scaled so that a cell has this many units.
inline Object* Place(const std::string& name, float cell = 1, Object* parent = nullptr) {
  Content::AddFile("scenes/One.json", Concat(R"({"objects": [{"place": "board/)", name, R"("}]})"));
  Object* object = World::LoadNow("One", World::Load::Beside)->objects()[0];
  if (parent) object->SetParent(parent, false);
  object->transform().SetLocalScale(Vector3(cell));
  return object;
}

// An ordinary piece on a board, which needs SoftBodies to move it.
inline ClothDemo* AddPiece(Object* board, Vector3 place, ItemColor color) {
  Object* piece = World::Create("Piece", board);
  piece->SetActive(false);
  piece->transform().SetLocalPosition(place);
  auto* cloth = piece->Add<ClothDemo>();
  cloth->clothRenderer = Place("Cloth", 1, piece)->Get<SquareClothRenderer>();
  cloth->clothRenderer->SetClothTexture(color);
  piece->SetActive(true);
  return cloth;
}

}  // namespace QvMatch3
