// Signing in, and whose progress is on the device afterwards.
#include "tests/game/server/sync/Devices.h"

namespace {

using Outcome = SignIn::Outcome;

class SigningIn : public Devices {
 protected:
  // Tom signs in as mia, who has no progress. His home is busy, so the account can't change yet.
  void SignInAsMiaAtABusyHome() {
    Open(phone);
    SignInAs("tom");
    home->isBusy = true;
    Registered<SyncGameScreen>()->LoginToFacebook("mia");
    Registered<SyncGameScreen>()->ButtonCallback_OnClose();
    Wait(3);
  }
};

TEST_F(SigningIn, AnotherAccountBringsItsOwnProgress) {
  Open(phone);
  for (int i = 0; i < 3; ++i) Win(Concat("mia's ", i));
  SignInAs("mia");
  Close();

  Open(tablet);
  Win("tom's");
  SignInAs("tom");
  Win("tom's second");
  SignInAs("mia");
  EXPECT_EQ(SignIn::instance()->outcome(), Outcome::Success);
  EXPECT_EQ(Done(), (Things{"mia's 0", "mia's 1", "mia's 2"})) << "the device now has mia's progress alone";
  EXPECT_EQ(SignIn::SignedIn().userId, "mia");
  Win("mia's 3");
  Close();

  Open(tablet);
  EXPECT_EQ(Done().size(), 4u);
  SignInAs("tom");
  EXPECT_EQ(Done(), (Things{"tom's", "tom's second"}));
}

TEST_F(SigningIn, AnAccountWithoutProgressGetsWhatIsHere) {
  Open(phone);
  Win("tom's");
  for (const char* name : {"tom", "mia"}) {
    SignInAs(name);
    EXPECT_EQ(SignIn::instance()->outcome(), Outcome::Success);
    EXPECT_TRUE(SignIn::instance()->isNewAccount()) << name;
  }
  EXPECT_EQ(Done(), Things{"tom's"});
  Win("mia's");
  Close();
  Open(tablet);
  SignInAs("mia");
  EXPECT_EQ(Done(), (Things{"tom's", "mia's"}));
  EXPECT_FALSE(SignIn::instance()->isNewAccount());
  SignInAs("tom");
  EXPECT_EQ(Done(), Things{"tom's"});
  EXPECT_FALSE(SignIn::instance()->isNewAccount());
}

TEST_F(SigningIn, AnAccountWithoutProgressAlsoGetsWhatIsDoneMeanwhile) {
  SignInAsMiaAtABusyHome();
  for (const char* win : {"first", "second"}) {
    Win(win);
    Wait(3);
  }
  home->isBusy = false;
  ASSERT_TRUE(FramesUntil([] { return !SignIn::instance()->isRunning(); }));
  EXPECT_EQ(SignIn::SignedIn().userId, "mia");
  EXPECT_EQ(Done(), (Things{"first", "second"}));
  Close();
  Open(tablet);
  SignInAs("mia");
  EXPECT_EQ(Done(), (Things{"first", "second"}));
}

TEST_F(SigningIn, ThePlayerMayQuitBeforeTheAccountChanges) {
  SignInAsMiaAtABusyHome();
  Win("first");
  Wait(3);
  Close();
  Open(phone);
  EXPECT_EQ(SignIn::SignedIn().userId, "tom");
  SignInAs("mia");
  EXPECT_EQ(Done(), Things{"first"}) << "the new account has no older copy";
}

// The game is killed after each request in turn, while it waits for the answer.
TEST_F(SigningIn, ThePlayerMayQuitWhileANewAccountGetsItsProgress) {
  for (size_t last = 0;; ++last) {
    ASSERT_LT(last, 20u);
    const Device another;
    const std::string before = Concat("before ", last), after = Concat("after ", last);
    Open(another);
    SignInAs(before);
    size_t asked = 0;
    server->fate = [&](const std::string&) {
      return asked++ < last ? TestServer::Arrives : TestServer::AnswerLost;
    };
    Registered<SyncGameScreen>()->LoginToFacebook(after);
    Wait(3);
    const bool isFinished = !SignIn::instance()->isRunning();
    Kill();
    server->fate = [](const std::string&) { return TestServer::Arrives; };
    Open(another);
    Win("more");
    SignInAs(after);
    EXPECT_EQ(Done(), Things{"more"}) << last;
    Close();
    if (isFinished) break;
  }
}

TEST_F(SigningIn, ANameIsTheSameInAnyCase) {
  Open(phone);
  Win("hers");
  SignInAs("Émilie B");
  Close();
  for (const char* typed : {"émilie b", "ÉMILIE B"}) {
    const Device another;
    Open(another);
    SignInAs(typed);
    EXPECT_EQ(Done(), Things{"hers"}) << typed;
    Close();
  }
  EXPECT_EQ(server->accounts.size(), 1u);
}

// Each request on the way fails in turn.
TEST_F(SigningIn, WhoeverWasSignedInStaysWhenItFails) {
  Open(phone);
  Win("mia's");
  SignInAs("mia");
  Close();
  Open(tablet);
  Win("tom's");
  SignInAs("tom");
  for (size_t failing = 0;; ++failing) {
    Win(Concat("more ", failing));
    const Things before = Done();
    size_t asked = 0;
    server->fate = [&](const std::string&) {
      return asked++ == failing ? TestServer::Refused : TestServer::Arrives;
    };
    SignInAs("mia");
    if (asked <= failing) break;  // each request has failed once
    EXPECT_EQ(SignIn::instance()->outcome(), Outcome::OtherStays) << failing;
    EXPECT_EQ(SignIn::SignedIn().userId, "tom") << failing;
    EXPECT_EQ(Done(), before) << failing;
    ASSERT_LT(failing, 10u);
  }
  EXPECT_EQ(SignIn::SignedIn().userId, "mia");
}

TEST_F(SigningIn, WhatFailsAtFirstIsTriedAgain) {
  Open(phone);
  Win("first");
  server->hasNetwork = false;
  SignInAs("mia");
  EXPECT_EQ(SignIn::instance()->outcome(), Outcome::WillTryAgain);
  server->hasNetwork = true;
  Wait(130);
  EXPECT_EQ(DoneOnServer(), Things{"first"});
}

TEST_F(SigningIn, ANewPlayersCoinsDoNotOutweighWhatWasBought) {
  Open(phone);
  Buy("a rug");
  SignInAs("mia");
  Close();
  Open(tablet);
  SignInAs("mia");
  EXPECT_EQ(Done(), Things{"a rug"});
}

}  // namespace
