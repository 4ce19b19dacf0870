#include "game/server/sync/SignIn.h"

#include "engine/steps/Answer.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/PlayerRequests.h"
#include "game/server/sync/ConflictResolver.h"
#include "game/server/sync/Snapshot.h"
#include "game/server/sync/TakesProgress.h"

using Backend = QvServerRequestsBackend;

namespace {

QvPlayerSettings& Player() {
  return *QvPlayerSettings::instance();
}
QvSnapshotCloudSync& Sync() {
  return *QvSnapshotCloudSync::instance();
}

}  // namespace

Account SignIn::SignedIn() {
  return Player().canCloudSync() ? Account::Of(*Player().Model()) : Account();
}

void SignIn::Start(const Account& account) {
  StopRunning();
  finishedRequests_ = 0;
  isRunning_ = true;
  Run(Do(account));
}

float SignIn::progress() const {
  const float done = static_cast<float>(finishedRequests_) + (request_ ? request_->progress : 0);
  return isRunning_ ? done / (done + 1) : 1;
}

Steps SignIn::Do(Account account) {
  const Account before = SignedIn();
  isNewAccount_ = false;
  if (!QvSnapshotCloudSync::instance()) {
    co_await TellServer(account);
    isRunning_ = false;
    co_return;
  }
  if (!before.isThere()) {
    co_await SignInFirst(account);
  } else if (before == account) {
    co_await Synchronize();
    outcome_ = Sync().hasFailed() ? Outcome::WillTryAgain : Outcome::Success;
  } else {
    outcome_ = Outcome::OtherStays;
    co_await ChangeTo(account);
  }
  isNewAccount_ |= QvMatch3::Match3StagesDB::instance()->passedStages() == 0;
  isRunning_ = false;
}

Steps SignIn::TellServer(Account account) {
  {
    const SavedTogether all;
    QvFileIOCloudSync::instance()->ForgetServer();
    account.SignInto(*Player().Model());
    Player().Save();
    Backend::instance()->ResetCache();
  }
  auto id = std::make_shared<Backend::IdRequest>();
  co_await Ask(id);
  Player().SetCanCloudSync(true);
  outcome_ = id->worked() ? Outcome::Success : Outcome::WillTryAgain;
}

Steps SignIn::SignInFirst(Account account) {
  co_await TellServer(account);
  const int timesReplaced = Sync().timesReplaced();
  co_await Synchronize();
  isNewAccount_ = Sync().isFirst() && Sync().timesReplaced() == timesReplaced;
  if (!Sync().isConfirmed()) outcome_ = Outcome::WillTryAgain;
}

// The account changes once the server has answered, and only while the screen in front allows it. Everything
// that the player does until then is first sent to the old account.
Steps SignIn::ChangeTo(Account account) {
  QvSnapshotCloudSync& sync = Sync();
  auto isBusy = [&] {
    return sync.haveLocalChanges() || sync.isSynchronizationInProgress() || sync.isInConflict();
  };
  for (;;) {
    while (!TakesProgress::Ready()) co_await NextFrame{};
    while (isBusy()) {
      co_await Synchronize();
      if (sync.hasFailed()) co_return;
    }

    const auto player = ProtoIO::Clone(Player().Model().get());
    account.SignInto(*player);
    auto id = std::make_shared<Backend::IdRequest>(*player);
    co_await Ask(id);
    if (!id->worked()) co_return;
    const std::string pid = *id->response()->pid;

    auto get = std::make_shared<Backend::GetCloudSyncDataRequest>();
    co_await AskAs(pid, get);
    if (!get->worked()) co_return;
    TakesProgress* screen = TakesProgress::Ready();
    if (isBusy() || !screen) continue;

    const Snapshot::Data& progress = *get->response();
    const bool isNew = progress.snapshotGUID.value_or("").empty();
    if (isNew) co_return co_await SignInFirst(account);  // sends it this device's progress
    if (!Snapshot::IsSound(progress, ConflictResolverBase::instance()->FilesToSync()) ||
        !Snapshot::HasPlayer(progress))
      co_return;
    {
      const SavedTogether all;
      sync.TakeFromAnother(progress, account);
      Backend::instance()->ResetCache();
      Backend::instance()->SetCachedPlayerId(pid);
    }
    outcome_ = Outcome::Success;
    co_return screen->OnProgressTaken();
  }
}

// Requests.

Steps SignIn::Ask(std::shared_ptr<ServerRequest> request) {
  request_ = request;
  Answer<std::shared_ptr<ServerRequest>> answer;
  Backend::instance()->ExecuteRequest(request, answer);
  co_await answer;
  request_ = nullptr;
  ++finishedRequests_;
}

Steps SignIn::AskAs(std::string pid, std::shared_ptr<QvSnapshotCloudSync::Request> request) {
  auto nonce = std::make_shared<Backend::NonceRequest>();
  co_await Ask(nonce);
  if (!nonce->worked()) co_return;
  request->SetPid(pid);
  request->nonce = *nonce->GetResponse<std::string>();
  co_await Ask(request);
}

// Ends when both sides have the same state, or a request has failed.
Steps SignIn::Synchronize() {
  QvSnapshotCloudSync& sync = Sync();
  sync.SynchronizeNow();
  while (sync.isSynchronizationInProgress() || sync.isInConflict()) co_await NextFrame{};
  ++finishedRequests_;
}
