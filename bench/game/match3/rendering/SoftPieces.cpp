// A frame of a board on which all 81 soft pieces swing, without a screen: moving the cloth, then also handing
// its shapes to the renderer.
#include <benchmark/benchmark.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Renderer.h"
#include "game/match3/rendering/BoardMeshes.h"
#include "tests/game/match3/rendering/BoardObjects.h"

namespace QvMatch3 {
namespace {

void SoftPieces(benchmark::State& state, bool draws) {
  RegisterScene();
  RegisterDraw();
  RegisterBoardMeshes();
  SteppedClock clock;
  Clock::Use(&clock);
  Object* board = World::Create("Board");
  auto* bodies = board->Add<SoftBodies>();
  std::vector<ClothDemo*> pieces;
  for (int i = 0; i < 81; ++i) {
    pieces.push_back(AddPiece(board, {i % 9, i / 9, 0}, static_cast<ItemColor>(i % 6)));
  }
  Renderer renderer(Renderer::Output::Nothing);
  float shift = 0.1f;
  for (auto unused : state) {
    clock.seconds += 1 / 60.0;
    Clock::BeginFrame();
    shift = -shift;
    for (ClothDemo* piece : pieces) {
      piece->transform().SetLocalPosition(piece->transform().LocalPosition() + Vector3(0, shift, 0));
    }
    bodies->OnLateFrame();
    if (draws) renderer.Draw(1080, 1920);
  }
  state.counters["awake"] = bodies->AwakeCount();
  Clock::Use(nullptr);
  Statics::Reset();
}
BENCHMARK_CAPTURE(SoftPieces, Cloth, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(SoftPieces, ClothAndShapes, true)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace QvMatch3
