#include "game/rooms/scene/DecoratingSceneConfig.h"

#include <algorithm>

const DecoratingSceneConfig::ScaleAnimationSettings&
DecoratingSceneConfig::GetScaleAnimationSettingsOrDefault(const std::string& name) const {
  auto found = std::ranges::find(scaleAnimationSettingsList, name, &ScaleAnimationSettings::name);
  return found == scaleAnimationSettingsList.end() ? scaleAnimationSettings : *found;
}
