#include "game/match3/screens/PowerupsPanelPowerup.h"

#include "game/core/QvUtil.h"
#include "game/match3/screens/GameScreen.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void PowerupsPanelPowerup::ItemStyle::Apply() const {
  QvUtil::SetColor(image, color);
}

void PowerupsPanelPowerup::Init(const PowerupsDB::PowerupDefinition& of, PowerupsPanel& in) {
  powerup_ = &of;
  panel_ = &in;
  QvUtil::Hide(objectsToHide);
  if (const PowerupDefinition* look = GetDefinition(of)) QvUtil::Show(look->container);
  const int64_t owned = of.ownedCount();
  (owned > 0 ? activeStyle : notActiveStyle).Apply();
  QvUtil::ChangeText(countLabel, owned > 0 ? std::to_string(owned) : "-");
  QvUtil::Hide(arrowAnimator);
}

void PowerupsPanelPowerup::ShowArrow() {
  if (powerup_) QvUtil::SetActive(arrowAnimator, powerup_->ownedCount() > 0);
}

const PowerupsPanelPowerup::PowerupDefinition* PowerupsPanelPowerup::GetDefinition(
    const PowerupsDB::PowerupDefinition& of) const {
  auto found = std::ranges::find(powerups, of.type, &PowerupDefinition::powerupType);
  return found == powerups.end() ? nullptr : &*found;
}

void PowerupsPanelPowerup::ButtonCallback_OnPressed() {
  QvUtil::Hide(arrowAnimator);
  QvSoundSystem::Play(SFXType::ButtonPress);
  if (powerup_ && panel_->gameScreen()) panel_->gameScreen()->Callback_ShowActivatePowerup(*this);
}

}  // namespace QvMatch3
