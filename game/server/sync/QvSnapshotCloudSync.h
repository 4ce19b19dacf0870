// Keeps the player's progress on the game's server, as one snapshot of all documents, so that it is available
// on the player's other devices:
//
//   1. Each save of a synchronised document gives this device's state a new GUID, which marks it as changed.
//   2. Changes are sent after a delay, and immediately when the player leaves. Without changes, the server is
//      asked for its state: at the first home, when the player comes back to the game or touches it after a
//      quiet minute, and at a home after half an hour. It is asked again until it answers.
//   3. The server stores a snapshot if its number is the next one. Otherwise it answers with its own state,
//      and this device decides which of the two is kept: the newer one (ChangeCounts.h), or the one that the
//      resolver chooses (ConflictResolver.h) if both devices have changed something independently.
//   4. The state that is kept also gets what only the other one has: purchases with money (Purchases.h), and
//      things in rooms and cars (RoomsBackend.h).
//
// Apart from that, two states are never mixed. Usually the server's answer waits until a screen can be seen
// that allows it (TakesProgress.h), so that nothing is replaced during a stage. Then a newer state is taken
// immediately, and a conflict is settled as soon as nothing is being bought or said. But when a player comes
// back to a game that was left open, a newer state is taken whatever is open. Otherwise the player would
// continue with the old one, and the two states would conflict. Small changes on this device don't keep a
// newer state away (MinorNews.h).
//
// Nothing is sent unless the player allows it. Resetting the progress withdraws the permission.
#pragma once

#include <deque>

#include "game/core/Singletons.h"
#include "game/persistence/ChangeCounts.h"
#include "game/persistence/QvFileIOCloudSync.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/sync/Account.h"
#include "game/server/sync/FileIOWithNews.h"

class QvSnapshotCloudSync : public QvFileIOCloudSync {
 public:
  static constexpr const char* MESSAGE_CONFLICT_RESOLVED = "MessageConflictResolved";

  using Data = ProtoModels::CloudSyncData;
  using Request = QvServerRequestsBackend::CloudSyncRequest;
  using OnComplete = ServerRequest::OnComplete;

  // An answer of the server with a state that differs from this device's.
  class CloudSyncConflict {
   public:
    std::shared_ptr<Request> conflictRequest;
    bool isResolved = false;
    bool isLeftOpen = false;  // the resolver didn't decide

    const Data* serverData() const { return conflictRequest->response().get(); }

    void ResolveConflictUsingServerVersion() { Resolve(&QvSnapshotCloudSync::ResolveConflictTakeTheirs); }
    void ResolveConflictUsingLocalVersion() { Resolve(&QvSnapshotCloudSync::ResolveConflictTakeMine); }
    void CancelConflict() { isResolved = true; }

   private:
    void Resolve(void (QvSnapshotCloudSync::*how)(const Data& server));
  };

  Listeners<CloudSyncConflict&> onConflict;  // called if the resolver doesn't decide

  static QvSnapshotCloudSync* instance();  // null if "Config" selects another scheme

  void Init() override;
  bool hasServer() const override { return true; }
  QvFileIO* GetDefaultFileIO() override;
  QvFileIO* GetCloudFileIO() override { return &syncFileIO; }

  bool haveLocalChanges() const { return activeSnapshot->serverAcceptedGuid != activeSnapshot->localGuid; }
  bool isInConflict() const { return conflict && !conflict->isResolved; }
  bool isSynchronizationInProgress() const { return inProgressRequest != nullptr; }

  // Whether the server has ever confirmed a state, and whether the last one was the account's first.
  bool isConfirmed() const { return activeSnapshot->serverSnapAcceptedVersion >= 0; }
  bool isFirst() const { return activeSnapshot->serverSnapAcceptedVersion == 0; }

  bool hasNews() const;    // changes that may be sent
  bool hasFailed() const;  // whether the last request failed

  void UpdateSnapshot();  // marks this device's state as changed

  // Starts a request now, or after the current one. If you pass your own callback, it must hand the request
  // on to HandleSyncRequestResult.
  void SynchronizeNow(OnComplete onComplete);
  void SynchronizeNow() { SynchronizeNow({this, &QvSnapshotCloudSync::HandleSyncRequestResult}); }
  void SynchronizeSurely();  // also starts a request now, and repeats it until the server answers
  void SynchronizeIfPossible();
  void HandleSyncRequestResult(std::shared_ptr<ServerRequest> request);

  // Decides about an answer that is waiting. Call this only while the screen in front allows it.
  void SettleConflict();
  int timesReplaced() const { return timesReplaced_; }  // how often the server changed the documents

  // Whether the player should wait for the server before going on, because the game was in the background or
  // the last synchronisation was long ago.
  static bool syncNeeded();
  static void StopSyncNeeded();

  void ForgetServer() override;
  // Replaces this player's progress with another player's, without comparing the two.
  void TakeFromAnother(const Data& server, const Account& account);

  void OnFrame() override;
  void OnAppPaused(bool paused) override;
  void OnAppFocused(bool focused) override;

 private:
  class QvSnapshotFileIO : public FileIOWithNews {
   public:
    explicit QvSnapshotFileIO(QvSnapshotCloudSync& snapshotSync) : snapshotSync(snapshotSync) {}

   protected:
    void OnWritten(const std::string&) override { snapshotSync.OnSaved(); }

   private:
    QvSnapshotCloudSync& snapshotSync;
  };

  std::shared_ptr<ProtoModels::SnapshotSyncInfo> activeSnapshot;  // the document "snapshotSync.bytes"
  QvSnapshotFileIO syncFileIO{*this};

  std::shared_ptr<Request> inProgressRequest;
  std::shared_ptr<ServerRequest> lastFinishedRequest;
  std::deque<OnComplete> pendingSyncRequests;
  std::shared_ptr<CloudSyncConflict> conflict;
  int timesReplaced_ = 0;
  ProtoModels::Text refusedGuid;  // of the last state that the server refused

  int64_t lastSyncTime = 0;  // local ticks
  int applicationPausedTimes = 0, applicationPausedTimesWhenLastSync = 0;
  bool isBehind = false;  // another window is in front
  double lastTouch = 0;   // when the player last touched the game or came back to it, in real time
  Runner asking{*this};

  void Save();
  void OnSaved();  // a synchronised document
  void CountChange(bool isMinor);
  ChangeCounts Changes() const { return ChangeCounts(activeSnapshot->serverSentGuid); }
  void SetChanges(const ChangeCounts& changes) { activeSnapshot->serverSentGuid = changes.ToText(); }
  void UpdateLastKnownServerValues(const Data& server, const ProtoModels::Text& localGuid);

  Steps DoPeriodicallyTryToSync();
  Steps SynchronizeAnew(float delay);
  void NoticeTouch();
  Steps SynchronizeUntilAnswered(OnComplete onComplete);
  bool IsStillSending();

  void DoSynchronize(OnComplete onComplete);
  void HandlePendingRequests();
  std::shared_ptr<Request> CreateRequest(const std::vector<std::string>& files);
  void SyncReceieved();
  void HandleResultAfterReturn(std::shared_ptr<ServerRequest> request);
  void TakeIfNewer();

  enum class Newer { Ours, Theirs, Neither };
  Newer Compare(const Data& server) const;
  void SettleAndShow();
  void Replace(const Data& server, const Account& account);
  void ResolveConflictTakeTheirs(const Data& server);
  void ResolveConflictTakeMine(const Data& server);
  void GoOnFrom(const Data& server);
  void AddMissing(const Data& other);
};
