#include "game/server/sync/CloudSync.h"

#include "game/server/sync/ConflictResolver.h"
#include "game/server/sync/LoginProviderDialog.h"
#include "game/server/sync/LoginToFBButton.h"
#include "game/server/sync/SyncGameScreen.h"
#include "game/server/sync/TrialSignIn.h"

void RegisterCloudSync() {
  Register<ConflictResolverQvOstrel>();
  Register<LoginProviderDialog>();
  Register<LoginToFBButton>();
  Register<SyncGameScreen>();
  Register<TrialSignIn>();
  QvFileIOCloudSync::LetUse(
      ConfigBase::QvFileIOCloudSyncTypes::QvSnapshotCloudSync,
      [](Object& object) -> QvFileIOCloudSync* { return object.Add<QvSnapshotCloudSync>(); });
}
