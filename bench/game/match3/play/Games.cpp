// How fast games are played: the moves that the automatic player makes on all cores, and the time of a step
// in play and at rest, at most 5 us each. A step at rest must not ask for memory.
#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

#include "engine/base/Log.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/tools/LevelTester.h"
#include "game/match3/tuning/TuningToPlay.h"

namespace {

std::atomic<int64_t> requests = 0;

}  // namespace

void* operator new(size_t size) {
  ++requests;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
  std::free(memory);
}

namespace QvMatch3 {
namespace {

auto Tuning() {
  RegisterBoardAssets();
  return TuningToPlay();
}

LevelDefinition Square(int size) {
  LevelDefinition level = LevelFromRows(std::vector<std::string>(static_cast<size_t>(size), [&] {
    std::string row;
    for (int x = 0; x < size; ++x) row += "*+ ";
    return row;
  }()));
  level.goals = {.movesCount = 1000, .goals = {{.chipType = ChipType::Chip, .collectCount = 100000}}};
  return level;
}

// Each core plays games of its own, on the open board of 9 x 9, which takes the player the most time.
void MovesOfTheAutomaticPlayer(benchmark::State& state) {
  Log::Keep();
  LevelTester::Arguments arguments{
      .levels = {Square(9)}, .tuning = Tuning(), .repeatTimes = 16, .isFast = true};
  arguments.levels.front().goals.goals.front().collectCount = 400;
  int64_t moves = 0;
  for (auto _ : state) {
    for (auto& game : LevelTester::Run(arguments).gameResults) moves += game.numberOfMoves;
    ++arguments.randomSeed;
  }
  state.SetItemsProcessed(moves);
  Log::Forget();
}
BENCHMARK(MovesOfTheAutomaticPlayer)->Unit(benchmark::kMillisecond)->UseRealTime();

// At the frame rate of a real game, with each move made as soon as possible.
void StepOfABoardInPlay(benchmark::State& state) {
  Log::Keep();
  Match3GameParams params{.randomSeed = 1, .isAIPlayer = true};
  StagePlay stage(*Tuning(), {Square(9)}, params);
  for (auto _ : state) stage.OnFrame(1 / 60.0f);
  state.counters["steps a move"] =
      static_cast<double>(state.iterations()) / std::max(1, stage.state.userMovesCount());
  Log::Forget();
}
BENCHMARK(StepOfABoardInPlay)->Unit(benchmark::kMicrosecond);

void StepOfABoardAtRest(benchmark::State& state) {
  Log::Keep();
  StagePlay stage(*Tuning(), {Square(9)}, {.randomSeed = 1});
  for (int i = 0; i < 60; ++i) stage.OnFrame(1 / 60.0f);
  const int64_t before = requests;
  for (auto _ : state) stage.OnFrame(1e-6f);  // so short that no hint comes
  state.counters["requests for memory"] = static_cast<double>(requests - before);
  Log::Forget();
}
BENCHMARK(StepOfABoardAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace QvMatch3
