// Keeps the player's progress on the game's server, as one snapshot of all his documents, so that it follows
// him to his other devices:
//
//   1. Each save of a synchronised document gives the state of this device a new GUID. That makes it news.
//   2. News are sent after a while, and at once when the player leaves. Without news the server is asked for
//      its own state: at the first home, and when the player comes back to one.
//   3. The server stores what follows the state that it has. Else it answers with that one, and here it is
//      decided which of the two holds: whichever has all of the other (StateHistory.h), else the resolver.
//
// Another device's state is taken whole or not at all, and never under a stage or an item that is being
// bought: the answer waits for a screen that takes it (TakesProgress.h), and is weighed then.
//
// While the player does not allow it, nothing is sent. Who starts over does not.
#pragma once

#include <deque>

#include "game/core/Singletons.h"
#include "game/persistence/QvFileIOCloudSync.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/sync/Account.h"
#include "game/server/sync/FileIOWithNews.h"
#include "game/server/sync/StateHistory.h"

class QvSnapshotCloudSync : public QvFileIOCloudSync {
 public:
  static constexpr const char* MESSAGE_CONFLICT_RESOLVED = "MessageConflictResolved";

  using Data = ProtoModels::CloudSyncData;
  using Request = QvServerRequestsBackend::CloudSyncRequest;
  using OnComplete = ServerRequest::OnComplete;

  // An answer of the server that is another state than this device's.
  class CloudSyncConflict {
   public:
    std::shared_ptr<Request> conflictRequest;
    bool isResolved = false;

    const Data* serverData() const { return conflictRequest->response().get(); }

    void ResolveConflictUsingServerVersion() { Resolve(&QvSnapshotCloudSync::ResolveConflictTakeTheirs); }
    void ResolveConflictUsingLocalVersion() { Resolve(&QvSnapshotCloudSync::ResolveConflictTakeMine); }
    void CancelConflict() { isResolved = true; }

   private:
    void Resolve(void (QvSnapshotCloudSync::*how)(const Data& server));
  };

  Listeners<CloudSyncConflict&> onConflict;  // the resolver has left it open

  static QvSnapshotCloudSync* instance();  // none when "Config" has another scheme

  void Init() override;
  bool hasServer() const override { return true; }
  QvFileIO* GetDefaultFileIO() override;
  QvFileIO* GetCloudFileIO() override { return &syncFileIO; }

  bool haveLocalChanges() const { return activeSnapshot->serverAcceptedGuid != activeSnapshot->localGuid; }
  bool isInConflict() const { return conflict && !conflict->isResolved; }
  bool isSynchronizationInProgress() const { return inProgressRequest != nullptr; }
  bool isConfirmed() const { return activeSnapshot->serverSnapAcceptedVersion >= 0; }  // ever, by the server
  bool isFirst() const { return activeSnapshot->serverSnapAcceptedVersion == 0; }      // of the account
  bool hasNews() const;                                                                // that may be sent
  bool hasFailed() const;                                                              // the last request

  void UpdateSnapshot();  // what this device has is another state now

  // Now, or behind the one that runs. Whoever gives a callback of his own hands the request on from there.
  void SynchronizeNow(OnComplete onComplete);
  void SynchronizeNow() { SynchronizeNow({this, &QvSnapshotCloudSync::HandleSyncRequestResult}); }
  void SynchronizeIfPossible();
  void HandleSyncRequestResult(std::shared_ptr<ServerRequest> request);

  // For the screen in front, if it takes progress: decides about an answer that waits.
  void SettleConflict();
  int timesReplaced() const { return timesReplaced_; }  // the documents, so far

  // Whether the player should wait for the server before he goes on: he was away, or it is long ago.
  static bool syncNeeded();
  static void StopSyncNeeded();

  void ForgetServer() override;
  // Another player's state takes the place of this one's: nothing is weighed.
  void TakeFromAnother(const Data& server, const Account& account);

  void OnFrame() override;
  void OnAppPaused(bool paused) override;
  void OnAppFocused(bool focused) override;

 private:
  class QvSnapshotFileIO : public FileIOWithNews {
   public:
    explicit QvSnapshotFileIO(QvSnapshotCloudSync& snapshotSync) : snapshotSync(snapshotSync) {}

   protected:
    void OnWritten(const std::string&) override { snapshotSync.UpdateSnapshot(); }

   private:
    QvSnapshotCloudSync& snapshotSync;
  };

  std::shared_ptr<ProtoModels::SnapshotSyncInfo> activeSnapshot;  // the document "snapshotSync.bytes"
  QvSnapshotFileIO syncFileIO{*this};

  std::shared_ptr<Request> inProgressRequest;
  std::shared_ptr<ServerRequest> lastFinishedRequest;
  std::deque<OnComplete> pendingSyncRequests;
  std::shared_ptr<CloudSyncConflict> conflict;
  bool isLeftOpen = false;  // the resolver has seen it
  int timesReplaced_ = 0;

  int64_t lastSyncTime = 0;  // local ticks
  int applicationPausedTimes = 0, applicationPausedTimesWhenLastSync = 0;
  bool isBehind = false;  // another window is in front

  void Save();
  StateHistory History() const { return StateHistory(activeSnapshot->serverSentGuid); }
  void UpdateLastKnownServerValues(const Data& server, const ProtoModels::Text& localGuid);

  Steps DoPeriodicallyTryToSync();
  Steps SynchronizeSoon();
  bool IsStillSending();

  void DoSynchronize(OnComplete onComplete);
  void HandlePendingRequests();
  std::shared_ptr<Request> CreateRequest(const std::vector<std::string>& files);
  void SyncReceieved();
  bool HasAllOfOurs(const CloudSyncConflict& conflict) const;

  void Replace(const Data& server, const Account& account);
  void ResolveConflictTakeTheirs(const Data& server);
  void ResolveConflictTakeMine(const Data& server);
};
