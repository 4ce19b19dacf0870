// How a part that was just bought comes onto the car: old pieces are unscrewed and taken off, new ones are
// put where they belong, by hand or by themselves, and screwed on. At the end one chooses how they look.
#pragma once

#include <functional>

#include "game/cars/model/CarModel.h"

// What that asks of the screen which shows the car. All places are in the world of the car.
class FittingScreen {
 public:
  struct Drag {
    std::string displayName;             // of the piece: a key of the texts
    Vector3 directionHandlePosition{0};  // where the finger takes it ...
    Vector3 buttonHandlePosition{0};     // ... and where it belongs
    std::function<void(float)> onDrag;   // so much of the way is left: from 1 to 0
    float minDistance = 0;               // with so much left it is there
  };

  virtual ~FittingScreen() = default;

  virtual void AnimateIntoSettings(const CarCameraSettings& settings) = 0;

  virtual void ShowSingleLine(const std::string& line) = 0;  // a key of the texts; it stays
  virtual void HideLine() = 0;

  virtual Steps PutByHand(Drag drag) = 0;  // ends when it is there

  // Whether a finger is held on the car. One that is down while this is forgotten counts again once it was
  // lifted.
  virtual bool IsPressed() const = 0;
  virtual void ForgetFingers() = 0;

  virtual void ShowTutorialHand(Vector3 place) = 0;  // it presses there
  virtual void HideTutorialHand() = 0;

  virtual Steps ChooseVariation(CarModelInfo::VariantGroup& group) = 0;  // ends when the player has enough
};

// Whoever drops the sequence half-way shows the car anew (CarModel::InitForRuntime).
Steps AnimateIn(CarModelPart& part, FittingScreen& screen);
