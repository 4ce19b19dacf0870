// A chart of how many games needed how many moves. Each number of moves has a bar, with the best player's in
// front of the simple one's. A line shows where the level's own moves end.
#pragma once

#include "engine/ui/Element.h"
#include "engine/ui/Label.h"
#include "game/match3/editor/TestExecutor.h"

namespace QvMatch3 {

class MovesChart : public Element {
 public:
  Color bestColor, simpleColor, limitColor;
  Ref<Label> from, to;  // the numbers of moves at its ends

  void Show(const TestExecutor::Measured& measured);
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Element, bestColor, simpleColor, limitColor, from, to)

 private:
  std::map<int, int> best_, simple_;  // games by moves
  int first_ = 0, last_ = 0, limit_ = 0, highest_ = 0;

  void AddBars(MeshBuilder& mesh, const std::map<int, int>& games, const Color& color, float part) const;
};

}  // namespace QvMatch3
