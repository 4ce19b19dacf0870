// Boards drawn offscreen, to check and to look at: pictures/NAME.png beside the test program.
#pragma once

#include "game/match3/levels/TilesSlotsProvider.h"
#include "game/match3/rendering/BoardMeshes.h"
#include "tests/engine/draw/DrawTest.h"
#include "tests/game/match3/rendering/BoardObjects.h"

namespace QvMatch3 {

// Cells from rows of text, with an X for each cell that exists.
inline ListSlotsProvider Cells(const std::vector<std::string>& rows) {
  ListSlotsProvider cells;
  int height = static_cast<int>(rows.size());
  cells.Init({static_cast<int>(rows[0].size()), height});
  for (int y = 0; y < height; ++y) {
    const std::string& row = rows[static_cast<size_t>(height - 1 - y)];
    for (int x = 0; x < static_cast<int>(row.size()); ++x) {
      if (row[static_cast<size_t>(x)] == 'X') cells.AddSlot({{x, y}, true});
    }
  }
  return cells;
}

class RenderingTest : public DrawTest {
 public:
  static constexpr float cell = 110;

  explicit RenderingTest(int width = 270, int height = 480) : DrawTest(width, height) {
    RegisterScene();
    RegisterBoardMeshes();
  }
};

}  // namespace QvMatch3
