// For developers who try the competitions of a server by hand.
#pragma once

#include "game/server/QvServerRequestsBackend.h"

// Sends a score for each of many made-up players, one after the other.
class QvLeaderboardsPopulation : public Component {
 public:
  int level = 0;
  int startPid = 0, endPid = 0;  // both included
  std::string nameBase;
  int startScore = 0;
  std::string updateCountry = "czech";

  int currentPid = -1;  // none
  Callback<> onPopulationComplete;

  void UpdateLeaderboards(Callback<> onComplete);
  void ButtonCallback_OnUpdateLeaderboards();  // once at a time

  HANDLERS(ButtonCallback_OnUpdateLeaderboards)
  FIELDS(level, startPid, endPid, nameBase, startScore, updateCountry)

 private:
  Steps SendAll();
};

// Asks where many players stand.
class PlayerPositionRequestTest : public Component {
 public:
  int startPid = 0, endPid = 0;
  Callback<> onPopulationComplete;

  void GetPlayerPositionList(Callback<> onComplete);
  void ButtonCallback_OnGetPlayerPositionList() { GetPlayerPositionList(nullptr); }

  HANDLERS(ButtonCallback_OnGetPlayerPositionList)
  FIELDS(startPid, endPid)
};
