// Tools for developers, to test a server's competitions by hand.
#pragma once

#include "game/server/QvServerRequestsBackend.h"

// Sends scores for a range of made-up players, one after another.
class QvLeaderboardsPopulation : public Component {
 public:
  int level = 0;
  int startPid = 0, endPid = 0;  // both inclusive
  std::string nameBase;
  int startScore = 0;
  std::string updateCountry = "czech";

  int currentPid = -1;  // -1: none
  Callback<> onPopulationComplete;

  void UpdateLeaderboards(Callback<> onComplete);
  void ButtonCallback_OnUpdateLeaderboards();  // ignored while one is running

  HANDLERS(ButtonCallback_OnUpdateLeaderboards)
  FIELDS(level, startPid, endPid, nameBase, startScore, updateCountry)

 private:
  Steps SendAll();
};

// Requests the positions of a range of players.
class PlayerPositionRequestTest : public Component {
 public:
  int startPid = 0, endPid = 0;
  Callback<> onPopulationComplete;

  void GetPlayerPositionList(Callback<> onComplete);
  void ButtonCallback_OnGetPlayerPositionList() { GetPlayerPositionList(nullptr); }

  HANDLERS(ButtonCallback_OnGetPlayerPositionList)
  FIELDS(startPid, endPid)
};
