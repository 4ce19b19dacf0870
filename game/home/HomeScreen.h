// The part of the home screen that rooms and cars share: the next stage with its number and difficulty, what
// the player owns, and the buttons that lead elsewhere. Behind the buttons, each home shows its own scene,
// which is loaded when it is first needed.
//
// When a screen in front closes, Enter finds out what comes next. Most screens call it; for the settings and
// the shop, OnFrame does. What comes next may open a dialog or a stage, so it waits until nothing else is in
// front, and so does everything that is said.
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
  std::vector<Ref<RectTransform>> widgetsToHide;  // hidden by StepAside, and while the scene loads
  std::vector<UIItemSetup> uiItemSetups;          // hidden when the next stage has hideUIElements
  Ref<CurrencyPanel> panel;
  Ref<RectTransform> starTarget, coinTarget;
  Ref<Object> specailOfferBtn;
  Ref<Label> specailOfferTimer;

  VisualStyleSet loadingSceneStyle, retryLoadingStyle, roomLoadedStyle;
  Ref<Animator> house;  // shown instead of the scene until that is loaded
  Ref<Slider> progressBarSlider;
  float loadingShownAfter = 0.3f;  // seconds; in a shorter loading the bar would only flash

  // Makes things free for designers: always in a room or car that is opened alone, and in a game started with
  // "--author" if this field is set.
  bool noCoinsForPurchase = false;
  static void SetNoCoinsForPurchase(bool free);

  void GoTo(const std::string& home);  // the named home replaces this one

  virtual HomePlaces& places() const = 0;  // the active one is shown

  void StepAside() override;
  void Enter() override;
  bool IsOutdated() const override;
  CurrencyPanel* currencyPanel() const override { return panel; }
  RectTransform* starRect() const override { return starTarget; }
  RectTransform* coinRect() const override { return coinTarget; }

  // Newer progress from another device is taken immediately, and everything in front is closed. If both
  // devices have changed something, that waits until nothing is being bought or said.
  bool MayTakeProgress() const override;
  void OnProgressTaken() override;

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
  virtual Component* scene() const = 0;  // the active room or car; null until it is loaded
  virtual Steps LoadScene(std::shared_ptr<Loading> loading) = 0;
  virtual void ShowScene(bool shown) = 0;  // also called while no scene is loaded
  virtual void UnloadScene() {}            // called when the scene shows outdated progress
  virtual void SetSceneAlpha(float alpha) = 0;

  // Called when everything is loaded. isFirstTime is true on arrival, and when a screen or dialog in front
  // was closed. It is false when the home only goes on after a message, or after a panel of its own.
  virtual void InitScene(bool isFirstTime) = 0;

  // Shows the stage's start messages. Returns false if there are none to show now.
  bool SayStartMessages();

  // Shows one message after another, and then calls onComplete, or InitScene(false) if onComplete is empty.
  Steps Say(std::vector<TextDialog::MessageArguments> lines, Callback<> onComplete);

  bool CanPay(const SingleCurrencyPrice& price) const;
  void Pay(const SingleCurrencyPrice& price) const;                // to be saved together with what it buys
  void OfferStage(CurrencyType missing = CurrencyType::diamonds);  // offers a stage, to win what is missing

  void ShowWidgets();                                    // shows what StepAside has hidden
  void SetShown(Component* widget, bool shown);          // shows a single widget, or fades it out
  void Close(std::initializer_list<Component*> panels);  // at once, even if they were about to appear
  StageHub& hub() const { return *object().Get<StageHub>(); }
  Completion& completion() const { return *object().Get<Completion>(); }

  // What is said now, and what follows it. It pauses while anything is open in front of the home.
  Runner animationEnumerator;

 private:
  Runner updateEnumerator{*this};
  bool isCovered_ = false;  // something has opened in front since the widgets were shown
  bool hasToldOfFullDisk_ = false, hasBegunFirstStage_ = false;
  int timesReplaced_ = 0;   // the cloud save's timesReplaced() when this home last entered
  float sceneAlpha_ = 1;    // below 1 until the scene has faded in
  Ref<Component> before_;   // the previous home's scene, seen until this one's is ready
  bool isResting_ = false;  // OnDisabled leaves the scene shown, for the next home to hide

  bool isFree() const;
  void ShowStage();
  bool IsLeftOut(RectTransform* widget) const;  // hidden by the next stage
  void ShowSpecialOffer();
  bool WaitForProgress();
  bool IsSeen() const;
  void ShowHouse();
  Steps DoLoadScene();
  Steps StepInside();
  void HideBefore();
  void OnSceneLoaded();
  bool TellOfFullDisk();
  Steps AskForTerms();
  void OnStartMessagesRead();
  Steps AskToLeave();
};
