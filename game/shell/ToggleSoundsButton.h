// Switches the player's music or effects off and on.
#pragma once

#include "engine/scene/Object.h"
#include "game/core/VisualStyleSet.h"

class ToggleSoundsButton : public Component {
 public:
  enum class SoundType : int { Music, SoundFx };

  SoundType soundType = SoundType::Music;
  std::vector<Ref<Object>> widgetsToHide;
  VisualStyleSet onStyle, offStyle;

  bool isOff() const;
  void SetOff(bool off);
  void OnClick();
  void OnEnabled() override { Refresh(); }

  HANDLERS(OnClick)
  FIELDS(soundType, widgetsToHide, onStyle, offStyle)

 private:
  void Refresh();
};
