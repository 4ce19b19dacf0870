#include "game/server/sync/QvSnapshotCloudSync.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/store/Preferences.h"
#include "game/core/QvNotificationCenter.h"
#include "game/core/RealTime.h"
#include "game/core/Ticks.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/QvUID.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/sync/ConflictResolver.h"
#include "game/server/sync/Purchases.h"
#include "game/server/sync/Snapshot.h"
#include "game/server/sync/TakesProgress.h"

using ProtoModels::Text;
using Get = QvServerRequestsBackend::GetCloudSyncDataRequest;
using Update = QvServerRequestsBackend::UpdateCloudSyncDataRequest;

namespace {

const std::string stateFile = "snapshotSync.bytes";

// Whether the player had passed no stage at the sign-in, or when another state arrived. It is kept until that
// conflict is settled, and is saved together with the document.
constexpr const char* hadWonNothingKey = "hadWonNothingAtSignIn";

// The GUID of the newest state whose changes count in a conflict. It is only set if changes that don't count
// were saved after it (MinorNews.h), and until the server confirms them. Otherwise the current state counts.
constexpr const char* stateThatCountsKey = "stateBeforeMinorNews";

constexpr float timeForOthersToSend = 0.5f;  // seconds, after another window was in front
constexpr int64_t longestWithoutSync = 30 * Ticks::perMinute;

QvPlayerSettings& Player() {
  return *QvPlayerSettings::instance();
}

bool HasWonNothing() {
  return QvMatch3::Match3StagesDB::instance()->passedStages() == 0;
}

bool IsUpdate(const ServerRequest& request) {
  return dynamic_cast<const Update*>(&request);
}

}  // namespace

// The state of this device.

QvSnapshotCloudSync* QvSnapshotCloudSync::instance() {
  return dynamic_cast<QvSnapshotCloudSync*>(QvFileIOCloudSync::instance());
}

void QvSnapshotCloudSync::Init() {
  if (!ProtoIO::LoadFromFileLocal(stateFile, activeSnapshot)) {
    activeSnapshot = std::make_shared<ProtoModels::SnapshotSyncInfo>();
    activeSnapshot->localSnapVersion = activeSnapshot->serverSnapSentVersion =
        activeSnapshot->serverSnapAcceptedVersion = -1;
    Save();
  }
  Application::FinishBeforeRest([sync = Ref(this)] { return sync && sync->IsStillSending(); });
  Run(DoPeriodicallyTryToSync());
}

void QvSnapshotCloudSync::Save() {
  ProtoIO::SaveToFile(stateFile, activeSnapshot.get());
}

QvFileIO* QvSnapshotCloudSync::GetDefaultFileIO() {
  return Player().canCloudSync() ? &syncFileIO : QvFileIO::instance();
}

void QvSnapshotCloudSync::UpdateSnapshot() {
  activeSnapshot->localGuid = QvUID::NewGuid();
  Save();
}

void QvSnapshotCloudSync::OnSaved() {
  if (!MinorNews::IsSaved()) {
    Preferences::Delete(stateThatCountsKey);
  } else if (!Preferences::Has(stateThatCountsKey)) {
    Preferences::SetText(stateThatCountsKey, activeSnapshot->localGuid.value_or(""));
  }
  UpdateSnapshot();
}

void QvSnapshotCloudSync::UpdateLastKnownServerValues(const Data& server, const Text& localGuid) {
  activeSnapshot->serverSnapAcceptedVersion = server.snapshotId;
  activeSnapshot->serverAcceptedGuid = server.snapshotGUID;
  activeSnapshot->localGuid = localGuid;
  if (!haveLocalChanges()) Preferences::Delete(stateThatCountsKey);
  Preferences::SetInt(hadWonNothingKey, false);
  Save();
}

bool QvSnapshotCloudSync::hasNews() const {
  return haveLocalChanges() && Player().canCloudSync();
}

bool QvSnapshotCloudSync::hasFailed() const {
  return lastFinishedRequest && !lastFinishedRequest->worked();
}

void QvSnapshotCloudSync::ForgetServer() {
  inProgressRequest = nullptr;
  lastFinishedRequest = nullptr;
  conflict = nullptr;
  activeSnapshot->serverSnapAcceptedVersion = -1;
  activeSnapshot->serverAcceptedGuid = activeSnapshot->serverSentGuid = {};
  Preferences::SetInt(hadWonNothingKey, HasWonNothing());
  Save();
}

// Scheduling.

Steps QvSnapshotCloudSync::DoPeriodicallyTryToSync() {
  const ConfigBase& config = *ConfigBase::instance();
  for (;;) {
    const bool isRetry = hasFailed();
    const float delay = isRetry ? config.cloudSyncTimeDelayWhenRequestFails : config.cloudSyncTimeDelay;
    for (float waited = 0; !hasNews() || (waited < delay && (isRetry || !isBehind)); co_await NextFrame{})
      waited = hasNews() ? waited + RealTime::deltaTime() : 0;
    SynchronizeIfPossible();
    do {
      co_await NextFrame{};
    } while (isSynchronizationInProgress() || isInConflict());
  }
}

// All changes are sent when the player leaves the game.

void QvSnapshotCloudSync::OnAppPaused(bool paused) {
  isBehind = paused;
  if (paused && hasNews()) SynchronizeIfPossible();
}

void QvSnapshotCloudSync::OnAppFocused(bool focused) {
  isBehind = !focused;
  if (focused) return Run(SynchronizeSoon());
  ++applicationPausedTimes;
  if (hasNews()) SynchronizeIfPossible();
}

// Asks the server in the background, whatever is open. Otherwise the player might continue with an old state,
// which would then conflict with the newer one of another device.
Steps QvSnapshotCloudSync::SynchronizeSoon() {
  co_await RealSeconds{timeForOthersToSend};
  if (isBehind || !Player().canCloudSync()) co_return;
  SynchronizeNow({this, &QvSnapshotCloudSync::HandleResultAfterReturn});
}

// Called each frame after the window was closed or hidden, until it returns false. If sending fails now, the
// changes wait for the next start.
bool QvSnapshotCloudSync::IsStillSending() {
  if (inProgressRequest) return hasNews() || IsUpdate(*inProgressRequest);
  if (!hasNews() || isInConflict() || hasFailed()) return false;
  SynchronizeIfPossible();
  return true;
}

bool QvSnapshotCloudSync::syncNeeded() {
  const auto* sync = instance();
  if (!sync || !Player().canCloudSync()) return false;
  return sync->applicationPausedTimes != sync->applicationPausedTimesWhenLastSync ||
         Clock::LocalTicks() - sync->lastSyncTime > longestWithoutSync;
}

void QvSnapshotCloudSync::StopSyncNeeded() {
  if (auto* sync = instance()) sync->SyncReceieved();
}

void QvSnapshotCloudSync::SyncReceieved() {
  lastSyncTime = Clock::LocalTicks();
  applicationPausedTimesWhenLastSync = applicationPausedTimes;
}

// Requests.

void QvSnapshotCloudSync::SynchronizeNow(OnComplete onComplete) {
  Log::Info("Sync now");
  if (isSynchronizationInProgress()) {
    pendingSyncRequests.push_back(std::move(onComplete));
  } else {
    DoSynchronize(std::move(onComplete));
  }
}

void QvSnapshotCloudSync::SynchronizeIfPossible() {
  if (!isSynchronizationInProgress() && !isInConflict()) SynchronizeNow();
}

void QvSnapshotCloudSync::HandlePendingRequests() {
  if (pendingSyncRequests.empty() || isSynchronizationInProgress()) return;
  const OnComplete onComplete = std::move(pendingSyncRequests.front());
  pendingSyncRequests.pop_front();
  DoSynchronize(onComplete);
}

// Whether the last upload may have arrived although no answer came back. Then the server is asked for its
// state before the next upload.
bool QvSnapshotCloudSync::IsInDoubt() const {
  return hasFailed() && !lastFinishedRequest->responseObj.has_value();
}

void QvSnapshotCloudSync::DoSynchronize(OnComplete onComplete) {
  const auto* resolver = ConflictResolverBase::instance();
  if (!resolver || !Player().canCloudSync()) return onComplete(std::make_shared<Get>());  // not sent
  const Text sentBefore = activeSnapshot->serverSentGuid;
  inProgressRequest = CreateRequest(resolver->FilesToSync());
  auto finish = [this, onComplete, sentBefore](std::shared_ptr<ServerRequest> request) {
    if (request == inProgressRequest) {
      lastFinishedRequest = request;
      inProgressRequest = nullptr;
      // States that were never sent must not push sent ones out of the history, even after hours of playing
      // offline.
      if (request->status == ServerRequest::RequestStatus::NotSent)
        activeSnapshot->serverSentGuid = sentBefore;
    }
    onComplete(request);
  };
  QvServerRequestsBackend::instance()->GetCSData(inProgressRequest, {this, finish});
}

std::shared_ptr<QvSnapshotCloudSync::Request> QvSnapshotCloudSync::CreateRequest(
    const std::vector<std::string>& files) {
  if (conflict) conflict->CancelConflict();
  if (!haveLocalChanges() || IsInDoubt()) {
    Log::Info("cloud sync get");
    auto request = std::make_shared<Get>();
    request->SetVersionInfo(activeSnapshot->serverSnapAcceptedVersion, activeSnapshot->localGuid);
    return request;
  }

  Log::Info("cloud sync update");
  if (activeSnapshot->localGuid.value_or("").empty()) UpdateSnapshot();
  StateHistory history = History();
  history.AddOwn(activeSnapshot->localGuid);
  activeSnapshot->serverSentGuid = history.ToText();
  Save();  // the server may receive it and its answer be lost

  Data snapshot{.snapshotId = activeSnapshot->localSnapVersion, .snapshotGUID = activeSnapshot->localGuid};
  Snapshot::AddFiles(files, snapshot);
  history.AddTo(snapshot);
  auto request = std::make_shared<Update>();
  request->AddData(snapshot);
  request->SetVersionInfo(activeSnapshot->serverSnapAcceptedVersion + 1, activeSnapshot->localGuid);
  Log::Info("Sending local changes ", request->snapshotId);
  return request;
}

// Answers.

void QvSnapshotCloudSync::HandleSyncRequestResult(std::shared_ptr<ServerRequest> finished) {
  Log::Info("on cloud sync finished");
  if (finished != lastFinishedRequest) return;  // requested for another player
  SyncReceieved();
  const auto request = std::static_pointer_cast<Request>(finished);
  const auto* resolver = ConflictResolverBase::instance();
  if (request->worked() && !(resolver && Snapshot::IsSound(*request->response(), resolver->FilesToSync()))) {
    Log::Warning("the server's snapshot can't be read");
    request->status = ServerRequest::RequestStatus::Error;
  }
  if (!request->worked()) return HandlePendingRequests();

  const Data& server = *request->response();
  const Text& guid = server.snapshotGUID;
  Log::Info(activeSnapshot->serverSnapAcceptedVersion, " ", request->snapshotId, " ", server.snapshotId,
            " server GUID ", guid.value_or(""));
  StateHistory history = History();
  if (guid == request->snapshotGUID || guid.value_or("").empty()) {
    Log::Info("not in conflict");
    UpdateLastKnownServerValues(server, activeSnapshot->localGuid);
  } else if (history.Has(guid) || guid == activeSnapshot->serverAcceptedGuid || IsSetBack(server)) {
    Log::Info("ours goes on from it");
    const bool isKnown = server.snapshotId == activeSnapshot->serverSnapAcceptedVersion;
    UpdateLastKnownServerValues(server, activeSnapshot->localGuid);
    if (!isKnown || !IsUpdate(*request)) SynchronizeNow();
  } else {
    conflict = std::make_shared<CloudSyncConflict>(request);
    if (HasWonNothing()) Preferences::SetInt(hadWonNothingKey, true);
  }
  HandlePendingRequests();
}

// Takes a newer state immediately, unless it lacks something that the player has done here.
void QvSnapshotCloudSync::HandleResultAfterReturn(std::shared_ptr<ServerRequest> request) {
  HandleSyncRequestResult(request);
  if (isInConflict() && HasAllOfOurs(*conflict)) SettleAndShow();
}

// The server once confirmed a later state, and now returns an earlier one that this device made, although it
// is no longer in the history. So the server was restored from a backup.
bool QvSnapshotCloudSync::IsSetBack(const Data& server) const {
  return server.snapshotId < activeSnapshot->serverSnapAcceptedVersion && StateHistory::Of(server).IsOwn();
}

// Conflicts.

void QvSnapshotCloudSync::OnFrame() {
  if (!isInConflict()) return;
  auto* screen = TakesProgress::InFront();
  if (screen && screen->MayTakeProgress()) SettleAndShow();
}

void QvSnapshotCloudSync::SettleAndShow() {
  const int before = timesReplaced_;
  SettleConflict();
  auto* screen = timesReplaced_ != before ? TakesProgress::Visible() : nullptr;
  if (screen) screen->OnProgressTaken();
}

void QvSnapshotCloudSync::SettleConflict() {
  if (!isInConflict() || conflict->isLeftOpen || isSynchronizationInProgress()) return;
  if (!Player().canCloudSync()) return conflict->CancelConflict();  // the progress was reset meanwhile
  const auto settled = conflict;
  if (!Snapshot::HasPlayer(*settled->serverData())) {
    settled->ResolveConflictUsingLocalVersion();
  } else if (HasAllOfOurs(*settled)) {
    Log::Info("shouldTakeNewServerVesion");
    settled->ResolveConflictUsingServerVersion();
  } else {
    Log::Info("is in conflict");
    settled->isLeftOpen = !ConflictResolverBase::instance()->ResolveConflict(*settled);
    if (settled->isLeftOpen) onConflict.Call(*settled);
  }
}

// Whether the server's state includes all changes of this device that count. That is so if the server
// confirmed them and has a newer state now, or if our state is in the history of the server's. It also holds
// if no stage had been passed here at the sign-in, or when the server's state arrived, and if no more have
// been passed since than on the server. Without this rule, a new player's coins would outweigh those that the
// other device has spent.
bool QvSnapshotCloudSync::HasAllOfOurs(const CloudSyncConflict& conflict) const {
  const Data& server = *conflict.serverData();
  const auto& stages = *QvMatch3::Match3StagesDB::instance();
  const bool hadWonNothing = Preferences::GetInt(hadWonNothingKey);
  if (hadWonNothing && stages.passedStages() <= stages.ModelFromData(&server)->passedStages) return true;
  const Text ours = Preferences::Has(stateThatCountsKey) ? Preferences::GetText(stateThatCountsKey)
                                                         : activeSnapshot->localGuid;
  const bool isNext = ours == activeSnapshot->serverAcceptedGuid &&
                      server.snapshotId > activeSnapshot->serverSnapAcceptedVersion;
  return isNext || StateHistory::Of(server).Has(ours);
}

void QvSnapshotCloudSync::CloudSyncConflict::Resolve(void (QvSnapshotCloudSync::*how)(const Data& server)) {
  if (std::exchange(isResolved, true)) return;
  (instance()->*how)(*serverData());
}

// The account stays signed in, whatever the other device has saved.
void QvSnapshotCloudSync::Replace(const Data& server, const Account& account) {
  const bool acceptedTerms = Player().Model()->acceptedTermsOfService;
  auto* resolver = ConflictResolverBase::instance();
  Snapshot::WriteFiles(server, resolver->FilesToSync());
  StateHistory history;
  history.Learn(StateHistory::Of(server));
  activeSnapshot->serverSentGuid = history.ToText();
  UpdateLastKnownServerValues(server, server.snapshotGUID);
  resolver->OnConflict();
  QvNotificationCenter::instance()->Broadcast(MESSAGE_CONFLICT_RESOLVED);

  const NoNews ofThisDevice;
  account.SignInto(*Player().Model());
  Player().Model()->acceptedTermsOfService |= acceptedTerms;
  Player().SetCanCloudSync(true);
  ConfigBase::instance()->SetAudioMixerValues(Player().isMusicOff(), Player().isSoundFXOff());
  ++timesReplaced_;
}

void QvSnapshotCloudSync::ResolveConflictTakeTheirs(const Data& server) {
  const SavedTogether all;
  const auto before = Player().Model();
  const bool wasChanged = haveLocalChanges();
  Replace(server, Account::Of(*before));
  if (wasChanged) {  // perhaps by switching the music off a moment ago
    const NoNews ofThisDevice;
    Player().SetMusicOff(before->musicOff);
    Player().SetSoundFXOff(before->sfxOff);
  }
  Purchases::CreditMissing(before->purchases);
}

void QvSnapshotCloudSync::TakeFromAnother(const Data& server, const Account& account) {
  const SavedTogether all;
  ForgetServer();
  Replace(server, account);
}

void QvSnapshotCloudSync::ResolveConflictTakeMine(const Data& server) {
  const SavedTogether all;
  StateHistory history = History();
  history.Learn(StateHistory::Of(server));
  activeSnapshot->serverSentGuid = history.ToText();
  UpdateLastKnownServerValues(server, activeSnapshot->localGuid);
  if (Purchases::CreditMissing(QvPlayerSettings::CreateFromData(&server)->GetPurchases())) ++timesReplaced_;
  SynchronizeNow();
  synchronize();
  QvNotificationCenter::instance()->Broadcast(MESSAGE_CONFLICT_RESOLVED);
}
