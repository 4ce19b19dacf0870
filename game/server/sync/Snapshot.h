// Collects the synchronised documents of this device into one snapshot for the server, and writes them back.
#pragma once

#include <string>
#include <vector>

#include "game/models/CloudSyncData.h"

namespace Snapshot {

using Data = ProtoModels::CloudSyncData;
using Files = std::vector<std::string>;  // the names of the synchronised files

void AddFiles(const Files& files, Data& snapshot);

// Whether all of these files that the snapshot contains are readable documents of their kind. Other entries
// are ignored: a name from elsewhere could be any key of the preferences.
bool IsSound(const Data& snapshot, const Files& files);

bool HasPlayer(const Data& snapshot);  // if false, the snapshot contains no progress

void WriteFiles(const Data& snapshot, const Files& files);  // only if IsSound; call in a SavedTogether

}  // namespace Snapshot
