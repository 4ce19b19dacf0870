#include "game/server/sync/QvSnapshotCloudSync.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/ui/InputModule.h"
#include "game/core/QvNotificationCenter.h"
#include "game/core/RealTime.h"
#include "game/core/Ticks.h"
#include "game/home/progress/RoomsBackend.h"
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

constexpr float timeForOthersToSend = 0.5f;  // seconds, after another window was in front
constexpr float shortestBetweenTries = 1, longestBetweenTries = 120;  // seconds, while no answer comes
constexpr int64_t longestWithoutSync = 30 * Ticks::perMinute;
constexpr double longestUntouched = 60;  // seconds

QvPlayerSettings& Player() {
  return *QvPlayerSettings::instance();
}

bool IsUpdate(const std::shared_ptr<ServerRequest>& request) {
  return dynamic_cast<const Update*>(request.get());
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
  if (Changes().isEmpty() && (haveLocalChanges() || !isConfirmed())) {
    CountChange(false);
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
  CountChange(MinorNews::IsSaved());
  UpdateSnapshot();
}

// Minor changes aren't counted, except the first of all: it stands for everything that was done here before
// this device began to count, without an account or with an earlier version of the game. If the server has
// all that, its snapshot is counted instead, like any other without counts.
void QvSnapshotCloudSync::CountChange(bool isMinor) {
  ChangeCounts changes = Changes();
  if (changes.isEmpty() && isConfirmed())
    changes.TakeFrom(ChangeCounts::Of({.snapshotGUID = activeSnapshot->serverAcceptedGuid}));
  if (!isMinor || changes.isEmpty()) changes.Add();
  SetChanges(changes);
}

void QvSnapshotCloudSync::UpdateLastKnownServerValues(const Data& server, const Text& localGuid) {
  activeSnapshot->serverSnapAcceptedVersion = server.snapshotId;
  activeSnapshot->serverAcceptedGuid = server.snapshotGUID;
  activeSnapshot->localGuid = localGuid;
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
  if (focused) {
    lastTouch = Clock::RealTime();
    return asking.Start(SynchronizeAnew(timeForOthersToSend));
  }
  ++applicationPausedTimes;
  if (hasNews()) SynchronizeIfPossible();
}

// Asks the server in the background, whatever is open. Otherwise the player might continue with an old state,
// which would then conflict with the newer one of another device.
//
// A request that is still under way is given up: if the device was asleep, its answer may never come.
Steps QvSnapshotCloudSync::SynchronizeAnew(float delay) {
  co_await RealSeconds{delay};
  if (isBehind || !Player().canCloudSync()) co_return;
  inProgressRequest = nullptr;
  co_await SynchronizeUntilAnswered({this, &QvSnapshotCloudSync::HandleResultAfterReturn});
}

// The player may have gone on with another device while this one lay there with the game in front.
void QvSnapshotCloudSync::NoticeTouch() {
  const double touch = InputModule::lastPress();
  if (touch <= lastTouch) return;
  if (touch - std::exchange(lastTouch, touch) > longestUntouched) asking.Start(SynchronizeAnew(0));
}

// A device that has just woken up may have no network yet.
Steps QvSnapshotCloudSync::SynchronizeUntilAnswered(OnComplete onComplete) {
  for (float wait = shortestBetweenTries;; wait = std::min(2 * wait, longestBetweenTries)) {
    SynchronizeNow(onComplete);
    while (isSynchronizationInProgress()) co_await NextFrame{};
    if (!hasFailed()) co_return;
    co_await RealSeconds{wait};
    if (isBehind || !Player().canCloudSync()) co_return;
  }
}

// Called each frame after the window was closed or hidden, until it returns false. If sending fails now, the
// changes wait for the next start.
bool QvSnapshotCloudSync::IsStillSending() {
  if (inProgressRequest) return hasNews() || IsUpdate(inProgressRequest);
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

void QvSnapshotCloudSync::SynchronizeSurely() {
  asking.Start(SynchronizeUntilAnswered({this, &QvSnapshotCloudSync::HandleSyncRequestResult}));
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

void QvSnapshotCloudSync::DoSynchronize(OnComplete onComplete) {
  const auto* resolver = ConflictResolverBase::instance();
  if (!resolver || !Player().canCloudSync()) return onComplete(std::make_shared<Get>());  // not sent
  inProgressRequest = CreateRequest(resolver->FilesToSync());
  auto finish = [this, onComplete](std::shared_ptr<ServerRequest> request) {
    if (request == inProgressRequest) {
      lastFinishedRequest = request;
      inProgressRequest = nullptr;
    }
    onComplete(request);
  };
  QvServerRequestsBackend::instance()->GetCSData(inProgressRequest, {this, finish});
}

std::shared_ptr<QvSnapshotCloudSync::Request> QvSnapshotCloudSync::CreateRequest(
    const std::vector<std::string>& files) {
  if (conflict) conflict->CancelConflict();
  if (!haveLocalChanges()) {
    Log::Info("cloud sync get");
    auto request = std::make_shared<Get>();
    request->SetVersionInfo(activeSnapshot->serverSnapAcceptedVersion, activeSnapshot->localGuid);
    return request;
  }

  Log::Info("cloud sync update");
  if (activeSnapshot->localGuid.value_or("").empty()) UpdateSnapshot();
  Data snapshot{.snapshotId = activeSnapshot->localSnapVersion, .snapshotGUID = activeSnapshot->localGuid};
  Snapshot::AddFiles(files, snapshot);
  Changes().AddTo(snapshot);
  auto request = std::make_shared<Update>();
  request->AddData(snapshot);
  request->SetVersionInfo(activeSnapshot->serverSnapAcceptedVersion + 1, activeSnapshot->localGuid);
  Log::Info("Sending local changes ", request->snapshotId);
  return request;
}

// Answers.

void QvSnapshotCloudSync::HandleSyncRequestResult(std::shared_ptr<ServerRequest> finished) {
  Log::Info("on cloud sync finished");
  if (finished != lastFinishedRequest) return;  // given up, or requested for another player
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
  if (guid == request->snapshotGUID || guid.value_or("").empty()) {
    Log::Info("not in conflict");
    UpdateLastKnownServerValues(server, activeSnapshot->localGuid);
  } else if (Compare(server) == Newer::Ours) {
    Log::Info("ours goes on from it");
    GoOnFrom(server);
  } else {
    conflict = std::make_shared<CloudSyncConflict>(request);
    if (TakesProgress::Visible()) TakeIfNewer();
  }
  HandlePendingRequests();
}

void QvSnapshotCloudSync::HandleResultAfterReturn(std::shared_ptr<ServerRequest> request) {
  HandleSyncRequestResult(request);
  TakeIfNewer();
}

// Takes the server's state immediately if it includes everything that the player has done here. If it waited
// until the home is in front, the player would go on with the old one.
void QvSnapshotCloudSync::TakeIfNewer() {
  if (isInConflict() && Compare(*conflict->serverData()) == Newer::Theirs) SettleAndShow();
}

// Conflicts.

// The newer state is the one that has all changes of the other one. If both have the same, ours is newer if
// small changes were made here, which aren't counted.
//
// At the first sign-in, both usually have changes that the other one lacks. Then the account's state counts
// as newer unless more stages were passed here. Otherwise a new player's coins would outweigh what was bought
// on the other device.
//
// Other versions of the game send no counts. Their state is newer if its number is higher and nothing was
// done here. The same is true of states that follow theirs.
QvSnapshotCloudSync::Newer QvSnapshotCloudSync::Compare(const Data& server) const {
  if (!Snapshot::HasPlayer(server) || server.snapshotGUID == activeSnapshot->serverAcceptedGuid)
    return Newer::Ours;
  const bool isNext = !haveLocalChanges() && server.snapshotId > activeSnapshot->serverSnapAcceptedVersion;
  const ChangeCounts ours = Changes(), theirs = ChangeCounts::Of(server);
  if (isNext && theirs.MayIncludeMore(ours)) return Newer::Theirs;
  const auto order = ours <=> theirs;
  if (order > 0 || (order == 0 && haveLocalChanges())) return Newer::Ours;
  if (order <= 0) return Newer::Theirs;
  const auto& stages = *QvMatch3::Match3StagesDB::instance();
  const bool isAhead = stages.passedStages() > stages.ModelFromData(&server)->passedStages;
  return isConfirmed() || isAhead ? Newer::Neither : Newer::Theirs;
}

void QvSnapshotCloudSync::OnFrame() {
  NoticeTouch();
  if (isInConflict() && TakesProgress::Ready()) SettleAndShow();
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
  const Newer newer = Compare(*settled->serverData());
  if (newer == Newer::Ours) {
    settled->ResolveConflictUsingLocalVersion();
  } else if (newer == Newer::Theirs) {
    Log::Info("shouldTakeNewServerVesion");
    settled->ResolveConflictUsingServerVersion();
  } else {
    Log::Info("is in conflict");
    settled->isLeftOpen = !ConflictResolverBase::instance()->ResolveConflict(*settled);
    if (settled->isLeftOpen) onConflict.Call(*settled);
  }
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
  ChangeCounts changes = Changes();
  changes.TakeFrom(ChangeCounts::Of(server));
  SetChanges(changes);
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
  Data ours;
  Snapshot::AddFiles(ConflictResolverBase::instance()->FilesToSync(), ours);
  const bool wasChanged = isConfirmed() && haveLocalChanges();  // before that, by the sign-in
  Replace(server, Account::Of(*before));
  if (wasChanged) {  // perhaps by switching the music off a moment ago
    const NoNews ofThisDevice;
    Player().SetMusicOff(before->musicOff);
    Player().SetSoundFXOff(before->sfxOff);
  }
  AddMissing(ours);
}

void QvSnapshotCloudSync::TakeFromAnother(const Data& server, const Account& account) {
  const SavedTogether all;
  ForgetServer();
  Replace(server, account);
}

void QvSnapshotCloudSync::ResolveConflictTakeMine(const Data& server) {
  GoOnFrom(server);
  QvNotificationCenter::instance()->Broadcast(MESSAGE_CONFLICT_RESOLVED);
}

// This device's state becomes the one that follows the server's. It is sent immediately. If the server
// refuses the same state twice, that counts as a failed request, so the next one waits.
void QvSnapshotCloudSync::GoOnFrom(const Data& server) {
  const SavedTogether all;
  const Text& ours = activeSnapshot->localGuid;
  const bool isRefusedAgain = IsUpdate(lastFinishedRequest) && std::exchange(refusedGuid, ours) == ours;
  ChangeCounts changes = Changes();
  changes.Merge(ChangeCounts::Of(server));
  SetChanges(changes);
  UpdateLastKnownServerValues(server, activeSnapshot->localGuid);
  AddMissing(server);
  if (!isRefusedAgain) return SynchronizeNow();
  lastFinishedRequest->status = ServerRequest::RequestStatus::Error;
}

// The state that is kept gets the purchases and the built things that only the other one has.
void QvSnapshotCloudSync::AddMissing(const Data& other) {
  const bool isPaid = Purchases::CreditMissing(QvPlayerSettings::CreateFromData(&other)->GetPurchases());
  const bool isBuilt = RoomsBackend::instance()->AddMissing(other);
  if (isPaid || isBuilt) ++timesReplaced_;
}
