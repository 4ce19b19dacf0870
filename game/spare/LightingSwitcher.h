// Shows a scene in several kinds of lighting, one after another, for comparison. Each lighting consists of
// the picture's lamp, the background, a camera, and an object with everything else that belongs to it, such
// as glowing things. If there is a sun, it serves as the lamp.
#pragma once

#include "engine/model/ShapePicture.h"
#include "game/Engine.h"

class LightingSwitcher : public Component {
 public:
  struct SkyboxLightingPair {
    Color background{0, 0, 0, 1};
    Ref<Object> lightingObject;  // active only in this lighting; may be null
    Ref<Object> camera;          // camera for this lighting; null keeps the current one
    Vector3 lamp{0, 0, -1};      // direction to the lamp, relative to the picture
    Vector3 sunEulerAngles{0};   // the sun shines along its z axis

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
