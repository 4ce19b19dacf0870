// Sounds that content attaches to buttons and objects.
#pragma once

#include "game/shell/QvSoundSystem.h"

// A spare part: nothing uses it.
class SoundPlayer : public Component {
 public:
  SFXType soundType = SFXType::ButtonPress;

  void OnClick() { QvSoundSystem::Play(soundType); }

  HANDLERS(OnClick)
  FIELDS(soundType)
};

class PlaySoundOnEnable : public Component {
 public:
  SFXType soundType = SFXType::ButtonPress;

  void OnEnabled() override { QvSoundSystem::Play(soundType); }

  FIELDS(soundType)
};
