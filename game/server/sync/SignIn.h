// Signs the player in, so that the progress belongs to the account. This continues in the background,
// whatever the player does meanwhile. The sync screen shows how far it is while it is in front.
//
// At a first sign-in, the progress on this device and the account's are compared like those of two devices,
// except that the account's wins if both have passed as many stages.
//
// If another account is signed in, all its progress is first sent to the server, and is then replaced by the
// new account's. A new account without progress gets a copy of this device's. If the server can't be asked
// for the new account's progress, the old account stays signed in.
//
// If documents are synchronised one by one (QvCloudSyncFileIOSync.h), nothing is compared: this device's
// progress stays, and is sent to the account.
#pragma once

#include "game/core/Singletons.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/sync/Account.h"
#include "game/server/sync/QvSnapshotCloudSync.h"

class SignIn : public BehaviourSingleton<SignIn> {
 public:
  enum class Outcome {
    Success,
    WillTryAgain,  // signed in, but the server doesn't know yet
    OtherStays     // the previous account is still signed in
  };

  static Account SignedIn();  // isThere() is false if nobody is signed in

  void Start(const Account& account);  // replaces a sign-in that is still running

  bool isRunning() const { return isRunning_; }
  float progress() const;  // 0 to 1; an estimate
  Outcome outcome() const { return outcome_; }
  bool isNewAccount() const { return isNewAccount_; }  // after a success: the account had no progress before

 private:
  bool isRunning_ = false;
  Outcome outcome_ = Outcome::Success;
  bool isNewAccount_ = false;
  std::shared_ptr<ServerRequest> request_;  // the current one
  int finishedRequests_ = 0;

  Steps Do(Account account);
  Steps TellServer(Account account);
  Steps SignInFirst(Account account);
  Steps ChangeTo(Account account);

  Steps Ask(std::shared_ptr<ServerRequest> request);
  Steps AskAs(std::string pid, std::shared_ptr<QvSnapshotCloudSync::Request> request);
  Steps Synchronize();
};
