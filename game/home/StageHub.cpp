#include "game/home/StageHub.h"

#include "engine/base/Log.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/economy/PlayerInventory.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/GiftBoxScreen.h"
#include "game/economy/dialogs/OutOfLivesDialog.h"
#include "game/home/OwedCoins.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/PreGameDialog.h"
#include "game/match3/screens/WinScreen.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/QvSoundSystem.h"

using namespace QvMatch3;

namespace {

Match3StagesDB::Stage& CurrentStage() {
  return Match3StagesDB::instance()->currentStage();
}

WalletManager& Wallet() {
  return QvPlayerSettings::instance()->walletManager();
}

}  // namespace

void StageHub::OnCreated() {
  LoadLandscape();
}

void StageHub::LoadLandscape() {
  const std::string& backdrop = CurrentStage().backdrop;
  if (!backdrop.empty()) landscape_ = PictureSet({backdrop});
}

// Starting a stage.

void StageHub::ShowPregameDialog() {
  home().StepAside();
  if (auto* dialog = FindScreen<PreGameDialog>()) {
    dialog->Show(CurrentStage(), home().currencyPanel(), {this, &StageHub::OnDialogClosed},
                 {this, &StageHub::StartGame});
  }
}

void StageHub::StartGame(const StageParams& chosen) {
  if (!EnergyManager::instance()->HasEnergyForOneLife())
    return ShowOutOfLives({this, &StageHub::OnLifeRefilled});
  hasSpentLife_ = !EnergyManager::instance()->isFreeEnergy();
  OpenStage(chosen);
}

void StageHub::StartFirstStage() {
  hasSpentLife_ = false;
  OpenStage({});
}

void StageHub::OpenStage(const StageParams& chosen) {
  Match3StagesDB::Stage& stage = CurrentStage();
  StageParams params = chosen;
  for (const auto& reference : stage.allLevelReferences()) {
    if (const LevelDefinition* level = reference.level()) {
      params.levels.push_back(level);
    } else {
      Log::Error("stage ", stage.index + 1, " names the level ", reference.levelName.value_or(""),
                 ", which doesn't exist");
    }
  }
  params.stage = &stage;
  params.levelIndex = stage.index;
  params.listener = this;
  params.costsLife = hasSpentLife_;
  const auto* gift = GiftsDefinitionDB::instance()->buildupBooster.GetBoosterGift();
  if (gift && stage.canPlaceBoosters()) {
    params.game.giftBoosterLevel = gift->level;
    params.activeBoosters.insert(params.activeBoosters.end(), gift->boosterConfig.begin(),
                                 gift->boosterConfig.end());
  }
  home().ChangeStage(params);
  boughtBoosters_ = params.boughtBoosters;
  auto* screen = FindScreen<GameScreen>();
  if (!screen) return;
  Application::AskBeforeClosing({screen, &GameScreen::OnClosing});
  screen->Show(params);
}

void StageHub::ShowLives() {
  home().StepAside();
  ShowOutOfLives({});
}

void StageHub::ShowOutOfLives(Callback<> onRefilled) {
  const auto& price = LivesPriceConfig::instance()->GetPriceForLevelOrDefault(CurrentStage().index);
  if (auto* dialog = FindScreen<OutOfLivesDialog>())
    dialog->Show(price, onRefilled, onRefilled, {this, &StageHub::OnDialogClosed});
}

// Called when the player can play again, and when all lives are back. Both may happen at once; the second
// call finds the dialog closed. While progress from the server is awaited, no stage is offered.
void StageHub::OnLifeRefilled() {
  if (FindScreen<OutOfLivesDialog>()->Hide() && IsTopScreen(this)) ShowPregameDialog();
}

void StageHub::OnGameStarted(const GameStartedParams&) {
  const SavedTogether start;
  timesPlayedBefore_ = FindScreen<GameScreen>()->initParams().stage->timesPlayed();
  if (hasSpentLife_) EnergyManager::instance()->SpendLifeIfNotFreeEnergy();
  TakeBoosters(1);
}

void StageHub::TakeBoosters(int each) {
  auto* inventory = PlayerInventory::instance();
  for (const BoosterConfig& booster : boughtBoosters_) {
    const PlayerInventory::Id id(booster.boosterType);
    inventory->SetOwned(id, inventory->OwnedCount(id) - each);
    inventory->SetUsedCount(id, inventory->UsedCount(id) + each);
  }
}

// Coming back from a stage.

void StageHub::GiveLifeBack() {
  if (std::exchange(hasSpentLife_, false)) EnergyManager::instance()->AddLifeIfNotFreeEnergy();
}

void StageHub::OnGameComplete(const GameCompleteParams& params) {
  Match3StagesDB::Stage& stage = *FindScreen<GameScreen>()->initParams().stage;
  // During the stage, another device's progress may have replaced this one. If it doesn't include the start
  // of the stage, it doesn't include the costs, either.
  if (stage.timesPlayed() <= timesPlayedBefore_) {
    hasSpentLife_ = false;
    boughtBoosters_.clear();
  }
  params.isWin ? OnWon(params, stage) : OnLost(params, stage);
}

void StageHub::OnWon(const GameCompleteParams& params, Match3StagesDB::Stage& stage) {
  coinsOfWin_ = stage.coinsOfWin();
  const int64_t bonus =
      FindScreen<GameScreen>()->StartWinAnimation(coinsOfWin_, {this, &StageHub::OnCelebrated});
  coinsBefore_ = Wallet().CurrencyCount(CurrencyType::coins);
  starsBefore_ = Wallet().CurrencyCount(CurrencyType::diamonds);
  {
    const SavedTogether win;
    starsOfWin_ =
        stage.isPassed() ? 0 : Match3Settings::instance()->moneyPickupAnimationSettings.numberOfStars;
    stage.OnGameComplete(params);
    Wallet().AddCurrency(CurrencyType::diamonds, starsOfWin_);
    GiveLifeBack();
    OwedCoins::Add(coinsOfWin_ + static_cast<int>(bonus));
    SpecialOfferManager::instance()->OnGameWin(stage.index);
  }
  isReturning_ = true;
  LoadLandscape();
  home().OnStageEnded(params);
}

void StageHub::OnCelebrated(int64_t additionalCoins) {
  OwedCoins::Pay();
  if (auto* winScreen = FindScreen<WinScreen>()) {
    winScreen->Show({.baseStageWonCoins = coinsOfWin_,
                     .additionalCoins = additionalCoins,
                     .previousCoins = coinsBefore_,
                     .previousStars = starsBefore_,
                     .currentStars = starsBefore_ + starsOfWin_,
                     .onComplete = {this, &StageHub::OnWinScreenClosed},
                     .onMiddle = {this, &StageHub::OnWinScreenAnimationMiddle},
                     .game = FindScreen<GameScreen>(),
                     .currencyPanel = home().currencyPanel(),
                     .starRect = home().starRect(),
                     .coinRect = home().coinRect()});
  }
  QvSoundSystem::Play(QvSoundSystem::MusicType::MainMenuMusic);
}

// The home is seen again, and stars and coins fly to its panel. Whatever opens there waits until they have
// landed.
void StageHub::OnWinScreenAnimationMiddle() {
  auto* screen = FindScreen<GameScreen>();
  CloseScreen(screen);
  screen->DestroyCreatedObjects();
}

void StageHub::OnWinScreenClosed() {
  isReturning_ = false;
  if (!GiftBoxScreen::ShowStageGift()) home().Enter();  // otherwise the home enters when the gift box closes
}

void StageHub::OnLost(const GameCompleteParams& params, Match3StagesDB::Stage& stage) {
  const bool wasPlayed = params.stageState->wasPlayed();
  {
    const SavedTogether loss;
    const MinorNews nothingWon;
    stage.OnGameComplete(params);
    if (!params.stageState->costsLife()) GiveLifeBack();
    if (!wasPlayed) TakeBoosters(-1);
    SpecialOfferManager::instance()->OnGameLost(stage.index);
  }
  auto* screen = FindScreen<GameScreen>();
  if (Application::quitting() || screen->isLeftForGood()) return;  // the home would be seen for a moment
  home().OnStageEnded(params);
  QvSoundSystem::Play(QvSoundSystem::MusicType::MainMenuMusic);
  const bool isOfferedAgain = wasPlayed && !home().IsOutdated();
  isReturning_ = isOfferedAgain;  // so that the home opens nothing below the dialog that follows
  CloseScreen(screen);
  screen->DestroyCreatedObjects();
  isReturning_ = false;
  if (!isOfferedAgain) return;
  ShowPregameDialog();
  if (!hasSpentLife_) return;
  if (auto* dialog = FindScreen<PreGameDialog>()) dialog->ShowLostLife();
}
