// The time that the slots of a large board take in a step of the simulation: at most 5 us at rest.
#include <benchmark/benchmark.h>

#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

LevelDefinition Square(int size, std::string_view cell) {
  std::string row;
  for (int x = 0; x < size; ++x) row.append(cell).append(" ");
  return LevelFromRows(std::vector<std::string>(static_cast<size_t>(size), row));
}

void Walk(Match3Board& board) {
  for (Slot* slot : board.sortedSlotsUpdateList) slot->OnUpdate(TestGame::cellTime);
  ++board.currentFrameIndex;
}

void RestingBoard(benchmark::State& state) {
  TestGame test(Square(12, "*"));
  Match3Board& board = test.board();
  for (auto _ : state) Walk(board);
}
BENCHMARK(RestingBoard)->Unit(benchmark::kMicrosecond);

// Pieces that arrive at the bottom are put back in at the top, so that everything falls in every step.
void FallingBoard(benchmark::State& state) {
  TestGame test(Square(12, "*"));
  Match3Board& board = test.board();
  for (auto _ : state) {
    for (int x = 0; x < 12; ++x) {
      Slot& top = test.At(x, 11);
      Chip* chip = test.At(x, 0).chip();
      if (!chip) continue;
      chip->RemoveFromSlot();
      if (top.chip()) continue;
      top.AddComponent(chip);
      chip->OnCreatedBySlot(top);
    }
    Walk(board);
  }
}
BENCHMARK(FallingBoard)->Unit(benchmark::kMicrosecond);

// Where cells fall two ways, the routes to a cell double with each row. The search must not follow them all.
void SearchOnEmptyBoard(benchmark::State& state) {
  int size = static_cast<int>(state.range(0));
  TestGame test(Square(size, "_/v<"));
  Slot& end = test.At(0, 0);
  for (auto _ : state) benchmark::DoNotOptimize(end.isReacheableByGeneratorOrChip());
  state.SetComplexityN(size * size);
}
BENCHMARK(SearchOnEmptyBoard)->Arg(4)->Arg(8)->Arg(12)->Complexity(benchmark::oN);

}  // namespace
}  // namespace QvMatch3
