// The document of a player who has played for years: 20 KB.
#pragma once

#include "game/models/PlayerModel.h"

namespace ProtoModels {

inline PlayerModel OldPlayer() {
  PlayerModel player{.coins = 12'345,
                     .creationTime = 637'000'000'000'000'000,
                     .name = "Ana",
                     .lastTimeTookEnergy = 638'000'000'000'000'000,
                     .energy = 4.5,
                     .version = 7,
                     .diamonds = 31,
                     .timesCollectedFreeCoins = 400,
                     .acceptedTermsOfService = true,
                     .analyticsGuid = "3f1c2b9e-5a7d-4e0f-8b6a-9c2d1e4f7a30"};
  for (int i = 0; i < 50; ++i) {
    player.purchases.Add({.purchasedSomething = true,
                          .productId = "com.domivo.coins" + std::to_string(i % 6),
                          .timeUtc = 637'500'000'000'000'000 + i,
                          .receipt = std::string(120, static_cast<char>('a' + i % 26))});
  }
  for (int i = 0; i < 10; ++i) {
    player.experiments.GetOrCreate().experiments.Add(
        {.guid = "experiment" + std::to_string(i), .userBucket = i});
  }
  for (int i = 0; i < 200; ++i) {
    player.multiplayerStats.GetOrCreate().games.Add({.roomName = "Belgrade",
                                                     .timeWhenPlayedTicks = 637'600'000'000'000'000 + i,
                                                     .shotTimeAverage = 8.5,
                                                     .breakMax = i,
                                                     .opponentName = "Player " + std::to_string(i),
                                                     .myScore = 100 + i,
                                                     .isGameWon = i % 2 == 0,
                                                     .opponentLevel = 12.25});
  }
  for (int i = 0; i < 100; ++i) {
    player.collectableItems.GetOrCreate().items.Add(
        {.name = "Cue " + std::to_string(i), .level = 3, .hasBeenUsed = true});
  }
  return player;
}

}  // namespace ProtoModels
