// Writing and reading the document of a player who has played for years, compared with copying its bytes.
#include <benchmark/benchmark.h>

#include <cstring>

#include "bench/game/models/OldPlayer.h"
#include "game/persistence/ProtoSerializer.h"

namespace {

using namespace ProtoModels;

std::string Written(const PlayerModel& player) {
  WireWriter writer;
  ProtoSerializer::Write(player, writer);
  return std::string(writer.bytes());
}

void WritePlayer(benchmark::State& state) {
  PlayerModel player = OldPlayer();
  for (auto _ : state) {
    WireWriter writer;
    ProtoSerializer::Write(player, writer);
    benchmark::DoNotOptimize(writer.bytes().data());
  }
  state.SetBytesProcessed(state.iterations() * std::ssize(Written(player)));
}
BENCHMARK(WritePlayer)->Unit(benchmark::kMicrosecond);

void ReadPlayer(benchmark::State& state) {
  std::string bytes = Written(OldPlayer());
  for (auto _ : state) {
    PlayerModel player;
    WireReader reader(bytes);
    ProtoSerializer::Read(player, reader);
    benchmark::DoNotOptimize(player);
  }
  state.SetBytesProcessed(state.iterations() * std::ssize(bytes));
}
BENCHMARK(ReadPlayer)->Unit(benchmark::kMicrosecond);

void CopyBytes(benchmark::State& state) {
  std::string bytes = Written(OldPlayer());
  std::string copy(bytes.size(), 0);
  for (auto _ : state) {
    std::memcpy(copy.data(), bytes.data(), bytes.size());
    benchmark::DoNotOptimize(copy.data());
    benchmark::ClobberMemory();
  }
  state.SetBytesProcessed(state.iterations() * std::ssize(bytes));
}
BENCHMARK(CopyBytes)->Unit(benchmark::kMicrosecond);

}  // namespace
