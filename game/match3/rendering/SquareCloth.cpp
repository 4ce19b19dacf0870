#include "game/match3/rendering/SquareCloth.h"

namespace QvCloth {

SquareCloth::SquareCloth(const ClothSettings& settings) : settings(settings) {
  int rows = settings.rowCount, columns = settings.columnCount;
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      points.push_back((Vector2(column, row) / Vector2(columns, rows) - 0.5f) * settings.size);
    }
  }
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) AddSprings(column, row);
  }
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) AddConstraints(column, row);
  }
  Attach();
}

// Adds springs to the next points, to hold the sheet together; across the cells, against shearing; and to the
// next points but one, against folding.
void SquareCloth::AddSprings(int column, int row) {
  constexpr int ways[][2] = {{1, 0}, {0, 1}, {1, 1}, {-1, 1}, {2, 0}, {0, 2}};
  int from = GetPointIndex(column, row);
  for (auto [right, up] : ways) {
    int x = column + right, y = row + up;
    if (x < 0 || x > settings.columnCount || y > settings.rowCount) continue;
    int to = GetPointIndex(x, y);
    springs.push_back({from, to, glm::distance(points[from], points[to])});
  }
}

void SquareCloth::AddConstraints(int column, int row) {
  constexpr int ways[][2] = {{1, 0}, {0, 1}, {1, 1}, {1, -1}};
  for (auto [right, up] : ways) {
    int x = column + right, y = row + up;
    if (x > settings.columnCount || y < 0 || y > settings.rowCount) continue;
    constraints.push_back({GetPointIndex(x, y), GetPointIndex(column, row), right, up});
  }
}

void SquareCloth::Fix(int firstColumn, int lastColumn, int firstRow, int lastRow) {
  for (int column = firstColumn; column <= lastColumn; ++column) {
    for (int row = firstRow; row <= lastRow; ++row) fixedPoints.push_back(GetPointIndex(column, row));
  }
}

void SquareCloth::Attach() {
  int rows = settings.rowCount, columns = settings.columnCount;
  int middleColumn = columns / 2, middleRow = rows / 2;  // an odd count has two middles
  int nextColumn = middleColumn + columns % 2, nextRow = middleRow + rows % 2;
  switch (settings.attachPos) {
    case AttachPos::Bottom:
      return Fix(0, columns, 0, 0);
    case AttachPos::Center:
      return Fix(middleColumn, nextColumn, middleRow, nextRow);
    case AttachPos::BottomCenter:
      return Fix(middleColumn, nextColumn, 0, 0);
    case AttachPos::WholeCenter:
      return Fix(0, columns, middleRow, nextRow);
    case AttachPos::Top:
      Fix(0, 0, rows, rows);
      Fix(columns, columns, rows, rows);
  }
}

}  // namespace QvCloth
