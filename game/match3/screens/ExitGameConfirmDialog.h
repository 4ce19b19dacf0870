// Asks whether to leave a stage that was played. It shows which goals are still open, and what leaving costs:
// a life, the chosen boosters that are still on the board, and the gifts of the win streak.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/ComponentPool.h"
#include "game/match3/play/MultiLevelGoals.h"
#include "game/match3/screens/RankedBoostersContainer.h"
#include "game/shell/UILayer.h"

namespace QvMatch3 {

class ExitGameConfirmDialog : public Component, public IBackKeyListener {
 public:
  struct ExitGameConfirmArguments {
    Callback<bool> onCompleteCallback;  // true: leave
    MultiLevelGoals* goals = nullptr;   // goals and game must live while this is open
    Match3Game* game = nullptr;
    bool costsLife = false;
  };

  Ref<Label> goalsLabel;
  ComponentPool goalPrefabsPool;  // of GoalsPanelGoal
  Ref<Object> lifeCost;
  std::vector<Ref<Image>> boosterCosts;  // one for each booster that can be taken along
  Ref<RankedBoostersContainer> rankedContainer;
  Ref<Object> freeLives;  // offers a life for a video, if one is missing; appears after a second

  void Show(const ExitGameConfirmArguments& arguments);
  bool isSeen() const;  // its entrance is over, and no payment or video is in front

  void ButtonCallback_OnExit();  // leaves only this dialog; the stage goes on
  void ButtonCallback_OnQuit();  // leaves the stage
  void ButtonCallback_OnWatchVideo();
  void OnBackKey() override { ButtonCallback_OnExit(); }

  void OnEnabled() override { Init(); }

  HANDLERS(ButtonCallback_OnExit, ButtonCallback_OnQuit, ButtonCallback_OnWatchVideo)
  FIELDS(goalsLabel, goalPrefabsPool, lifeCost, boosterCosts, rankedContainer, freeLives)

 private:
  ExitGameConfirmArguments arguments_;

  void Init();
  void ShowBoosterCosts();
  bool isLifeMissing() const;
  Steps OfferLife();
  void Finish(bool leaves);
};

}  // namespace QvMatch3
