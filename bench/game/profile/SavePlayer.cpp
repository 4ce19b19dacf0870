// Saving and loading the player's document, with both of its copies on the disk: at most 1 ms.
#include <benchmark/benchmark.h>

#include "bench/game/models/OldPlayer.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/Engine.h"
#include "game/persistence/ProtoIO.h"
#include "tests/support/TemporaryFolder.h"

namespace {

void SaveAndLoadPlayer(benchmark::State& state) {
  TemporaryFolder folder;
  Files::UseFolder(folder.path);
  auto player = ProtoModels::OldPlayer();
  for (auto unused : state) {
    std::shared_ptr<ProtoModels::PlayerModel> loaded;
    bool worked =
        ProtoIO::SaveToFile("player.bytes", &player) && ProtoIO::LoadFromFile("player.bytes", loaded);
    if (!worked) state.SkipWithError("it was not saved");
  }
  Statics::Reset();
}
BENCHMARK(SaveAndLoadPlayer)->Unit(benchmark::kMicrosecond);

}  // namespace
