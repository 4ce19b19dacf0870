// A sound for content to attach to a button.
#pragma once

#include "game/shell/QvSoundSystem.h"

class SoundPlayer : public Component {
 public:
  SFXType soundType = SFXType::ButtonPress;

  void OnClick() { QvSoundSystem::Play(soundType); }

  HANDLERS(OnClick)
  FIELDS(soundType)
};
