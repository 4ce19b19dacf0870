// What rooms and cars have in common where the player comes home to them: the next stage with its number and
// its difficulty, what he owns, and the way to all else. Behind these buttons each home shows its scene,
// which is loaded when it is first needed.
//
// Whatever was open in front ends in Enter, which finds out what comes next.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/VisualStyleSet.h"
#include "game/home/Completion.h"
#include "game/home/HomeIndex.h"
#include "game/home/StageHub.h"
#include "game/server/sync/TakesProgress.h"
#include "game/shell/TextDialog.h"
#include "game/shell/UILayer.h"

class HomeScreen : public UILayer, public Home, public TakesProgress {
 public:
  enum class UIItemName : int32_t { PlayButton, SettingsButton, CoinsBar, HeartsBar };

  struct UIItemSetup {
    UIItemName name = UIItemName::PlayButton;
    Ref<RectTransform> widget;

    FIELDS(name, widget)
  };

  std::vector<Ref<RectTransform>> levelDifficultyWidgets;
  VisualStyleSet normalDifficultySlyle, hardDifficultySlyle, nightmareDifficultySlyle;
  Ref<Label> levelCountLabel;
  std::vector<Ref<RectTransform>> widgetsToHide;  // while something is open in front, and while it loads
  std::vector<UIItemSetup> uiItemSetups;          // while a stage with hideUIElements comes next
  Ref<CurrencyPanel> panel;
  Ref<RectTransform> starTarget, coinTarget;
  Ref<Object> specailOfferBtn;
  Ref<Label> specailOfferTimer;

  VisualStyleSet loadingSceneStyle, retryLoadingStyle, roomLoadedStyle;
  Ref<Animator> house;  // what is seen instead of the scene while that is not there
  Ref<Slider> progressBarSlider;
  float loadingShownAfter = 0.3f;  // seconds: what is there sooner shall not flash

  // For whoever makes rooms and cars, things cost nothing: in one that is opened alone, and in the whole game
  // where content says so (AuthoringTool.h).
  bool noCoinsForPurchase = false;
  static void SetNoCoinsForPurchase(bool free);

  void GoTo(const std::string& home);  // which takes the place of this one

  virtual HomePlaces& places() const = 0;  // the active one is shown

  void StepAside() override;
  void Enter() override;
  CurrencyPanel* currencyPanel() const override { return panel; }
  RectTransform* starRect() const override { return starTarget; }
  RectTransform* coinRect() const override { return coinTarget; }

  // Another device's progress may take the place of this one's while nothing else is open.
  bool MayTakeProgress() const override;
  void OnProgressTaken() override { Enter(); }

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnGoBack(QvMatch3::NavigationManager& nav) override;  // asks whether to leave the game

  void ButtonCallback_PlayButtonClick();
  void ButtonCallback_OnLivesClicked();
  void ButtonCallback_OnDailyGiftButtonPress();
  void ButtonCallback_OnSettingsButtonPress();
  void ButtonCallback_OnSpecialOfferButtonPress();
  void ButtonCallback_OnRetry() { Enter(); }

  HANDLERS(ButtonCallback_PlayButtonClick, ButtonCallback_OnLivesClicked,
           ButtonCallback_OnDailyGiftButtonPress, ButtonCallback_OnSettingsButtonPress,
           ButtonCallback_OnSpecialOfferButtonPress, ButtonCallback_OnRetry)
  FIELDS_WITH(UILayer, levelDifficultyWidgets, normalDifficultySlyle, hardDifficultySlyle,
              nightmareDifficultySlyle, levelCountLabel, widgetsToHide, uiItemSetups, panel, starTarget,
              coinTarget, specailOfferBtn, specailOfferTimer, loadingSceneStyle, retryLoadingStyle,
              roomLoadedStyle, house, progressBarSlider, loadingShownAfter, noCoinsForPurchase)

 protected:
  using Loading = HomePlaces::Loading;

  virtual HomeIndex::Home kind() const = 0;

  // The scene behind the buttons.
  virtual Component* scene() const = 0;  // the one that the player wants to see; none until it is loaded
  virtual Steps LoadScene(std::shared_ptr<Loading> loading) = 0;
  virtual void ShowScene(bool shown) = 0;  // there may be none
  virtual void UnloadScene() {}            // it shows what is no longer so
  virtual void SetSceneAlpha(float alpha) = 0;

  // All is there. The first time it is the player's arrival; later only something in front has gone.
  virtual void InitScene(bool isFirstTime) = 0;

  // Says the stage's start messages, if there are any that were not read yet.
  bool SayStartMessages();

  // One card after the other; then whatever comes next.
  Steps Say(std::vector<TextDialog::MessageArguments> lines, Callback<> onComplete);

  bool CanPay(const SingleCurrencyPrice& price) const;
  void Pay(const SingleCurrencyPrice& price) const;                // saved together with what it buys
  void OfferStage(CurrencyType missing = CurrencyType::diamonds);  // what a win pays; its counter says so

  void ShowWidgets();                            // what StepAside hid
  void SetShown(Component* widget, bool shown);  // one that comes and goes by itself
  StageHub& hub() const { return *object().Get<StageHub>(); }
  Completion& completion() const { return *object().Get<Completion>(); }

  Runner animationEnumerator{*this};  // what is said or shown now, one thing at a time

 private:
  Runner updateEnumerator{*this};
  bool isCovered_ = false;  // something has opened in front since the widgets were shown
  bool hasToldOfFullDisk_ = false, hasBegunFirstStage_ = false;
  int timesReplaced_ = 0;   // the player's progress, as far as it is shown
  float sceneAlpha_ = 1;    // less until he has stepped inside
  Ref<Component> before_;   // the scene that he comes from: it is seen until this one's is there
  bool isResting_ = false;  // this home's is that one

  bool isFree() const;
  void ShowStage();
  bool IsLeftOut(RectTransform* widget) const;  // by the stage that comes next
  void ShowSpecialOffer();
  bool WaitForProgress();
  Steps DoLoadScene();
  Steps StepInside();
  void HideBefore();
  void OnSceneLoaded();
  bool TellOfFullDisk();
  Steps AskForTerms();
  void OnStartMessagesRead();
  Steps AskToLeave();
};
