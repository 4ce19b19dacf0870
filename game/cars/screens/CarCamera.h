// Walks around the car: as a finger drags it, and by itself to the places from which it is to be seen
// (CarCameraSettings.h). While it goes somewhere, no finger turns it.
#pragma once

#include "engine/steps/Runner.h"
#include "game/cars/model/CarScene.h"
#include "game/core/InputHandler.h"

class CarCamera : public Component {
 public:
  // How it rolls on when a fling is over. A speed is in pixels for each sixtieth of a second.
  struct InertiaSettings {
    float maxVelocity = 8;
    float dragSpeed = 1;         // share of the speed that is lost in a second, while it is high
    float minInertia = 1;        // slower, and it stands
    float affinityToNew = 0.5f;  // how much the last movement counts

    FIELDS(maxVelocity, dragSpeed, minInertia, affinityToNew)
  };

  InertiaSettings inertiaSettings;
  Ref<InputHandler> inputHandler;

  void Init(CarScene& shown);  // at the standard place
  CarModel* car() const { return scene_ ? scene_->carModel.get() : nullptr; }

  // Answers none where the car has no such place: then it stays.
  CarCameraSettings* GetCarCamera(const std::string& name) const;

  void AnimateIntoSettings(const CarCameraSettings& settings) {
    AnimateIntoSettings(settings, settings.changeAnglesAtStart);
  }
  void AnimateIntoSettings(const CarCameraSettings& settings,
                           bool updateAngle);  // else it only comes as near
  void SetStandardSettings() { AnimateIntoSettings(standard(), false); }

  void Move(Vector2 distance);  // a finger's, in pixels

  // Where something of the car is seen: on the screen, as a pointer has it, with its depth; and as a place of
  // the interface.
  Vector3 ToScreen(Vector3 ofCar) const { return scene_->picture->ToScreen(ofCar); }
  Vector3 PlaceOf(Vector3 ofCar) const;
  static Vector2 OnScreen(Vector3 ofInterface);

  bool IsFacing(Vector3 forward) const;  // what looks that way shows itself to the player

  void OnFrame() override;

  FIELDS(inertiaSettings, inputHandler)

 private:
  struct Angles {
    float horizontal = 0, vertical = 0;  // degrees
  };
  struct Drag {
    bool isDown = false;
    int touchId = 0;
    Vector2 lastPosition{0};
    Vector2 inertia{0};
  };

  Ref<CarScene> scene_;
  CarCameraSettings used_;  // where it is now, also half-way to another place
  Angles angles_;
  Drag drag_;
  Runner animation_;

  const CarCameraSettings& standard() const { return scene_->carModel->cameraSetups.cameraSettings.front(); }
  void Place() { scene_->LookFrom(used_, angles_.horizontal, angles_.vertical); }
  void Follow(InputHandler::PointerData& finger);
  void RollOn();
  Steps Blend(CarCameraSettings to, bool updateAngle);
};
