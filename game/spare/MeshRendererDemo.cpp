#include "game/spare/MeshRendererDemo.h"

#include <numbers>

#include "engine/base/Random.h"

namespace QvMatch3 {

void MeshRendererDemo::DoUpdateMesh() {
  shape_.Clear();
  Redraw();
  Random& random = Random::Looks();
  const Vector2 count(columns, rows);
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      const float turn = random.Range(0.0f, 2 * std::numbers::pi_v<float>);
      const float away = std::sqrt(random.Value()) * 0.1f;
      Vector2 place = Vector2(column, row) - count / 2.0f + Vector2(std::cos(turn), std::sin(turn)) * away;
      shape_.AddVertex(Vector3(place * distance, 0), {}, Vector2(column, row) / count);
      if (row == rows || column == columns) continue;
      const int point = column + row * (columns + 1), above = point + columns + 1;
      shape_.AddTriangle(point, point + 1, above);
      shape_.AddTriangle(point + 1, above + 1, above);
    }
  }
}

}  // namespace QvMatch3
