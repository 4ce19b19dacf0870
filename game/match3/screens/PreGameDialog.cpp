#include "game/match3/screens/PreGameDialog.h"

#include "engine/ui/Backdrop.h"
#include "game/core/LineUp.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/match3/screens/StageGoals.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/AdsController.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

using Orvane::Utils::Localization;

namespace {

// Spreads the widgets over the width of the pool's parent. One or two stand as far apart as three.
template <class T>
void PlaceInRow(const std::vector<T*>& widgets, const ComponentPool& pool) {
  constexpr size_t usual = 3;
  const RectTransform* row = pool.parent ? pool.parent->object().rect() : nullptr;
  if (!row) return;
  const float apart = row->rect().width / static_cast<float>(std::max(widgets.size(), usual));
  LineUp(widgets, Line::Row, apart - pool.templateSizeDelta().x);
}

}  // namespace

void PreGameDialog::Show(Stage& stage, CurrencyPanel* currencyPanel, Callback<> onHide,
                         Callback<const StageParams&> onStart) {
  stage_ = &stage;
  currencyPanel_ = currencyPanel;
  onHide_ = std::move(onHide);
  onStart_ = std::move(onStart);
  for (PreGameDialogBoosterPrefab* booster : usedBoosters_) booster->Choose(false);
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void PreGameDialog::ShowLostLife() {
  QvUtil::Show(lostLife);
}

void PreGameDialog::Init() {
  if (!stage_) return;
  QvUtil::Hide(widgetsToHide);
  QvUtil::Hide(lostLife);
  ShowCoins();  // a dialog above may have sold or given something
  ShowGifts();
  ShowStage();
  ShowGoals();
  ShowBoosters();
  collectableGoalStyle.Apply();
  QvUtil::Hide(freeCoins);
  QvUtil::ChangeText(freeCoinsLabel, QvFormat::Fill("x{0}", freeCoinsEarn));
  StopRunning();
  Run(OfferCoins());
}

void PreGameDialog::ShowCoins() {
  if (currencyPanel_) currencyPanel_->SetLabels();
  if (coinCount) coinCount->Reinit();
  if (auto* behind = object().GetBelow<Backdrop>()) behind->TakeAnew();  // the home's coins show through
}

void PreGameDialog::ShowGifts() {
  const auto& streak = GiftsDefinitionDB::instance()->buildupBooster;
  const int level = stage().canPlaceBoosters() ? streak.currentBoosterLevel() : 0;
  if (rankedBooster) rankedBooster->Init(level);
  if (!panel) return;
  if (height_ == 0) height_ = panel->size.y;
  panel->SetSize({panel->size.x, level > 0 ? height_ : height_ - rankedBoosterHeight});
}

void PreGameDialog::ShowStage() {
  const bool isForStar = stage().shouldUseStarDialog();
  QvUtil::ChangeText(stageNameLabel, isForStar ? Localization::GetTranslation("Get a Star")
                                               : QvFormat::Fill(Localization::GetTranslation("Level {0}"),
                                                                stage().index + 1));
  (isForStar || stage().OfferedBoosters().empty() ? starStyle : boostersStyle).Apply();
  switch (stage().difficulty()) {
    case Stage::Difficulty::Normal:
      return normalDifficultySlyle.Apply();
    case Stage::Difficulty::Hard:
      return hardDifficultySlyle.Apply();
    case Stage::Difficulty::Nightmare:
      return nightmareDifficultySlyle.Apply();
  }
}

void PreGameDialog::ShowGoals() {
  goalsPool.Clear();
  std::vector<PreGameDialogGoalsPrefab*> row;
  for (const GoalConfig& goal : GoalsOf(stage())) {
    auto* shown = goalsPool.Next<PreGameDialogGoalsPrefab>(true);
    if (!shown) break;
    shown->Init(goal);
    row.push_back(shown);
  }
  goalsPool.HideNotUsed();
  PlaceInRow(row, goalsPool);
}

void PreGameDialog::ShowBoosters() {
  boostersPool.Clear();
  usedBoosters_.clear();
  for (const BoosterConfig& booster : stage().OfferedBoosters()) {
    auto* shown = boostersPool.Next<PreGameDialogBoosterPrefab>(true);
    if (!shown) break;
    shown->Init(booster, *this);
    usedBoosters_.push_back(shown);
  }
  boostersPool.HideNotUsed();
  PlaceInRow(usedBoosters_, boostersPool);
}

void PreGameDialog::OnBoosterClicked(PreGameDialogBoosterPrefab& booster) {
  QvSoundSystem::Play(SFXType::ButtonPress);
  if (booster.ownedCount() > 0) return booster.Choose(!booster.IsActive());
  BuyBoosterDialog::Show({.booster = BoostersDB::instance()->Booster(booster.GetBooster().boosterType),
                          .onSuccess = {this, [this, bought = Ref(&booster)](bool isBought) {
                                          if (!isBought || !bought) return;
                                          Init();
                                          bought->Choose(true);
                                        }}});
}

StageParams PreGameDialog::Chosen() const {
  StageParams params;
  for (const PreGameDialogBoosterPrefab* booster : usedBoosters_) {
    if (booster->IsActive() && booster->ownedCount() > 0)
      params.boughtBoosters.push_back(booster->GetBooster());
  }
  params.activeBoosters = params.boughtBoosters;
  return params;
}

void PreGameDialog::ButtonCallback_OnPlayButtonClicked() {
  const StageParams chosen = Chosen();
  CloseScreen(this);
  QvSoundSystem::Play(SFXType::ButtonPress);
  onStart_(chosen);
}

void PreGameDialog::ButtonCallback_Hide() {
  CloseScreen(this);
  QvSoundSystem::Play(SFXType::CancelPress);
  onHide_();
}

Steps PreGameDialog::OfferCoins() {
  co_await Seconds{1};
  QvUtil::Show(freeCoins);
}

void PreGameDialog::ButtonCallback_OnWatchVideo() {
  Orvane::Utils::AdsController::ShowRewardVideo([coins = freeCoinsEarn, dialog = Ref(this)](int) {
    QvPlayerSettings::instance()->walletManager().AddCurrency(CurrencyType::coins, coins);
    if (!dialog) return;
    dialog->ShowCoins();
    QvUtil::Hide(dialog->freeCoins);
  });
}

}  // namespace QvMatch3
