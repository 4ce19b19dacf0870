// The car that is seen, in its garage: a picture that fills the screen behind all else.
#pragma once

#include "engine/model/ShapePicture.h"
#include "engine/ui/Group.h"
#include "game/cars/model/CarFile.h"
#include "game/cars/model/CarModel.h"

class CarScene : public Component {
 public:
  Ref<ShapePicture> picture;
  Ref<Transform> eye;    // the picture's
  Ref<Group> look;       // of all of it
  Ref<Transform> space;  // holds the solid things; a metre is a unit there

  Ref<CarModel> carModel;
  Ref<Object> sprayCan;  // held before the eye; hidden until somebody needs it

  // Fills the empty scene with a car, and shows what the player has of it.
  void Build(const CarFile& file);

  // The angles are those of the setting, or what the player has made of them.
  void LookFrom(const CarCameraSettings& setting, float horizontalAngle, float verticalAngle);
  void LookFrom(const CarCameraSettings& setting) {
    LookFrom(setting, setting.startHorizontalAngle, setting.startVerticalAngle);
  }

  FIELDS(picture, eye, look, space)
};
