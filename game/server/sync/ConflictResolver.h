// What cloud save needs to know about the game: which files make up the player's progress, and which side
// wins if both this device and the server have new progress. It is the asset
// "QvServerAssets/ConflictResolver".
#pragma once

#include <string>
#include <vector>

#include "game/server/sync/QvSnapshotCloudSync.h"

class QvCloudSyncFileIOSync;

class ConflictResolverBase : public Asset {
 public:
  static ConflictResolverBase* instance();  // null without the asset; nothing is sent then

  // Returns whether the conflict was settled. If not, QvSnapshotCloudSync::onConflict is called.
  virtual bool ResolveConflict(QvSnapshotCloudSync::CloudSyncConflict&) { return false; }
  virtual void OnConflict() {}  // called when the server's side was taken
  virtual std::vector<std::string> FilesToSync() const { return {}; }

  // Only for synchronising files one by one
  virtual void OnBeginSync() {}                       // files written here are sent as well
  virtual void OnConflict(QvCloudSyncFileIOSync&) {}  // after each answer; check for conflicts
};

// The side with more passed stages wins, then the one with more coins, then this device.
class ConflictResolverQvOstrel : public ConflictResolverBase {
 public:
  struct VersionArguments {
    int32_t stagesPassed = 0;
    int64_t coins = 0;
  };
  enum class ConflictVersion { Local, Remote };

  std::vector<std::string> filesToSync;

  FIELDS(filesToSync)

  static ConflictVersion GetVersionToResolve(const VersionArguments& local, const VersionArguments& remote);

  bool ResolveConflict(QvSnapshotCloudSync::CloudSyncConflict& conflict) override;
  std::vector<std::string> FilesToSync() const override { return filesToSync; }
};
