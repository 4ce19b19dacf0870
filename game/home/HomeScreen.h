// Where the player comes back to, until rooms and cars are the home: the next stage with its number and its
// difficulty, what he owns, and his gifts.
#pragma once

#include "engine/ui/Label.h"
#include "game/core/VisualStyleSet.h"
#include "game/home/StageHub.h"
#include "game/shell/UILayer.h"

class HomeScreen : public UILayer, public Home {
 public:
  std::vector<Ref<RectTransform>> levelDifficultyWidgets;
  VisualStyleSet normalDifficultySlyle, hardDifficultySlyle, nightmareDifficultySlyle;
  Ref<Label> levelCountLabel;
  std::vector<Ref<RectTransform>> widgetsToHide;  // while something is open in front
  Ref<CurrencyPanel> panel;
  Ref<RectTransform> starTarget, coinTarget;

  void StepAside() override;
  void Enter() override;
  CurrencyPanel* currencyPanel() const override { return panel; }
  RectTransform* starRect() const override { return starTarget; }
  RectTransform* coinRect() const override { return coinTarget; }

  void OnCreated() override;
  void OnEnabled() override;
  void OnGoBack(QvMatch3::NavigationManager& nav) override;  // asks whether to leave the game

  void ButtonCallback_PlayButtonClick();
  void ButtonCallback_OnLivesClicked();
  void ButtonCallback_OnDailyGiftButtonPress();
  void ButtonCallback_OnSettingsButtonPress();

  HANDLERS(ButtonCallback_PlayButtonClick, ButtonCallback_OnLivesClicked,
           ButtonCallback_OnDailyGiftButtonPress, ButtonCallback_OnSettingsButtonPress)
  FIELDS_WITH(UILayer, levelDifficultyWidgets, normalDifficultySlyle, hardDifficultySlyle,
              nightmareDifficultySlyle, levelCountLabel, widgetsToHide, panel, starTarget, coinTarget)

 private:
  StageHub& hub() const { return *object().Get<StageHub>(); }

  void ShowStage();
  Steps SayStartMessages(std::vector<std::string> messages);
  Steps AskToLeave();
};
