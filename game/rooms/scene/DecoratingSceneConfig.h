// How the things of a room arrive. A thing without settings of its own takes the usual ones.
#pragma once

#include "game/core/Singletons.h"

class DecoratingSceneConfig : public AssetSingleton<DecoratingSceneConfig> {
 public:
  struct ScaleAnimationSettings {
    std::string name;  // the thing's
    Vector3 scaleFrom{1};
    Curve scaleCurve;
    float duration = 0;
    Vector3 localPositionFrom{0};  // pixels of the room's picture
    Curve localPositionCurve;

    FIELDS(name, scaleFrom, scaleCurve, duration, localPositionFrom, localPositionCurve)
  };

  ScaleAnimationSettings scaleAnimationSettings;
  std::vector<ScaleAnimationSettings> scaleAnimationSettingsList;

  FIELDS(scaleAnimationSettings, scaleAnimationSettingsList)

  const ScaleAnimationSettings& GetScaleAnimationSettingsOrDefault(const std::string& name) const;
};
