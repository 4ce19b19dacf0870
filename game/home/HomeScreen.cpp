#include "game/home/HomeScreen.h"

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/steps/Answer.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/core/AuthoringTool.h"
#include "game/core/ConfigBase.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/DailyGiftsScreen.h"
#include "game/economy/dialogs/SpecialOfferDialog.h"
#include "game/economy/dialogs/ThanksHeldBack.h"
#include "game/home/OwedCoins.h"
#include "game/match3/screens/GameScreen.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/SdkProxyController.h"
#include "game/sdk/api/OrvaneClientFactory.h"
#include "game/server/sync/QvSnapshotCloudSync.h"
#include "game/server/sync/SyncGameScreen.h"
#include "game/shell/Dialog.h"
#include "game/shell/Entrance.h"
#include "game/shell/FadingPicture.h"
#include "game/shell/QvSoundSystem.h"
#include "game/shell/TermsOfServiceDialog.h"

using Orvane::Utils::Localization;
using QvMatch3::Match3StagesDB;
using QvMatch3::NavigationManager;

namespace {

constexpr float timeToStepInside = 0.3f;
constexpr int framesToPaint = 3;  // for a car; until then, the previous home's scene covers it

Static<bool> isPreview;  // a single room or car was opened (HomePreview.h)

WalletManager& Wallet() {
  return QvPlayerSettings::instance()->walletManager();
}

// Content may write a line end as a backslash and an n.
std::string WithLineEnds(std::string line) {
  for (size_t end; (end = line.find("\\n")) != line.npos;) line.replace(end, 2, "\n");
  return line;
}

}  // namespace

void HomeScreen::OnEnabled() {
  HomeIndex::BringBack(kind());
  ShowStage();
  ShowScene(true);
  if (!hub().isReturning()) Enter();
}

void HomeScreen::OnDisabled() {
  animationEnumerator.Stop();  // messages that were still to come are dropped
  updateEnumerator.Stop();
  HideBefore();
  if (!std::exchange(isResting_, false)) ShowScene(false);
}

// Enters again when the player comes back from the settings or the shop, and may have got coins or signed in
// there. For everything else that opens in front, StepAside is called first, and Enter when it has closed.
void HomeScreen::OnFrame() {
  if (IsOutdated() && IsSeen()) OnProgressTaken();
  if (!IsTopScreen(this)) {
    isCovered_ = true;
  } else {
    if (std::exchange(isCovered_, false) && MayTakeProgress()) Enter();
    animationEnumerator.Advance(Clock::FrameTime());
  }
  ShowSpecialOffer();
}

void HomeScreen::StepAside() {
  for (auto& widget : widgetsToHide) SetShown(widget, false);
}

// Also tells the entrance animation to leave out a hidden widget, which it would show again.
void HomeScreen::SetShown(Component* widget, bool shown) {
  if (!widget || shown) return QvUtil::SetActive(widget, shown);
  if (auto* entrance = object().Get<Entrance>()) entrance->LeaveOut(widget->object());
  if (!widget->object().activeSelf()) return;
  FadingPicture::Leave(widget->object());
  QvUtil::Hide(widget);
}

void HomeScreen::Close(std::initializer_list<Component*> panels) {
  for (Component* panel : panels) {
    QvUtil::Hide(panel);
    SetShown(panel, false);
  }
}

void HomeScreen::ShowWidgets() {
  isCovered_ = false;
  for (auto& widget : widgetsToHide) {
    if (!IsLeftOut(widget)) QvUtil::Show(widget.get());
  }
  for (auto& item : uiItemSetups) SetShown(item.widget, !IsLeftOut(item.widget));
  ShowStage();
  panel->SetLabels();
}

// The settings button is never left out in the authoring tool.
bool HomeScreen::IsLeftOut(RectTransform* widget) const {
  if (!Match3StagesDB::instance()->currentStage().hideUIElements) return false;
  const auto item = std::ranges::find(uiItemSetups, widget, [](auto& setup) { return setup.widget.get(); });
  return item != uiItemSetups.end() && !(item->name == UIItemName::SettingsButton && AuthoringTool::isOpen());
}

void HomeScreen::ShowStage() {
  const Match3StagesDB::Stage& stage = Match3StagesDB::instance()->currentStage();
  const std::string format = Localization::GetTranslation("Level {0}");
  QvUtil::ChangeText(levelCountLabel, QvFormat::Fill(format, stage.index + 1));
  QvUtil::Hide(levelDifficultyWidgets);
  using Difficulty = Match3StagesDB::Stage::Difficulty;
  (stage.difficulty() == Difficulty::Normal ? normalDifficultySlyle
   : stage.difficulty() == Difficulty::Hard ? hardDifficultySlyle
                                            : nightmareDifficultySlyle)
      .Apply();
}

void HomeScreen::ShowSpecialOffer() {
  if (!Orvane::Utils::SdkProxyController::IsIAP()) return QvUtil::Hide(specailOfferBtn);
  auto* offers = SpecialOfferManager::instance();
  QvUtil::ChangeText(specailOfferTimer, offers->Timer());
  QvUtil::SetActive(specailOfferBtn, offers->IsOfferEnabled());
}

// The scene.

void HomeScreen::Enter() {
  updateEnumerator.Stop();
  if (WaitForProgress()) return;
  if (!scene()) return updateEnumerator.Start(DoLoadScene());
  ShowScene(true);
  if (animationEnumerator) return;  // what comes next is decided after the words
  if (sceneAlpha_ < 1) QvUtil::Hide(widgetsToHide);
  updateEnumerator.Start(StepInside());
}

// Progress from another device is fetched first. Whatever the player did here before that would conflict with
// it.
bool HomeScreen::WaitForProgress() {
  if (auto* sync = QvSnapshotCloudSync::instance()) {
    sync->SettleConflict();
    const int times = sync->timesReplaced();
    if (std::exchange(timesReplaced_, times) != times) {
      HomeIndex::BringBack(kind());
      animationEnumerator.Stop();  // its words would be about the replaced progress
      UnloadScene();
      ShowStage();
      hub().LoadLandscape();
    }
  }
  OwedCoins::Pay();
  auto* screen = QvSnapshotCloudSync::syncNeeded() ? Registered<SyncGameScreen>() : nullptr;
  if (!screen) return false;
  if (!scene()) ShowHouse();
  screen->SynchronizeNow({this, &HomeScreen::Enter});
  return true;
}

bool HomeScreen::IsOutdated() const {
  const auto* sync = QvSnapshotCloudSync::instance();
  return sync && sync->timesReplaced() != timesReplaced_;
}

// Whether the player sees the home, or a question that it has asked. Those hide its buttons. Other dialogs,
// such as the settings, don't belong to the home and may stay open.
bool HomeScreen::IsSeen() const {
  return !hub().isReturning() && (IsTopScreen(this) || (Visible() == this && !MayTakeProgress()));
}

bool HomeScreen::MayTakeProgress() const {
  auto isShown = [this](auto& widget) {
    return widget && (widget->object().activeSelf() || IsLeftOut(widget));
  };
  return !updateEnumerator && std::ranges::all_of(widgetsToHide, isShown);
}

// Closes everything in front, and ends the home's own questions, since they refer to the old documents.
void HomeScreen::OnProgressTaken() {
  StopRunning();
  while (!IsTopScreen(this)) NavigationManager::instance()->Pop(true);
  Enter();
}

// Without a scene, there would be nothing behind the screens that open and close in front of this one.
void HomeScreen::ShowHouse() {
  QvUtil::Hide(widgetsToHide);
  if (!before_) QvUtil::Show(house.get());
}

Steps HomeScreen::DoLoadScene() {
  const ThanksHeldBack thanks;
  places().KeepActive();
  ShowHouse();
  sceneAlpha_ = 0;
  auto loading = std::make_shared<Loading>();
  Steps scene = LoadScene(loading);
  for (float time = 0, passed = 0; scene.Advance(passed); time += passed = co_await NextFrame{}) {
    SetSceneAlpha(0);
    if (time >= loadingShownAfter) loadingSceneStyle.Apply();
    if (progressBarSlider) progressBarSlider->SetValue(loading->progress);
  }
  if (before_) sceneAlpha_ = 1;  // drawing both scenes in each frame would take too long
  if (!loading->isError) {
    SetSceneAlpha(0);
    co_await NextFrame{};  // filling the scene and first drawing it get a frame each
    co_return co_await StepInside();
  }
  QvUtil::Show(house.get());
  HideBefore();
  ShowWidgets();  // stages can be played even if the scene failed to load
  retryLoadingStyle.Apply();
}

// A player who arrives from the splash sees the house until its animation ends, even if the scene is loaded
// sooner.
Steps HomeScreen::StepInside() {
  auto isArriving = [this] { return house && house->enabled() && house->state() == "ComingHome"; };
  while (true) {
    if (!isArriving()) sceneAlpha_ = std::min(sceneAlpha_ + Clock::FrameTime() / timeToStepInside, 1.0f);
    SetSceneAlpha(sceneAlpha_);
    if (sceneAlpha_ == 1) break;
    co_await NextFrame{};
  }
  for (int frame = 0; before_ && frame < framesToPaint; ++frame) co_await NextFrame{};
  HideBefore();
  roomLoadedStyle.Apply();
  QvUtil::Hide(house.get());
  while (!IsTopScreen(this)) co_await NextFrame{};
  OnSceneLoaded();
}

// Hides the scene directly. Its home would hide the wrong one, because the selected index now belongs to the
// home that is shown.
void HomeScreen::HideBefore() {
  QvUtil::Hide(std::exchange(before_, {}).get());
}

void HomeScreen::OnSceneLoaded() {
  if (TellOfFullDisk()) return;
  if (QvPlayerSettings::instance()->Model()->acceptedTermsOfService) return InitScene(true);
  Run(AskForTerms());  // animationEnumerator would pause below the terms
}

// Says it only once: the player may not want to free any space.
bool HomeScreen::TellOfFullDisk() {
  const bool isSaved = Files::TakeFolder() == Files::Folder::Ours;  // otherwise a notice has said so
  if (!isSaved || Preferences::KeepRoom() || std::exchange(hasToldOfFullDisk_, true)) return false;
  animationEnumerator.Start(
      Say({{.message = "This device is full:\nyour progress may get lost.\nPlease make some room!"}},
          {this, &HomeScreen::OnSceneLoaded}));
  return true;
}

Steps HomeScreen::AskForTerms() {
  StepAside();
  co_await TermsOfServiceDialog::Accept();
  hasBegunFirstStage_ = false;  // in case a tester has started over
  InitScene(true);
}

// Purchases.

void HomeScreen::SetNoCoinsForPurchase(bool free) {
  *isPreview = free;
}

bool HomeScreen::isFree() const {
  return *isPreview || (noCoinsForPurchase && AuthoringTool::isOpen());
}

bool HomeScreen::CanPay(const SingleCurrencyPrice& price) const {
  return isFree() || Wallet().CanBuyItemWithPrice(price);
}

void HomeScreen::Pay(const SingleCurrencyPrice& price) const {
  if (!isFree()) Wallet().BuyItem(price);
}

void HomeScreen::OfferStage(CurrencyType missing) {
  QvSoundSystem::Play(SFXType::ButtonFail);
  panel->Refuse(missing);
  hub().ShowPregameDialog();
}

// Messages.

bool HomeScreen::SayStartMessages() {
  auto& stages = *Match3StagesDB::instance();
  const Match3StagesDB::Stage& stage = stages.currentStage();
  std::vector<TextDialog::MessageArguments> lines;
  if (!stages.areAllPassed()) {
    for (const std::string& message : stage.startMessages)
      lines.push_back(
          {.message = message, .mood = TextDialog::Mood::Telling, .pictures = stage.startPictures});
  } else if (!stages.endMessage.empty()) {
    lines.push_back(
        {.message = stages.endMessage, .mood = TextDialog::Mood::Glad, .pictures = stages.endPictures});
  }
  hasBegunFirstStage_ &= stages.passedStages() == 0;
  if (lines.empty() || stage.isIntroMessageShown() || hasBegunFirstStage_) return false;
  if (auto* game = FindScreen<QvMatch3::GameScreen>()) game->LoadAhead();
  animationEnumerator.Start(Say(std::move(lines), {this, &HomeScreen::OnStartMessagesRead}));
  return true;
}

// The messages count as shown only when the last one was closed, so they appear again if the player leaves
// earlier. Until the very first stage is won, it starts by itself whenever the game is opened, and its
// messages never count as shown.
void HomeScreen::OnStartMessagesRead() {
  auto& stages = *Match3StagesDB::instance();
  if (stages.passedStages() == 0) {
    hasBegunFirstStage_ = true;
    return hub().StartFirstStage();
  }
  stages.currentStage().SetIntroMessageShown(true);
  InitScene(false);
}

Steps HomeScreen::Say(std::vector<TextDialog::MessageArguments> lines, Callback<> onComplete) {
  Ref<TextDialog> dialog = FindScreen<TextDialog>();
  StepAside();
  for (TextDialog::MessageArguments& line : lines) {
    if (!dialog) break;
    line.message = WithLineEnds(std::move(line.message));
    Answer<> read;
    dialog->ShowOk(line, read);
    co_await read;
  }
  onComplete ? onComplete() : InitScene(false);
}

// The buttons.

void HomeScreen::GoTo(const std::string& home) {
  const auto* nav = NavigationManager::instance();
  const auto* screen = nav ? nav->FindScreen(home) : nullptr;
  auto* next = screen ? screen->object->Get<HomeScreen>() : nullptr;
  if (!next) return;
  isResting_ = !before_;  // while that is still there, the player doesn't see this home's scene
  if (isResting_) next->before_ = scene();
  CloseScreen(this, false);
  OpenScreen(next);
}

void HomeScreen::ButtonCallback_PlayButtonClick() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  hub().ShowPregameDialog();
}

void HomeScreen::ButtonCallback_OnLivesClicked() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  hub().ShowLives();
}

void HomeScreen::ButtonCallback_OnDailyGiftButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  OpenScreen(FindScreen<DailyGiftsScreen>());
}

void HomeScreen::ButtonCallback_OnSettingsButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  ConfigBase::instance()->debug() ? OpenScreen("SettingsScreen") : OpenModal("InGameSettingsScreen");
}

void HomeScreen::ButtonCallback_OnSpecialOfferButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* dialog = SpecialOfferDialog::instance();
  if (!dialog) return;
  StepAside();
  dialog->Show({this, &HomeScreen::Enter});
}

void HomeScreen::OnGoBack(NavigationManager&) {
  auto* publisher = Orvane::Utils::SdkProxyController::Instance();
  if (publisher && Orvane::OrvaneClientFactory::IsThere()) return publisher->Exit({}, {});
  Run(AskToLeave());
}

Steps HomeScreen::AskToLeave() {
  auto* dialog = Dialog::instance();
  if (!dialog) co_return;
  QvSoundSystem::Play(SFXType::FlyIn);
  Answer<bool> leave;
  dialog->Show(Localization::GetTranslation("Do you want to leave the game?"),
               Localization::GetTranslation("Yes"), Localization::GetTranslation("No"), leave);
  if (co_await leave) co_return Application::Quit();
  CloseScreen(dialog);
}
