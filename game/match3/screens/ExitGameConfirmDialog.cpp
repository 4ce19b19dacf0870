#include "game/match3/screens/ExitGameConfirmDialog.h"

#include "engine/ui/BackKey.h"
#include "game/core/QvUtil.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/EnergyManager.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/rendering/Icons.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/GoalsPanelGoal.h"
#include "game/sdk/AdsController.h"
#include "game/shell/FadesAway.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void ExitGameConfirmDialog::Show(const ExitGameConfirmArguments& arguments) {
  arguments_ = arguments;
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

bool ExitGameConfirmDialog::isSeen() const {
  const FadingLook* look = FadesAway::LookOf(&object());
  return object().active() && (!look || look->isIn()) && !BackKey::IsKept();
}

void ExitGameConfirmDialog::Init() {
  if (!arguments_.goals) return;
  QvUtil::Hide(freeLives);
  ShowOpenGoals(*arguments_.goals, goalPrefabsPool, goalsLabel);
  QvUtil::SetActive(lifeCost, arguments_.costsLife);
  ShowBoosterCosts();
  if (rankedContainer) rankedContainer->Init(arguments_.game->initParams.giftBoosterLevel);
  if (isLifeMissing()) Run(OfferLife());
}

void ExitGameConfirmDialog::ShowBoosterCosts() {
  const auto& slots = arguments_.game->board.sortedSlotsUpdateList;
  auto cost = boosterCosts.begin();
  for (const BoosterConfig& packed : FindScreen<GameScreen>()->initParams().boughtBoosters) {
    auto isIt = [&](const Slot* slot) { return slot->chip() && slot->chip()->chipType == packed.chipType(); };
    if (cost == boosterCosts.end() || std::ranges::none_of(slots, isIt)) continue;
    QvUtil::SetSprite(*cost, IconOf(*Match3Settings::instance(), packed.chipType(), ItemColor::Uncolored));
    QvUtil::Show(*cost++);
  }
  while (cost != boosterCosts.end()) QvUtil::Hide(*cost++);
}

// The life that this stage costs doesn't count as missing: a win gives it back.
bool ExitGameConfirmDialog::isLifeMissing() const {
  EnergyManager& energy = *EnergyManager::instance();
  const int lives = energy.ownedPlayCoins() + (arguments_.costsLife ? 1 : 0);
  return !energy.isFreeEnergy() && lives < EnergyControlConfig::instance()->totalCoin;
}

Steps ExitGameConfirmDialog::OfferLife() {
  co_await Seconds{1};
  QvUtil::Show(freeLives);
}

void ExitGameConfirmDialog::Finish(bool leaves) {
  CloseScreen(this);
  std::exchange(arguments_, {}).onCompleteCallback(leaves);
}

void ExitGameConfirmDialog::ButtonCallback_OnExit() {
  Finish(false);
  QvSoundSystem::Play(SFXType::CancelPress);
}

void ExitGameConfirmDialog::ButtonCallback_OnQuit() {
  Finish(true);
  QvSoundSystem::Play(SFXType::ButtonConfirm);
}

void ExitGameConfirmDialog::ButtonCallback_OnWatchVideo() {
  Orvane::Utils::AdsController::ShowRewardVideo([offer = freeLives](int) {
    EnergyManager::instance()->GainEnergy(1);
    QvUtil::Hide(offer);
  });
}

}  // namespace QvMatch3
