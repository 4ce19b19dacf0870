#include "game/spare/TilesRenderer.h"

#include "game/match3/levels/LevelDB.h"
#include "game/match3/rendering/BorderMesh.h"

namespace QvMatch3 {

void TilesRenderer::ShowLevel() {
  const LevelDB* levels = LevelDB::instance();
  if (levels && !levels->levels.empty()) ShowLevel(levels->levels.front());
}

void TilesRenderer::ShowLevel(const LevelDefinition& level) {
  shape_.Clear();
  Redraw();
  LevelDefinitionTilesSlotsProvider slots(level);
  const BorderShape shape{.slotSize = slotSize, .borderSize = borderSize};
  MeshBuilder floor, border;
  AddFloor(floor, slots, shape);
  AddBorder(border, slots, shape);
  Add(floor.mesh(), {0, 0, 0.5f, 0.5f}, {0.21f, 0.21f, 0.00625f, 0.00625f});  // a solid area of the outline
  Add(border.mesh(), {0.05f, 0.05f, 0.1f, 0.1f}, {0, 0, 1, 1});
}

void TilesRenderer::Add(const Mesh& part, const Rect& color, const Rect& outline) {
  auto within = [](const Rect& area, Vector2 place) {
    return area.Min() + Vector2(area.width, area.height) * place;
  };
  Mesh placed = part;
  for (Vertex& vertex : placed.vertices) {
    vertex.uv[1] = within(outline, vertex.uv[0]);
    vertex.uv[0] = within(color, vertex.uv[0]);
  }
  shape_.Add(placed);
}

}  // namespace QvMatch3
