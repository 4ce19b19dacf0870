// The player's documents as they are sent to and from the game server, and the device's own notes about the
// synchronisation.
#pragma once

#include <string_view>

#include "game/models/Record.h"

namespace ProtoModels {

// A snapshot of the synchronised files.
struct CloudSyncData final {
  struct CloudSyncFile final {
    Text key;              // the file's name
    int32_t revision = 0;  // this and guid: only if files are synchronised one by one
    Text guid;
    Text data;  // in Base64; empty if the file didn't exist
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, key), (2, revision, Always), (3, guid), (4, data))
  };

  List<CloudSyncFile> files = Empty;
  int32_t snapshotId = 0;
  Text snapshotGUID = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, files), (2, snapshotId), (3, snapshotGUID))
};

// The state of each file when files are synchronised one by one: the document "cloudSyncInfo.bytes".
struct CloudSyncInfo final {
  struct CloudSyncFileInfo final {
    Text filename;
    Nested<CloudSyncData::CloudSyncFile> previousServerState;  // the state before serverState
    Nested<CloudSyncData::CloudSyncFile> serverState;          // from the server's last answer
    Text localGuid;                                            // changes with every write
    bool isInConflict = false;                                 // another device has changed the file

    FIELD_NUMBERS((1, filename), (2, previousServerState), (3, serverState), (4, localGuid),
                  (5, isInConflict))
  };

  List<CloudSyncFileInfo> files;

  FIELD_NUMBERS((1, files))
};

// The state of the last snapshot: the document "snapshotSync.bytes". Versions are -1 until there is one.
struct SnapshotSyncInfo final {
  int32_t localSnapVersion = 0;
  Text localGuid;                         // changes with every write
  int32_t serverSnapSentVersion = 0;      // no longer used
  Text serverSentGuid;                    // the ChangeCounts, as a text
  int32_t serverSnapAcceptedVersion = 0;  // this and the next: confirmed by the server
  Text serverAcceptedGuid;

  FIELD_NUMBERS((1, localSnapVersion), (2, localGuid), (3, serverSnapSentVersion), (4, serverSentGuid),
                (5, serverSnapAcceptedVersion), (6, serverAcceptedGuid))
};

}  // namespace ProtoModels

namespace ProtoModelExtensions {

// The first file with that name in the snapshot; may be null.
inline std::shared_ptr<ProtoModels::CloudSyncData::CloudSyncFile> GetFile(
    const ProtoModels::CloudSyncData* snapshot, std::string_view key) {
  if (!snapshot) return nullptr;
  for (const auto& file : snapshot->files) {
    if (file->key == key) return file;
  }
  return nullptr;
}

}  // namespace ProtoModelExtensions
