// Saving the player's document, with both of its copies on the disk: at most 0.25 ms, also on a disk that
// others keep busy. FlushedFile shows the time of a write that waits for the disk.
#include <benchmark/benchmark.h>

#include "bench/game/models/OldPlayer.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/Engine.h"
#include "game/persistence/ProtoIO.h"
#include "tests/support/TemporaryFolder.h"

namespace {

void SavePlayer(benchmark::State& state) {
  TemporaryFolder folder(TemporaryFolder::OnDisk());
  Files::UseFolder(folder.path);
  auto player = ProtoModels::OldPlayer();
  for (auto unused : state) {
    ++player.coins;  // an unchanged document is not written
    if (!ProtoIO::SaveToFile("player.bytes", &player)) state.SkipWithError("it was not saved");
  }
  Files::WaitForDisk();
  Statics::Reset();
}
BENCHMARK(SavePlayer)->Unit(benchmark::kMicrosecond);

void LoadPlayer(benchmark::State& state) {
  Files::KeepInMemory();
  auto player = ProtoModels::OldPlayer();
  ProtoIO::SaveToFile("player.bytes", &player);
  for (auto unused : state) {
    std::shared_ptr<ProtoModels::PlayerModel> loaded;
    if (!ProtoIO::LoadFromFile("player.bytes", loaded)) state.SkipWithError("it was not loaded");
  }
  Statics::Reset();
}
BENCHMARK(LoadPlayer)->Unit(benchmark::kMicrosecond);

void FlushedFile(benchmark::State& state) {
  TemporaryFolder folder(TemporaryFolder::OnDisk());
  Files::UseFolder(folder.path);
  std::string bytes = *ProtoIO::SerializeToByteArray(ProtoModels::OldPlayer());
  for (auto unused : state) Files::Write("player.bytes", bytes);
  Statics::Reset();
}
BENCHMARK(FlushedFile)->Unit(benchmark::kMicrosecond);

}  // namespace
