#include "game/match3/screens/OutOfMovesDialog.h"

#include "game/core/LineUp.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/rendering/Icons.h"
#include "game/match3/screens/ExitGameConfirmDialog.h"
#include "game/match3/screens/GoalsPanelGoal.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void OutOfMovesDialogPowerup::Init(ChipType powerupType, int powerupCount) {
  QvUtil::Hide(widgetsToHide);
  const Match3Settings* tuning = Match3Settings::instance();
  for (const PowerupContainer& look : powerups) {
    if (look.powerupType != powerupType) continue;
    QvUtil::Show(look.container);
    if (Sprite* icon = tuning ? IconOf(*tuning, powerupType, ItemColor::Uncolored) : nullptr)
      QvUtil::SetSprite(look.image, icon);
  }
  QvUtil::ChangeText(countLabel, QvFormat::Fill("+{0}", powerupCount));
}

void OutOfMovesDialog::Show(const Offer& offer, Match3Game& game, MultiLevelGoals& goals, bool costsLife,
                            OutOfMovesDelegate onYes, OutOfMovesDelegate onNo,
                            OutOfMovesDelegate onWatchVideo) {
  offer_ = offer;
  game_ = &game;
  goals_ = &goals;
  costsLife_ = costsLife;
  onYes_ = std::move(onYes);
  onNo_ = std::move(onNo);
  onWatchVideo_ = std::move(onWatchVideo);
  ShowVideo(!game.isWatchVideoForMoves);
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void OutOfMovesDialog::ShowVideo(bool isThere) {
  QvUtil::SetActive(watchVideoBtn, isThere);
  if (!panel) return;
  if (height_ == 0) height_ = panel->size.y;
  panel->SetSize({panel->size.x, isThere ? height_ : height_ - videoHeight});
}

void OutOfMovesDialog::Init() {
  if (!game_) return;
  QvUtil::ChangeText(buttonLabel, QvFormat::Fill(playButtonFormat, offer_.price.cost));
  QvUtil::ChangeText(movesCounterLabel, QvFormat::Fill(movesCountFormat, offer_.movesCount));
  ShowOpenGoals(*goals_, goalsPool, goalsLabel);
  QvUtil::SetActive(lifeCost, costsLife_);
  if (rankedBoosters) rankedBoosters->Init(game_->initParams.giftBoosterLevel);

  powerupsPool.Clear();
  std::vector<OutOfMovesDialogPowerup*> powerups;
  for (const MovesOffer::Powerup& powerup : offer_.powerups) {
    auto* shown = powerupsPool.Next<OutOfMovesDialogPowerup>(true);
    if (!shown) break;
    shown->Init(powerup.powerupType, powerup.count);
    powerups.push_back(shown);
  }
  powerupsPool.HideNotUsed();
  const float room = LineUp(powerups, Line::Column);
  if (movesBadge && powerupsPool.parent) {
    movesBadge->SetLocalPosition({-room / 2, 0, 0});
    powerupsPool.parent->SetLocalPosition({movesBadge->rect().width / 2, 0, 0});
  }
  QvUtil::ChangeText(coinsLabel,
                     QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins));
}

void OutOfMovesDialog::Hide() {
  CloseScreen(this);
  game_ = nullptr;
}

void OutOfMovesDialog::OnBuyClicked() {
  onYes_(this);
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void OutOfMovesDialog::OnNotBuyClicked() {
  onNo_(this);
  QvSoundSystem::Play(SFXType::CancelPress);
}

void OutOfMovesDialog::OnWatchVideoClicked() {
  onWatchVideo_(this);
  QvSoundSystem::Play(SFXType::ButtonPress);
}

// Asks before giving up the stage.
void OutOfMovesDialog::OnBackKey() {
  auto* question = FindScreen<ExitGameConfirmDialog>();
  if (!question || !game_) return;
  question->Show({{this,
                   [this](bool leaves) {
                     if (leaves) OnNotBuyClicked();
                   }},
                  goals_,
                  game_,
                  costsLife_});
}

}  // namespace QvMatch3
