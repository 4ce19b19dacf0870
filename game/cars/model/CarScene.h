// The car in its garage, as a picture that fills the screen behind everything else.
#pragma once

#include "engine/model/ShapePicture.h"
#include "engine/ui/Group.h"
#include "game/cars/model/CarFile.h"
#include "game/cars/model/CarModel.h"

class CarScene : public Component {
 public:
  Ref<ShapePicture> picture;
  Ref<Transform> eye;    // the picture's camera
  Ref<Group> look;       // of the whole picture
  Ref<Transform> space;  // holds the solid things; a unit is a metre there

  Ref<CarModel> carModel;
  Ref<Object> sprayCan;  // held in front of the camera; hidden until it is needed

  // Fills the empty scene with a car, and shows the parts that the player owns.
  void Build(const CarFile& file);

  // Places the camera. The angles replace those of the setting, because the player may have turned the car.
  void LookFrom(const CarCameraSettings& setting, float horizontalAngle, float verticalAngle);
  void LookFrom(const CarCameraSettings& setting) {
    LookFrom(setting, setting.startHorizontalAngle, setting.startVerticalAngle);
  }

  FIELDS(picture, eye, look, space)
};
