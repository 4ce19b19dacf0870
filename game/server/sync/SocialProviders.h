// Login providers, which identify the player. Each login is answered once, on the main thread.
#pragma once

#include <memory>

#include "engine/base/Callback.h"
#include "game/core/Singletons.h"

struct FBLoginResponse {
  std::string error, user_id;
};

struct FBLoginParams {
  Callback<FBLoginResponse> onComplete;
  bool isPublishPermissionLogin = false;
  std::string scope;
};

class IFacebookProvider {
 public:
  virtual ~IFacebookProvider() = default;

  virtual void Login(const FBLoginParams&) {}
  virtual bool IsInitialized() const { return false; }
  virtual bool DoesAnswer() const { return false; }  // if false, no sign-in button is shown
};

// A placeholder until the phone's build has a real provider.
class FacebookAndroidPlugin : public IFacebookProvider {
 public:
  bool IsInitialized() const override { return true; }
};

class IAppleSignInProvider {
 public:
  struct SignInResponse {
    bool cancelled = false;
    std::string error, user_id;
  };

  virtual ~IAppleSignInProvider() = default;

  virtual bool isAvailable() const { return false; }
  virtual void SignIn(Callback<SignInResponse>) {}
};

class QvFacebook : public SingletonInit<QvFacebook> {
 public:
  void Init() override;  // on a desktop with a server, uses the trial (TrialSignIn.h)

  void Use(std::unique_ptr<IFacebookProvider> provider) { facebook = std::move(provider); }

  void Login(const FBLoginParams& how) { facebook->Login(how); }
  bool IsInitialized() const { return facebook->IsInitialized(); }
  bool DoesAnswer() const { return facebook->DoesAnswer(); }

 private:
  std::unique_ptr<IFacebookProvider> facebook;
};

class QvAppleSignIn : public SingletonInit<QvAppleSignIn> {
 public:
  void Init() override { Use(std::make_unique<IAppleSignInProvider>()); }

  void Use(std::unique_ptr<IAppleSignInProvider> provider) { signInProvider = std::move(provider); }

  bool isAvailable() const { return signInProvider->isAvailable(); }
  void SignIn(Callback<IAppleSignInProvider::SignInResponse> onComplete) {
    signInProvider->SignIn(std::move(onComplete));
  }

 private:
  std::unique_ptr<IAppleSignInProvider> signInProvider;
};
