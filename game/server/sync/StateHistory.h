// The earlier states from which the player's progress on this device developed. Each of them was stored on
// the server, or may have been if the server's answer was lost. A state is identified by its GUID, and by the
// device that made it.
//
// The history shows which of two states is newer. If the server's state is in our history, our state includes
// all of it. If ours is in the server's history, the server's state includes all of ours. Otherwise both have
// changed independently.
//
// As a text, the history is stored in "snapshotSync.bytes", and sent with each snapshot as an entry beside
// the files: "device:guid device:guid", with the newest state of a device last. Of states older than the last
// 40, only the last one of each device is kept. The other scheme of cloud save (QvCloudSyncFileIOSync.h)
// uses such a text for the GUIDs of single files.
#pragma once

#include <string>
#include <vector>

#include "game/models/CloudSyncData.h"

class StateHistory {
 public:
  using Text = ProtoModels::Text;

  StateHistory() = default;
  explicit StateHistory(const Text& text);
  static StateHistory Of(const ProtoModels::CloudSyncData& snapshot);  // empty if it contains none

  std::string ToText() const;
  void AddTo(ProtoModels::CloudSyncData& snapshot) const;

  bool Has(const Text& guid) const;
  bool IsOwn() const;  // whether this device made the newest state

  void AddOwn(const Text& guid);          // call this before sending the state
  void Learn(const StateHistory& other);  // our state now follows the other one

 private:
  struct State {
    std::string device, guid;
  };

  std::vector<State> states_;

  void Add(const State& state);
};
