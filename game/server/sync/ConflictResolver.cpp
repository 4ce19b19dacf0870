#include "game/server/sync/ConflictResolver.h"

#include <tuple>

#include "engine/base/Assets.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"

ConflictResolverBase* ConflictResolverBase::instance() {
  auto* resolver = Assets::Load<ConflictResolverBase>("QvServerAssets/ConflictResolver");
  if (!resolver) Log::Error("No CloudSync resolver defined");
  return resolver;
}

ConflictResolverQvOstrel::ConflictVersion ConflictResolverQvOstrel::GetVersionToResolve(
    const VersionArguments& local, const VersionArguments& remote) {
  auto value = [](const VersionArguments& side) { return std::tie(side.stagesPassed, side.coins); };
  return value(remote) > value(local) ? ConflictVersion::Remote : ConflictVersion::Local;
}

bool ConflictResolverQvOstrel::ResolveConflict(QvSnapshotCloudSync::CloudSyncConflict& conflict) {
  const auto* server = conflict.serverData();
  const auto* stages = QvMatch3::Match3StagesDB::instance();
  auto coins = [](QvPlayerSettings& side) { return side.walletManager().CurrencyCount(CurrencyType::coins); };
  const VersionArguments local{stages->passedStages(), coins(*QvPlayerSettings::instance())};
  const VersionArguments remote{stages->ModelFromData(server)->passedStages,
                                coins(*QvPlayerSettings::CreateFromData(server))};
  if (GetVersionToResolve(local, remote) == ConflictVersion::Local) {
    conflict.ResolveConflictUsingLocalVersion();
  } else {
    conflict.ResolveConflictUsingServerVersion();
  }
  return true;
}
