// Gifts that the game gives away: sets of coins, stars, boosters, powerups and hours of unlimited lives.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/match3/kinds/PowerupType.h"
#include "game/match3/stages/BoosterConfig.h"

enum class GiftType : int32_t { Coins, Powerup, Booster, Energy, Stars };

struct Gift {
  using BoosterType = QvMatch3::BoosterType;
  using PowerupType = QvMatch3::PowerupType;

  GiftType giftType = GiftType::Coins;
  PowerupType powerupType = PowerupType::Hammer;  // only for a powerup
  BoosterType boosterType = BoosterType::BombBooster;
  int amount = 0;
  float hours = 0;  // of unlimited lives

  FIELDS(giftType, powerupType, boosterType, amount, hours)

  static Gift CreateCoins(int amount) { return {.giftType = GiftType::Coins, .amount = amount}; }
  static Gift CreatePowerup(PowerupType type, int amount) {
    return {.giftType = GiftType::Powerup, .powerupType = type, .amount = amount};
  }
  static Gift CreateBooster(BoosterType type, int amount) {
    return {.giftType = GiftType::Booster, .boosterType = type, .amount = amount};
  }
  static Gift CreateStars(int amount) { return {.giftType = GiftType::Stars, .amount = amount}; }
  static Gift CreateEnergy(int hours) {
    return {.giftType = GiftType::Energy, .hours = static_cast<float>(hours)};
  }

  int64_t duration() const;  // ticks
  void ConsumeGift() const;  // gives it to the player
};

struct GiftsDefinition {
  std::vector<Gift> gifts;

  FIELDS(gifts)

  void Add(const Gift& gift) { gifts.push_back(gift); }
  void ConsumeGift() const;  // gives all of them to the player, in one save
};
