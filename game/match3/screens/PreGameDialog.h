// Shows the goals of the next stage, and the boosters that can be taken along. The choice is passed to
// onStart, which starts the stage.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/ComponentPool.h"
#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/economy/dialogs/LostLife.h"
#include "game/match3/screens/PreGameDialogBoosterPrefab.h"
#include "game/match3/screens/PreGameDialogGoalsPrefab.h"
#include "game/match3/screens/RankedBoostersContainer.h"
#include "game/match3/screens/StageParams.h"
#include "game/shell/UILayer.h"

namespace QvMatch3 {

class PreGameDialog : public Component, public IBackKeyListener {
 public:
  using Stage = Match3StagesDB::Stage;

  Ref<Label> stageNameLabel;
  ComponentPool goalsPool;                    // of PreGameDialogGoalsPrefab
  ComponentPool boostersPool;                 // of PreGameDialogBoosterPrefab
  std::vector<Ref<Transform>> widgetsToHide;  // all that a style may show
  VisualStyleSet normalDifficultySlyle, hardDifficultySlyle, nightmareDifficultySlyle;
  VisualStyleSet starStyle, boostersStyle;
  VisualStyleSet collectableGoalStyle;  // applied last, over the other styles
  Ref<RankedBoostersContainer> rankedBooster;
  Ref<LostLife> lostLife;
  Ref<RectTransform> panel;
  float rankedBoosterHeight = 0;  // the panel is this much lower without gifts

  Ref<CurrencyCountLabel> coinCount;
  Ref<Object> freeCoins;  // offers coins for a video; appears after a second
  Ref<Label> freeCoinsLabel;
  int freeCoinsEarn = 0;

  void Show(Stage& stage, CurrencyPanel* currencyPanel, Callback<> onHide,
            Callback<const StageParams&> onStart);
  void ShowLostLife();  // says that the last try has cost a life
  Stage& stage() const { return *stage_; }

  void OnBoosterClicked(PreGameDialogBoosterPrefab& booster);
  void ButtonCallback_OnPlayButtonClicked();
  void ButtonCallback_Hide();
  void ButtonCallback_OnWatchVideo();
  void OnBackKey() override { ButtonCallback_Hide(); }

  void OnEnabled() override { Init(); }  // also when a dialog above it has closed

  HANDLERS(ButtonCallback_OnPlayButtonClicked, ButtonCallback_Hide, ButtonCallback_OnWatchVideo)
  FIELDS(stageNameLabel, goalsPool, boostersPool, widgetsToHide, normalDifficultySlyle, hardDifficultySlyle,
         nightmareDifficultySlyle, starStyle, boostersStyle, collectableGoalStyle, rankedBooster, lostLife,
         panel, rankedBoosterHeight, coinCount, freeCoins, freeCoinsLabel, freeCoinsEarn)

 private:
  Stage* stage_ = nullptr;
  Ref<CurrencyPanel> currencyPanel_;
  Callback<> onHide_;
  Callback<const StageParams&> onStart_;
  std::vector<PreGameDialogBoosterPrefab*> usedBoosters_;
  float height_ = 0;  // of the panel, with gifts

  void Init();
  void ShowCoins();
  void ShowGifts();
  void ShowStage();
  void ShowGoals();
  void ShowBoosters();
  Steps OfferCoins();
  StageParams Chosen() const;
};

}  // namespace QvMatch3
