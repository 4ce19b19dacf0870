#include "game/persistence/ChangeCounts.h"

#include <algorithm>
#include <sstream>

#include "engine/base/Base64.h"
#include "engine/base/Text.h"
#include "game/Engine.h"
#include "game/persistence/QvUID.h"

namespace {

constexpr const char* entry = "changes";  // a key among a snapshot's files, used by no file
constexpr const char* uncounted = "?";    // begins the names of snapshots without counts

}  // namespace

ChangeCounts::ChangeCounts(const Text& text) {
  std::istringstream words(text.value_or(""));
  for (std::string word; words >> word;) {
    const size_t colon = word.find(':');
    Device device{.name = word.substr(0, colon)};
    std::istringstream count(colon == word.npos ? "" : word.substr(colon + 1));
    if (count >> device.count && count.eof()) devices_.push_back(device);
  }
}

bool ChangeCounts::AreIn(const ProtoModels::CloudSyncData& snapshot) {
  return ProtoModelExtensions::GetFile(&snapshot, entry) != nullptr;
}

ChangeCounts ChangeCounts::Of(const ProtoModels::CloudSyncData& snapshot) {
  const auto file = ProtoModelExtensions::GetFile(&snapshot, entry);
  ChangeCounts counts(file ? FromBase64(file->data.value_or("")) : std::nullopt);
  if (counts.isEmpty())
    counts.devices_ = {{.name = Concat(uncounted, snapshot.snapshotGUID.value_or("")), .count = 1}};
  return counts;
}

std::string ChangeCounts::ToText() const {
  std::string text;
  for (const Device& device : devices_)
    text += Concat(text.empty() ? "" : " ", device.name, ":", device.count);
  return text;
}

void ChangeCounts::AddTo(ProtoModels::CloudSyncData& snapshot) const {
  snapshot.files.Add({.key = entry, .guid = "", .data = ToBase64(ToText())});
}

int64_t ChangeCounts::Count(const std::string& name) const {
  const auto found = std::ranges::find(devices_, name, &Device::name);
  return found == devices_.end() ? 0 : found->count;
}

bool ChangeCounts::Include(const ChangeCounts& other) const {
  return std::ranges::all_of(other.devices_,
                             [&](const Device& device) { return Count(device.name) >= device.count; });
}

bool ChangeCounts::MayIncludeMore(const ChangeCounts& other) const {
  return std::ranges::any_of(devices_, [&](const Device& device) {
    return device.name.starts_with(uncounted) && other.Count(device.name) == 0;
  });
}

std::partial_ordering ChangeCounts::operator<=>(const ChangeCounts& other) const {
  const bool hasAll = Include(other), hasOnlyThese = other.Include(*this);
  if (hasAll && hasOnlyThese) return std::partial_ordering::equivalent;
  if (hasAll) return std::partial_ordering::greater;
  return hasOnlyThese ? std::partial_ordering::less : std::partial_ordering::unordered;
}

void ChangeCounts::Add() {
  if (isEmpty()) Rename();
  ++devices_.front().count;
}

// From now on, this device's changes are counted under a new name.
void ChangeCounts::Rename() {
  devices_.insert(devices_.begin(), {.name = QvUID::NewGuid().substr(0, 13)});
}

ChangeCounts::Device ChangeCounts::Own() {
  if (isEmpty()) Rename();
  return devices_.front();
}

void ChangeCounts::Learn(const ChangeCounts& other) {
  for (const Device& device : other.devices_) {
    const auto known = std::ranges::find(devices_, device.name, &Device::name);
    if (known != devices_.end()) {
      known->count = std::max(known->count, device.count);
    } else if (device.count > 0) {
      devices_.push_back(device);
    }
  }
}

// If the other state has more changes of this device than it has made, they were made in a copy of the
// player's folder, which uses the same name.
void ChangeCounts::Merge(const ChangeCounts& other) {
  const Device own = Own();
  Learn(other);
  if (other.Count(own.name) > own.count) Rename();
}

// If the other state has fewer changes of this device, the next ones here must not be taken for those that
// were dropped. If it has more, they were made in a copy.
void ChangeCounts::TakeFrom(const ChangeCounts& other) {
  const Device own = Own();
  devices_.clear();
  other.Count(own.name) == own.count ? devices_.push_back(own) : Rename();
  Learn(other);
}
