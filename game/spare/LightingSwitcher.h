// Shows a scene in one light after the other, to compare them. A light is the lamp of the picture, what is
// behind all, and an object with whatever else belongs to it, like things that glow.
#pragma once

#include "engine/model/ShapePicture.h"
#include "game/Engine.h"

class LightingSwitcher : public Component {
 public:
  struct SkyboxLightingPair {
    Color background{0, 0, 0, 1};
    Ref<Object> lightingObject;  // or none; active in this light alone
    Vector3 lamp{0, 0, -1};      // the way to it, as the picture has it

    FIELDS(background, lightingObject, lamp)
  };

  int startingIndex = 0;
  Ref<ShapePicture> picture;
  std::vector<SkyboxLightingPair> treatments;

  void OnStarted() override;
  void CycleTreatments();

  HANDLERS(CycleTreatments)
  FIELDS(startingIndex, picture, treatments)

 private:
  int currentIndex_ = 0;

  void Show(int index);
};
