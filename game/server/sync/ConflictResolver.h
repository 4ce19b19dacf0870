// What cloud save must know of the game: which files make up the player's progress, and which side survives
// when this device and the server have both moved on. The asset "QvServerAssets/ConflictResolver".
#pragma once

#include <string>
#include <vector>

#include "game/server/sync/QvSnapshotCloudSync.h"

class QvCloudSyncFileIOSync;

class ConflictResolverBase : public Asset {
 public:
  static ConflictResolverBase* instance();  // none without the asset: then nothing is sent

  // Whether it was settled. Else it stays open for QvSnapshotCloudSync::onConflict.
  virtual bool ResolveConflict(QvSnapshotCloudSync::CloudSyncConflict&) { return false; }
  virtual void OnConflict() {}  // the server's side was taken
  virtual std::vector<std::string> FilesToSync() const { return {}; }

  // Where files are synchronised one by one
  virtual void OnBeginSync() {}                       // what is written now is sent, too
  virtual void OnConflict(QvCloudSyncFileIOSync&) {}  // after each answer, which may have brought conflicts
};

// More passed stages win, then more coins, then this device.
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
