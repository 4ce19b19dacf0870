#include "game/match3/editor/LevelEditorMarks.h"

#include "game/core/QvUtil.h"
#include "game/match3/editor/LevelEditorVisualizer.h"

namespace QvMatch3 {

void LevelEditorMark::Init(const BoardMark& mark, Vector3 corner, Vector3 opposite, Vector2 cell) {
  object().rect()->SetActualSize(glm::abs(Vector2(corner - opposite)) + cell);
  transform().SetLocalPosition((corner + opposite) / 2.0f);
  for (Image* edge : edges) QvUtil::SetColor(edge, mark.color);
  QvUtil::ChangeText(label, mark.text);
}

void LevelEditorMarks::Show(LevelEditorVisualizer& viz, const std::vector<BoardMark>& marks) {
  const Vector2 cell(pool.templateWidth(), pool.templateHeight());
  pool.Init();
  pool.Clear(false);
  const LevelDefinition& level = viz.level();
  for (const BoardMark& mark : marks) {
    pool.Next<LevelEditorMark>(true)->Init(mark, viz.GetLocalPosition(level, mark.corner),
                                           viz.GetLocalPosition(level, mark.opposite), cell);
  }
  pool.HideNotActive();
}

}  // namespace QvMatch3
