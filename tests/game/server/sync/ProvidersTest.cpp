// Signing in, from the button to the sync screen, with each service that can tell who the player is.
#include "game/server/sync/LoginToFBButton.h"
#include "tests/game/server/sync/Devices.h"

namespace {

class Providers : public Devices {
 protected:
  struct Facebook : IFacebookProvider {
    FBLoginResponse says;
    bool isReady = true;
    int* logins;

    void Login(const FBLoginParams& how) override {
      ++*logins;
      EXPECT_EQ(how.scope, "public_profile");
      how.onComplete(says);
    }
    bool IsInitialized() const override { return isReady; }
    bool DoesAnswer() const override { return true; }
  };
  struct Apple : IAppleSignInProvider {
    SignInResponse says;

    bool isAvailable() const override { return true; }
    void SignIn(Callback<SignInResponse> onComplete) override { onComplete(says); }
  };

  int logins = 0;
  LoginToFBButton* button = nullptr;

  void SetUp() override {
    Devices::SetUp();
    Open(phone);
    button = World::Create("SignIn")->Add<LoginToFBButton>();
  }
  void LetFacebookSay(const FBLoginResponse& says, bool isReady = true) {
    auto facebook = std::make_unique<Facebook>();
    facebook->says = says;
    facebook->isReady = isReady;
    facebook->logins = &logins;
    QvFacebook::instance()->Use(std::move(facebook));
  }
  Account SignedInAfterAPress() {
    button->ButtonCallback_OnButtonPress();
    Wait(5);
    return SignIn::SignedIn();
  }
};

TEST_F(Providers, OnlyAnIdSignsIn) {
  LetFacebookSay({.user_id = "mia"}, false);
  EXPECT_FALSE(SignedInAfterAPress().isThere());
  EXPECT_TRUE(Log::Has("FACEBOOK NOT INITIALIZED"));
  LetFacebookSay({.error = "closed", .user_id = " "});
  EXPECT_FALSE(SignedInAfterAPress().isThere());
  EXPECT_TRUE(Log::Has("FACEBOK ERROR: closed"));
  LetFacebookSay({.error = "late", .user_id = "mia-123456"});
  EXPECT_EQ(SignedInAfterAPress(), (Account{LoginProvider::FacebookLogin, "mia-123456"}))
      << "in spite of the error";
  EXPECT_FALSE(Log::Has("mia-123456")) << "the full id gives access to the account";
}

TEST_F(Providers, WhereThereAreTwoThePlayerChooses) {
  LetFacebookSay({.user_id = "mia"});
  auto apple = std::make_unique<Apple>();
  apple->says.user_id = "mia's apple";
  QvAppleSignIn::instance()->Use(std::move(apple));
  auto* nav = QvMatch3::NavigationManager::instance();
  auto* dialog = World::Create("LoginProviderDialog")->Add<LoginProviderDialog>();
  nav->objectsList.push_back({&dialog->object()});

  button->ButtonCallback_OnButtonPress();
  EXPECT_TRUE(IsTopScreen(dialog));
  dialog->ButtonCallback_OnCancel();
  Wait(5);
  EXPECT_FALSE(IsTopScreen(dialog));
  EXPECT_FALSE(SignIn::SignedIn().isThere());

  button->ButtonCallback_OnButtonPress();
  dialog->ButtonCallback_OnAppleLogin();
  Wait(5);
  EXPECT_EQ(SignIn::SignedIn(), (Account{LoginProvider::AppleLogin, "mia's apple"}));
  EXPECT_EQ(logins, 0);
  EXPECT_EQ(Player().Model()->facebookPlayerId, "");
}

TEST_F(Providers, AButtonThatWouldDoNothingIsNotThere) {
  EXPECT_TRUE(LoginToFBButton::IsOffered()) << "a desktop with a server has a trial";
  QvFacebook::instance()->Use(std::make_unique<FacebookAndroidPlugin>());
  EXPECT_FALSE(LoginToFBButton::IsOffered());
  LetFacebookSay({});
  EXPECT_TRUE(LoginToFBButton::IsOffered());
  QvServerConstants::instance()->urlBase = "";
  EXPECT_FALSE(LoginToFBButton::IsOffered());
}

}  // namespace
