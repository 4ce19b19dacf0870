// How many changes of each device a state of the player's progress includes.
//
// This shows which of two states is newer: the one that has at least as many changes of each device. If
// neither has, both devices have changed something independently.
//
// As a text, the counts are stored in "snapshotSync.bytes", and sent with each snapshot as an entry beside
// the files: "device:count device:count", with this device first.
#pragma once

#include <compare>
#include <string>
#include <vector>

#include "game/models/CloudSyncData.h"

class ChangeCounts {
 public:
  using Text = ProtoModels::Text;

  explicit ChangeCounts(const Text& text = {});
  static bool AreIn(const ProtoModels::CloudSyncData& snapshot);
  // A snapshot without counts is treated as a single change, made by a device with a name of its own.
  static ChangeCounts Of(const ProtoModels::CloudSyncData& snapshot);

  std::string ToText() const;
  void AddTo(ProtoModels::CloudSyncData& snapshot) const;

  bool isEmpty() const { return devices_.empty(); }  // this device has never counted

  // Greater if this state has all changes of the other one and more, unordered if each has some that the
  // other one lacks.
  std::partial_ordering operator<=>(const ChangeCounts& other) const;

  // Whether this state follows a snapshot without counts that the other state doesn't follow. Then it may
  // include changes of the other one that it doesn't count.
  bool MayIncludeMore(const ChangeCounts& other) const;

  void Add();                                // this device has changed something
  void Merge(const ChangeCounts& other);     // this device's state replaces the other one
  void TakeFrom(const ChangeCounts& other);  // the other state replaces this device's

 private:
  struct Device {
    std::string name;
    int64_t count = 0;
  };

  std::vector<Device> devices_;  // this one first

  int64_t Count(const std::string& name) const;
  bool Include(const ChangeCounts& other) const;
  Device Own();
  void Learn(const ChangeCounts& other);  // raises each count to the other state's
  void Rename();
};
