// Plays a sound whenever its object is switched on.
#pragma once

#include "game/shell/QvSoundSystem.h"

class PlaySoundOnEnable : public Component {
 public:
  SFXType soundType = SFXType::ButtonPress;

  void OnEnabled() override { QvSoundSystem::Play(soundType); }

  FIELDS(soundType)
};
