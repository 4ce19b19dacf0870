// Camera settings for looking at a car. The camera moves on a sphere around the point that it looks at.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"
#include "game/Engine.h"

struct CarCameraSettings {
  std::string settingsName;
  float cameraDistance = 0;  // from the point that it looks at, in the direction of view; so it is negative
  QvMatch3::FloatRange verticalAngleRange;  // degrees, while the player turns it
  float fov = 33;                           // degrees, over the middle 1920 units
  float startVerticalAngle = 0, startHorizontalAngle = 0;
  float horizontalAngleSpeed = 0, verticalAngleSpeed = 0;  // degrees a pixel
  bool enableRotationCenter = false;                       // otherwise it looks at the car's origin
  Vector3 rotationCenter{0};
  bool changeAnglesAtStart = false;  // going there also sets the angles

  FIELDS(settingsName, cameraDistance, verticalAngleRange, fov, startVerticalAngle, startHorizontalAngle,
         horizontalAngleSpeed, verticalAngleSpeed, enableRotationCenter, rotationCenter, changeAnglesAtStart)
};

struct CameraSetups {
  std::vector<CarCameraSettings> cameraSettings;  // the first one is the standard

  CarCameraSettings* GetCarCamera(const std::string& name) {  // may be null
    const auto found = std::ranges::find(cameraSettings, name, &CarCameraSettings::settingsName);
    return found == cameraSettings.end() ? nullptr : &*found;
  }

  FIELDS(cameraSettings)
};

// More camera settings for a car. If its model has one of the same name, the model's is used.
struct CarSettings {
  std::string carName;
  std::vector<CarCameraSettings> carCameraSettings;

  FIELDS(carName, carCameraSettings)
};
