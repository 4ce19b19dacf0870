// What the player's progress on this device grew from: states that were on the server, or may be, because
// nobody heard its answer. Each is known by its GUID, and by the device that made it.
//
// It tells news from what is only old. The server's state is in our history: ours has all of it. Ours is in
// the server's: that one has all of ours. Neither: both have moved on.
//
// As a text it stands in "snapshotSync.bytes", and travels in each snapshot as an entry beside the files:
// "device:guid device:guid", the newest of a device last. It stays short: of what is older than the last 40,
// only each device's last state is kept. Where each file is sent by itself, such a text has the files' GUIDs.
#pragma once

#include <string>
#include <vector>

#include "game/models/CloudSyncData.h"

class StateHistory {
 public:
  using Text = ProtoModels::Text;

  StateHistory() = default;
  explicit StateHistory(const Text& text);
  static StateHistory Of(const ProtoModels::CloudSyncData& snapshot);  // empty when it brings none

  std::string ToText() const;
  void AddTo(ProtoModels::CloudSyncData& snapshot) const;

  bool Has(const Text& guid) const;

  void AddOwn(const Text& guid);          // it is about to be sent
  void Learn(const StateHistory& other);  // we go on from that state, or have won against it

 private:
  struct State {
    std::string device, guid;
  };

  std::vector<State> states_;

  void Add(const State& state);
};
