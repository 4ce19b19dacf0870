// Places from which a car is looked at. The camera stands on a sphere around what it looks at.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"
#include "game/Engine.h"

struct CarCameraSettings {
  std::string settingsName;
  float cameraDistance = 0;  // along its way of looking: below 0, since it stands before what it looks at
  QvMatch3::FloatRange verticalAngleRange;  // degrees, while the player turns it
  float fov = 33;                           // degrees, over the middle 1920 units
  float startVerticalAngle = 0, startHorizontalAngle = 0;
  float horizontalAngleSpeed = 0, verticalAngleSpeed = 0;  // degrees a pixel
  bool enableRotationCenter = false;                       // else it looks at the car's place
  Vector3 rotationCenter{0};
  bool changeAnglesAtStart = false;  // who goes there turns, too; else only comes as near

  FIELDS(settingsName, cameraDistance, verticalAngleRange, fov, startVerticalAngle, startHorizontalAngle,
         horizontalAngleSpeed, verticalAngleSpeed, enableRotationCenter, rotationCenter, changeAnglesAtStart)
};

struct CameraSetups {
  std::vector<CarCameraSettings> cameraSettings;  // the first one is the standard

  CarCameraSettings* GetCarCamera(const std::string& name) {  // none when there is no such one
    const auto found = std::ranges::find(cameraSettings, name, &CarCameraSettings::settingsName);
    return found == cameraSettings.end() ? nullptr : &*found;
  }

  FIELDS(cameraSettings)
};

// For a car that has no place of that name itself.
struct CarSettings {
  std::string carName;
  std::vector<CarCameraSettings> carCameraSettings;

  FIELDS(carName, carCameraSettings)
};
