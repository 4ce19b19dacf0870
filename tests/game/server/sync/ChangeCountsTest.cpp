// Goes through all short stories of three devices and a server. Beside its counts, each state has the set of
// all changes that it knows, kept or replaced. Comparing the counts must give the same as comparing the sets.
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <set>

#include "game/persistence/ChangeCounts.h"

namespace {

struct State {
  ChangeCounts counts;
  std::set<int> changes;
};

std::partial_ordering Compare(const std::set<int>& one, const std::set<int>& other) {
  const bool hasAll = std::ranges::includes(one, other), hasOnlyThese = std::ranges::includes(other, one);
  if (hasAll && hasOnlyThese) return std::partial_ordering::equivalent;
  if (hasAll) return std::partial_ordering::greater;
  return hasOnlyThese ? std::partial_ordering::less : std::partial_ordering::unordered;
}

struct World {
  std::array<State, 3> devices;
  State server, backup;
  int next = 0;

  World() {
    for (State& device : devices) Change(device);
    server = backup = devices[0];
  }

  void Change(State& device) {
    device.counts.Add();
    device.changes.insert(next++);
  }
  static void Send(State& device, State& server) {
    device.counts.Merge(server.counts);
    device.changes.insert(server.changes.begin(), server.changes.end());
    server = device;
  }
  static void Take(State& device, const State& server) {
    device.counts.TakeFrom(server.counts);
    device.changes = server.changes;
  }
};

void GoOn(const World& world, int steps) {
  for (const State& device : world.devices) {
    ASSERT_EQ(device.counts <=> world.server.counts, Compare(device.changes, world.server.changes))
        << device.counts.ToText() << ", on the server " << world.server.counts.ToText();
  }
  if (steps == 0) return;
  for (size_t i = 0; i < world.devices.size() && !testing::Test::HasFailure(); ++i) {
    for (int deed = 0; deed < 3; ++deed) {
      World next = world;
      State& device = next.devices[i];
      if (deed == 0) next.Change(device);
      if (deed == 1) World::Send(device, next.server);
      if (deed == 2) World::Take(device, next.server);
      GoOn(next, steps - 1);
    }
  }
  World restored = world;
  std::swap(restored.server, restored.backup);
  GoOn(restored, steps - 1);
}

TEST(ChangeCounts, ShowWhichStateHasAllChangesOfTheOther) {
  GoOn(World(), 5);
}

}  // namespace
