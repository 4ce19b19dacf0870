#include "game/server/sync/CloudSync.h"

#include "game/server/sync/ConflictResolver.h"
#include "game/server/sync/LoginProviderDialog.h"
#include "game/server/sync/LoginToFBButton.h"
#include "game/server/sync/QvCloudSyncFileIOSync.h"
#include "game/server/sync/SyncGameScreen.h"
#include "game/server/sync/TrialSignIn.h"

namespace {

template <class Scheme>
QvFileIOCloudSync* AddTo(Object& object) {
  return object.Add<Scheme>();
}

}  // namespace

void RegisterCloudSync() {
  Register<ConflictResolverQvOstrel>();
  Register<LoginProviderDialog>();
  Register<LoginToFBButton>();
  Register<SyncGameScreen>();
  Register<TrialSignIn>();
  using Types = ConfigBase::QvFileIOCloudSyncTypes;
  QvFileIOCloudSync::LetUse(Types::QvSnapshotCloudSync, AddTo<QvSnapshotCloudSync>);
  QvFileIOCloudSync::LetUse(Types::QvCloudSync, AddTo<QvCloudSyncFileIOSync>);
}
