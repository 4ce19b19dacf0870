#include "game/spare/TilesRenderer.h"

#include <gtest/gtest.h>

#include "game/match3/levels/LevelGrid.h"

namespace QvMatch3 {
namespace {

TEST(TilesRenderer, TellsEachCornerItsPlaceInTheOutline) {
  LevelDefinition level = LevelFromRows({"R ."});
  TilesRenderer renderer;
  renderer.ShowLevel(level);
  const std::vector<Vertex>& vertices = renderer.shape().vertices;
  ASSERT_EQ(vertices.size(), 4u + 8 * 4);
  EXPECT_EQ(vertices[2].uv[0], Vector2(0.5f));
  EXPECT_EQ(vertices[4].uv[1], Vector2(0, 0.25f));  // the left strip
}

}  // namespace
}  // namespace QvMatch3
