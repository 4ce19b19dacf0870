// The player's account at a backend service. The game never signs in to it.
#pragma once

#include "engine/base/Callback.h"
#include "game/spare/Singleton.h"

namespace Orvane::Utils {

class PlayFabManager : public Singleton<PlayFabManager> {
 public:
  enum class LoginType : int32_t { Facebook, CustomID };
  enum class CustomIDType : int32_t { DeviceUnion, EveryInstall };

  bool isLoggedIn = false;
  std::vector<Callback<>> eventsWhenLogInSuccess, eventsWhenLogInFail;
  std::string playFabID, accessToken;
  int32_t MaxTry = 1;
  bool isNewPlayer = true;
  int64_t lastLoginTime = 0, serverTime = 0;  // ticks
  bool isConnectedFacebook = false;
  std::string customeIDPlus;
  std::string AllPlayersSegmentId;  // a setting of the account
  CustomIDType customIDType = CustomIDType::DeviceUnion;
  int32_t loginTimes = 0;

  void AddEventWhenLoginSuccess(Callback<> callback) {
    eventsWhenLogInSuccess.push_back(std::move(callback));
  }
  void AddEventWhenLoginFail(Callback<> callback) { eventsWhenLogInFail.push_back(std::move(callback)); }

  FIELDS(AllPlayersSegmentId)
};

}  // namespace Orvane::Utils
