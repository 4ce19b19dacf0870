// Gives a board the materials for the difficulty of its stage. Earlier materials aren't remembered, so
// content also lists those for the normal difficulty.
#pragma once

#include "engine/draw/Drawable.h"
#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

class DifficultyChanger : public Component {
 public:
  using Difficulty = Match3StagesDB::Stage::Difficulty;

  struct MaterialChange {
    Difficulty difficulty = Difficulty::Normal;
    Ref<Material> material;  // null: the renderer's usual one
    Ref<Drawable> renderer;

    FIELDS(difficulty, material, renderer)

    void Change() const {
      if (renderer) renderer->material = material;
    }
  };
  std::vector<MaterialChange> changes;

  void Apply(Difficulty difficulty) const {
    for (const MaterialChange& change : changes) {
      if (change.difficulty == difficulty) change.Change();
    }
  }

  FIELDS(changes)
};

}  // namespace QvMatch3
