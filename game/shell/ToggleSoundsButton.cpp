#include "game/shell/ToggleSoundsButton.h"

#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/QvSoundSystem.h"

bool ToggleSoundsButton::isOff() const {
  auto* settings = QvPlayerSettings::instance();
  return soundType == SoundType::Music ? settings->isMusicOff() : settings->isSoundFXOff();
}

void ToggleSoundsButton::SetOff(bool off) {
  auto* settings = QvPlayerSettings::instance();
  soundType == SoundType::Music ? settings->SetMusicOff(off) : settings->SetSoundFXOff(off);
}

void ToggleSoundsButton::OnClick() {
  SetOff(!isOff());
  Refresh();
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void ToggleSoundsButton::Refresh() {
  QvUtil::Hide(widgetsToHide);
  (isOff() ? offStyle : onStyle).Apply();
}
