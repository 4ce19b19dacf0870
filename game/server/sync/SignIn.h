// Signs the player in: from then on his progress is the account's. It goes on behind whatever he does
// meanwhile; the sync screen shows it as long as it is in front.
//
// Who signs in first brings what he has played: the two states are weighed like those of two devices. Where
// somebody else is signed in, his account first gets all that he has done, and then the new one's progress
// takes its place as it is. Should any of that fail, he stays signed in.
//
// Where the documents go one by one (QvCloudSyncFileIOSync.h) there is nothing to weigh: what is here stays,
// and goes to the account.
#pragma once

#include "game/core/Singletons.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/sync/Account.h"
#include "game/server/sync/QvSnapshotCloudSync.h"

class SignIn : public BehaviourSingleton<SignIn> {
 public:
  enum class Outcome {
    Success,
    WillTryAgain,  // he is signed in, and the server does not know yet
    OtherStays     // whoever was signed in before still is
  };

  static Account SignedIn();  // who is; not there for nobody

  void Start(const Account& account);  // in the place of one that is still under way

  bool isRunning() const { return isRunning_; }
  float progress() const;  // 0 to 1; nobody knows how many requests it takes
  Outcome outcome() const { return outcome_; }
  bool isNewAccount() const { return isNewAccount_; }  // after a success: nothing was won with it before

 private:
  bool isRunning_ = false;
  Outcome outcome_ = Outcome::Success;
  bool isNewAccount_ = false;
  std::shared_ptr<ServerRequest> request_;  // the one that runs
  int finishedRequests_ = 0;

  Steps Do(Account account);
  Steps TellServer(Account account);
  Steps SignInFirst(Account account);
  Steps ChangeTo(Account account);

  Steps Ask(std::shared_ptr<ServerRequest> request);
  Steps AskAs(std::string pid, std::shared_ptr<QvSnapshotCloudSync::Request> request);
  Steps Synchronize();
};
