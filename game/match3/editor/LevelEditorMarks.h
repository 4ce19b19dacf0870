// Frames over cells of the board. They mark mistakes, the moves of tutorials, and the current stroke.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/match3/editor/UIElementPool.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class LevelEditorVisualizer;

struct BoardMark {
  IntVector2 corner, opposite;  // the cells that it lies over, corners in any order
  Color color;
  std::string text;

  bool operator==(const BoardMark&) const = default;
};

class LevelEditorMark : public Component {
 public:
  std::vector<Ref<Image>> edges;
  Ref<Label> label;

  void Init(const BoardMark& mark, Vector3 corner, Vector3 opposite, Vector2 cell);

  FIELDS(edges, label)
};

class LevelEditorMarks : public Component {
 public:
  UIElementPool pool;  // its template is as large as a cell

  void Show(LevelEditorVisualizer& viz, const std::vector<BoardMark>& marks);

  FIELDS(pool)
};

}  // namespace QvMatch3
