// Handles the player's requests during a stage, and the answers in its dialogs.
#include "engine/scene/Scene.h"
#include "engine/ui/BackKey.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/BuyPowerupDialog.h"
#include "game/economy/dialogs/OfferCoins.h"
#include "game/match3/screens/ExitGameConfirmDialog.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/ScreenEvents.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/AdsController.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

using Kind = PanelRequest::Kind;
using Orvane::Utils::AdsController;

GameProgress* GameScreen::PlayedBoard() const {
  GameProgress* board = stage_ ? state().currentGameProgress() : nullptr;
  return board && !board->isDone ? board : nullptr;
}

// More moves.

void GameScreen::OfferMoves() {
  auto* dialog = Registered<OutOfMovesDialog>();
  if (!dialog) return;  // the player can still use the exit button
  dialog->Show(BuyMovesPricesConfig::instance()->GetOffer(state()), stage_->stage().game(), state().goals,
               initParams_.costsLife, {this, &GameScreen::OutOfMovesCallback_OnPlayOnOfferYes},
               {this, &GameScreen::OutOfMovesCallback_OnPlayOnOfferNo},
               {this, &GameScreen::OutOfMovesCallback_OnWatchVideo});
}

void GameScreen::CloseOffer() {
  auto* dialog = Registered<OutOfMovesDialog>();
  if (dialog && dialog->game()) dialog->Hide();
}

void GameScreen::OutOfMovesCallback_OnPlayOnOfferYes(OutOfMovesDialog* dialog) {
  WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
  const BuyMovesPricesConfig::OfferConfig offer = dialog->offer();
  if (!PlayedBoard()) return;
  if (!wallet.CanBuyItemWithPrice(offer.price)) return OfferCoins();
  wallet.BuyItem(offer.price);
  if (offer.price.currency == CurrencyType::coins) coinsSpent_ += offer.price.cost;
  Ask({.kind = Kind::Continue, .offer = offer});
  dialog->Hide();
  Analytics::MovesBoughtEvent event;
  event.stageState = &state();
  event.offer = offer;
  event.Send();
}

void GameScreen::OutOfMovesCallback_OnPlayOnOfferNo(OutOfMovesDialog* dialog) {
  dialog->Hide();
  if (PlayedBoard()) Ask({.kind = Kind::Leave});
}

// A reward that comes late still counts, as long as the board is played.
Callback<int> GameScreen::OnVideoPaid(void (GameScreen::*pay)(Match3Game&)) {
  return {this, [this, pay, stage = std::weak_ptr(stage_)](int) {
            GameProgress* board = PlayedBoard();
            if (!board || stage.lock() != stage_) return;
            (this->*pay)(*board->game);
            CloseOffer();
          }};
}

void GameScreen::OutOfMovesCallback_OnWatchVideo(OutOfMovesDialog*) {
  AdsController::ShowRewardVideo(OnVideoPaid(&GameScreen::ContinueAfterVideo));
}

void GameScreen::ContinueAfterVideo(Match3Game& game) {
  game.isWatchVideoForMoves = true;
  Ask({.kind = Kind::Continue, .offer = {.movesCount = 3}});
}

void GameScreen::ButtonCallback_OnWatchVideo() {
  AdsController::ShowRewardVideo(OnVideoPaid(&GameScreen::AddFreeMoves));
}

void GameScreen::AddFreeMoves(Match3Game& game) {
  game.isWatchVideoForFreeMoves = true;
  Ask({.kind = Kind::AddMoves, .offer = {.movesCount = 5}});
  QvUtil::Hide(freeMoves);
}

// Leaving.

void GameScreen::ButtonCallback_OnExitButtonPressed() {
  GameProgress* board = PlayedBoard();
  if (!board) return;
  if (!state().wasPlayed()) return Leave();
  auto* dialog = FindScreen<ExitGameConfirmDialog>();
  if (!dialog) return;
  Ask({.kind = Kind::Suspend});
  dialog->Show({{this, &GameScreen::ExitGameConfirmDialogCallback_OnExit},
                &state().goals,
                board->game,
                initParams_.costsLife});
}

void GameScreen::ExitGameConfirmDialogCallback_OnExit(bool shouldExit) {
  if (!PlayedBoard()) return;
  if (shouldExit) return Leave();
  isClosing_ = false;
  Ask({.kind = Kind::Resume});
}

void GameScreen::Leave() {
  Ask({.kind = Kind::Leave});
  if (isClosing_) EndProgram();
}

// Closing the window asks the same question as the stage's exit button. If that question can be seen already,
// closing the window again ends the program.
void GameScreen::OnClosing(Application::Closing how) {
  const auto* question = Registered<ExitGameConfirmDialog>();
  const bool isAsked = !question || question->isSeen();
  if (how == Application::Closing::BySignal || isAsked || !PlayedBoard()) return EndProgram();
  if (!std::exchange(isClosing_, true) && !question->object().active()) AskWhenSeen();
}

// Below a payment or a video the player couldn't answer, so this tries again later. CallLater works even if
// this screen is inactive meanwhile.
void GameScreen::AskWhenSeen() {
  if (!PlayedBoard()) return EndProgram();
  if (BackKey::IsKept() && state().wasPlayed())
    return Application::CallLater(Callback<>(this, &GameScreen::AskWhenSeen));
  ButtonCallback_OnExitButtonPressed();
}

void GameScreen::EndProgram() {
  Application::Quit();
  TellEnd();
}

void GameScreen::LeaveForGood() {
  isLeftForGood_ = true;
  if (PlayedBoard()) Ask({.kind = Kind::Leave});
  TellEnd();
}

// Reports the end of a stage at once. The runner may still be waiting for a message to be read, or be below
// another screen.
void GameScreen::TellEnd() {
  const auto stage = stage_;
  const GameProgress* board = stage ? state().currentGameProgress() : nullptr;
  if (!runner_ || !board || !board->isDone) return;
  runner_.Stop();
  if (initParams_.listener) initParams_.listener->OnGameComplete(*board->completeParams);
}

void GameScreen::OnBackKey() {
  if (powerupPlacement->isActive()) return powerupPlacement->Cancel();
  if (tapToContinueContainer->object().active()) return TapToContinueCallback_OnTap();
  if (menu->isOpen()) return menu->ButtonCallback_OnMenuButtonClicked();
  ButtonCallback_OnExitButtonPressed();
}

// Powerups.

void GameScreen::Callback_ShowActivatePowerup(PowerupsPanelPowerup& button) {
  GameProgress* played = PlayedBoard();
  if (!played || !played->game->gameStarted) return;
  const Match3Game& game = *played->game;
  if (game.isTutorialActive() || game.board.isGameEnded || game.board.isShufflingBoard ||
      game.board.isEndConditionReached || game.isUserInteractionSuspended())
    return;
  const PowerupsDB::PowerupDefinition& powerup = *button.powerup();
  if (powerup.ownedCount() <= 0) return SellPowerup(powerup);
  powerupPlacement->Show({&powerup, BoardInPlay().view, {this, &GameScreen::OnPlacePowerup}});
  Ask({.kind = Kind::AimPowerup});
}

// The board is suspended, because the player may go to the shop for coins meanwhile.
void GameScreen::SellPowerup(const PowerupsDB::PowerupDefinition& powerup) {
  if (!FindScreen<BuyPowerupDialog>()) return;
  Ask({.kind = Kind::Suspend});
  BuyPowerupDialog::Show({&powerup, {this, [this](bool) {
                                       if (PlayedBoard()) Ask({.kind = Kind::Resume});
                                       powerupsPanel->Refresh();
                                     }}});
}

void GameScreen::OnPlacePowerup(const PowerupPlacementHandler::PlacementCompleteArguments& result) {
  if (!PlayedBoard()) return;
  Ask({.kind = Kind::StopAiming});
  if (result.isSuccess) {
    const PowerupsDB::PowerupDefinition& powerup = *result.initArguments.powerup;
    const bool isPowerHammer = powerup.type == PowerupType::PowerHammer;
    Ask({.kind = isPowerHammer ? Kind::PowerHammer : Kind::Hammer, .cell = result.targetSlot->position});
    powerup.SetUsedCount(powerup.usedCount() + 1);
  }
  powerupsPanel->Refresh();
}

// For a powerup that has hit nothing.
void GameScreen::GiveBack(PowerupType type) {
  const PowerupsDB::PowerupDefinition& powerup = *PowerupsDB::instance()->Powerup(type);
  powerup.SetOwnedCount(powerup.ownedCount() + 1);
  powerup.SetUsedCount(powerup.usedCount() - 1);
  powerupsPanel->Refresh();
  QvSoundSystem::Play(SFXType::CancelPress);
}

// A win.

int64_t GameScreen::StartWinAnimation(int64_t baseStageWonCoins, Callback<int64_t> onComplete) {
  if (!stage_) return 0;
  onWinAnimationDone_ = std::move(onComplete);
  Ask({.kind = Kind::WinAnimation, .coins = baseStageWonCoins});
  return stage_->stage().game().additionalCoins();
}

void GameScreen::TapToContinueCallback_OnTap() {
  if (stage_) Ask({.kind = Kind::TapDuringWinAnimation});
}

void GameScreen::StartWinScreenBoardAnimation() {
  if (stage_) BoardInPlay().view->StartWinScreenBoardAnimation();
}

void GameScreen::SuspendGameSounds() {
  if (stage_) stage_->stage().game().SuspendGameSounds();
}

}  // namespace QvMatch3
