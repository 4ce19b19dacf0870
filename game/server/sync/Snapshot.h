// The synchronised documents as one: taken from the device for the server, and put back.
#pragma once

#include <string>
#include <vector>

#include "game/models/CloudSyncData.h"

namespace Snapshot {

using Data = ProtoModels::CloudSyncData;
using Files = std::vector<std::string>;  // the names of those that belong to it

void AddFiles(const Files& files, Data& snapshot);

// Whether each of these files that it has can be read as the document that it is. A name may come from
// anywhere, and is a key of the preferences, too: no other entry counts.
bool IsSound(const Data& snapshot, const Files& files);

bool HasPlayer(const Data& snapshot);  // without one it is nobody's progress

void WriteFiles(const Data& snapshot, const Files& files);  // of a sound one; call it in a SavedTogether

}  // namespace Snapshot
