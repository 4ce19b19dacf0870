// Asks whether to leave a stage that was played. It shows what is still missing there, and what leaving
// costs: a life, what was packed and has not gone off yet, and the gifts of the win streak.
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
    MultiLevelGoals* goals = nullptr;   // they live while this is open
    Match3Game* game = nullptr;
    bool costsLife = false;
  };

  Ref<Label> goalsLabel;
  ComponentPool goalPrefabsPool;  // of GoalsPanelGoal
  Ref<Object> lifeCost;
  std::vector<Ref<Image>> boosterCosts;  // as many as can be packed
  Ref<RankedBoostersContainer> rankedContainer;
  Ref<Object> freeLives;  // a life for a video, if one is missing; it comes a moment later

  void Show(const ExitGameConfirmArguments& arguments);
  bool isSeen() const;  // it has come in, and no payment or video lies in front

  void ButtonCallback_OnExit();  // out of this dialog: stay
  void ButtonCallback_OnQuit();  // leave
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
