#include "game/match3/screens/PowerupPlacementHandler.h"

#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/match3/input/PlayerInput.h"
#include "game/match3/play/Match3Game.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void PowerupPlacementHandler::Show(const InitArguments& arguments) {
  initArguments_ = arguments;
  inputHandler->Clear();  // the press on the powerup's button doesn't aim
  QvUtil::Show(this);
  isActive_ = true;
  QvUtil::Hide(widgetsToHide);
  for (const PowerupDefinition& look : powerups) QvUtil::Hide(look.container);
  if (const PowerupDefinition* look = GetDefinition(arguments.powerup->type)) QvUtil::Show(look->container);
  QvUtil::ChangeText(descriptionLabel, Orvane::Utils::Localization::GetTranslation(
                                           "PowerupDesc/" + arguments.powerup->description));
}

void PowerupPlacementHandler::Hide() {
  if (std::exchange(isActive_, false)) {
    inputHandler->Clear();  // the finger that aimed doesn't also move a piece
    QvUtil::SetActive(widgetsToHide, true);
  }
  QvUtil::Hide(this);
}

const PowerupPlacementHandler::PowerupDefinition* PowerupPlacementHandler::GetDefinition(
    PowerupType type) const {
  auto found = std::ranges::find(powerups, type, &PowerupDefinition::powerupType);
  return found == powerups.end() ? nullptr : &*found;
}

void PowerupPlacementHandler::OnFrame() {
  if (auto pointer = isActive_ ? inputHandler->FirstDownPointer() : nullptr) OnPress(*pointer);
}

void PowerupPlacementHandler::OnPress(const InputHandler::PointerData& pointer) {
  const BoardView* view = initArguments_.board;
  auto place = view ? ScreenToLocal(view->boardContainer->transform(), pointer.position) : std::nullopt;
  Slot* slot = place ? view->game().input->GetSlot(*place) : nullptr;
  const auto& powerup = *initArguments_.powerup;
  const bool isLeft = powerup.ownedCount() > 0;  // the last one may have been used on another device
  if (!isLeft || !slot || !view->game().CanHammer(powerup.type == PowerupType::PowerHammer, *slot))
    return Cancel();
  powerup.SetOwnedCount(powerup.ownedCount() - 1);
  powerupsPanel->Refresh();
  Hide();
  OnComplete({initArguments_, true, slot});
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void PowerupPlacementHandler::Cancel() {
  QvSoundSystem::Play(SFXType::CancelPress);
  powerupsPanel->Refresh();
  Hide();
  OnComplete({initArguments_, false, nullptr});
}

void PowerupPlacementHandler::OnComplete(const PlacementCompleteArguments& arguments) {
  initArguments_.onComplete(arguments);
}

}  // namespace QvMatch3
