// Moves the camera around the car: as a finger drags it, and by itself to the places in CarCameraSettings.h.
// While it moves by itself, no finger turns it.
#pragma once

#include "engine/steps/Runner.h"
#include "game/cars/model/CarScene.h"
#include "game/core/InputHandler.h"

class CarCamera : public Component {
 public:
  // How the car goes on turning after a fling. Speeds are in pixels for each sixtieth of a second.
  struct InertiaSettings {
    float maxVelocity = 8;
    float dragSpeed = 1;         // how fast it slows down: share of the current speed per second
    float minInertia = 1;        // below this speed it stops
    float affinityToNew = 0.5f;  // how much the last movement counts

    FIELDS(maxVelocity, dragSpeed, minInertia, affinityToNew)
  };

  InertiaSettings inertiaSettings;
  Ref<InputHandler> inputHandler;

  void Init(CarScene& shown);  // starts at the standard place
  CarModel* car() const { return scene_ ? scene_->carModel.get() : nullptr; }

  // Null if the car has no such place. Then the camera should stay where it is.
  CarCameraSettings* GetCarCamera(const std::string& name) const;

  void AnimateIntoSettings(const CarCameraSettings& settings) {
    AnimateIntoSettings(settings, settings.changeAnglesAtStart);
  }
  // Without updateAngle, the camera keeps its direction.
  void AnimateIntoSettings(const CarCameraSettings& settings, bool updateAngle);
  void SetStandardSettings() { AnimateIntoSettings(standard(), false); }

  void Move(Vector2 distance);  // turns the car as if a finger dragged it so many pixels

  // Where a place of the car is seen. ToScreen returns pixels of the screen, as a pointer has them, and the
  // depth; PlaceOf returns a place of the interface.
  Vector3 ToScreen(Vector3 ofCar) const { return scene_->picture->ToScreen(ofCar); }
  Vector3 PlaceOf(Vector3 ofCar) const;
  static Vector2 OnScreen(Vector3 ofInterface);

  bool IsFacing(Vector3 forward) const;  // whether the player sees the front of what faces that way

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
