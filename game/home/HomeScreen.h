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
  Ref<Object> specailOfferBtn;
  Ref<Label> specailOfferTimer;

  void StepAside() override;
  void Enter() override;
  CurrencyPanel* currencyPanel() const override { return panel; }
  RectTransform* starRect() const override { return starTarget; }
  RectTransform* coinRect() const override { return coinTarget; }

  void OnEnabled() override;
  void OnFrame() override { ShowSpecialOffer(); }
  void OnGoBack(QvMatch3::NavigationManager& nav) override;  // asks whether to leave the game

  void ButtonCallback_PlayButtonClick();
  void ButtonCallback_OnLivesClicked();
  void ButtonCallback_OnDailyGiftButtonPress();
  void ButtonCallback_OnSettingsButtonPress();
  void ButtonCallback_OnSpecialOfferButtonPress();

  HANDLERS(ButtonCallback_PlayButtonClick, ButtonCallback_OnLivesClicked,
           ButtonCallback_OnDailyGiftButtonPress, ButtonCallback_OnSettingsButtonPress,
           ButtonCallback_OnSpecialOfferButtonPress)
  FIELDS_WITH(UILayer, levelDifficultyWidgets, normalDifficultySlyle, hardDifficultySlyle,
              nightmareDifficultySlyle, levelCountLabel, widgetsToHide, panel, starTarget, coinTarget,
              specailOfferBtn, specailOfferTimer)

 private:
  bool isTalking_ = false;  // about the next stage

  StageHub& hub() const { return *object().Get<StageHub>(); }

  void ShowStage();
  void ShowSpecialOffer();
  Steps SayStartMessages();
  Steps AskToLeave();
};
