// The account that the player is signed in with. It is stored in one of two fields of the player's document.
#pragma once

#include <string>

#include "game/models/PlayerModel.h"

enum class LoginProvider { FacebookLogin, AppleLogin };

struct Account {
  LoginProvider provider = LoginProvider::FacebookLogin;
  std::string userId;  // secret: gives access to the account's progress

  static Account Of(const ProtoModels::PlayerModel& player) {
    auto text = [](const ProtoModels::Text& id) { return id.value_or(""); };
    if (!text(player.facebookPlayerId).empty())
      return {LoginProvider::FacebookLogin, *player.facebookPlayerId};
    return {LoginProvider::AppleLogin, text(player.applePlayerId)};
  }

  bool isThere() const { return !userId.empty(); }
  bool operator==(const Account&) const = default;

  void SignInto(ProtoModels::PlayerModel& player) const {
    player.facebookPlayerId = provider == LoginProvider::FacebookLogin ? userId : "";
    player.applePlayerId = provider == LoginProvider::AppleLogin ? userId : "";
  }
};
