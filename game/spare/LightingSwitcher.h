// Shows a scene in one light after the other, to compare them. A light is the lamp of the picture, what is
// behind all, an eye to see it with, and an object with whatever else belongs to it, like things that glow.
// Where there is a sun, that is the lamp.
#pragma once

#include "engine/model/ShapePicture.h"
#include "game/Engine.h"

class LightingSwitcher : public Component {
 public:
  struct SkyboxLightingPair {
    Color background{0, 0, 0, 1};
    Ref<Object> lightingObject;  // or none; active in this light alone
    Ref<Object> camera;          // the picture's eye in this light; none: it stays the one that it has
    Vector3 lamp{0, 0, -1};      // the way to it, as the picture has it
    Vector3 sunEulerAngles{0};   // it shines along its z axis

    FIELDS(background, lightingObject, camera, lamp, sunEulerAngles)
  };

  int startingIndex = 0;
  Ref<Transform> sunTransform;
  Ref<ShapePicture> picture;
  std::vector<SkyboxLightingPair> treatments;

  void OnStarted() override;
  void CycleTreatments();

  HANDLERS(CycleTreatments)
  FIELDS(startingIndex, sunTransform, picture, treatments)

 private:
  int currentIndex_ = 0;

  void Show(int index);
  Vector3 WayToSun() const;
};
