// Fits a part that was just bought to the car. Old pieces are unscrewed and taken off. New ones are put in
// their places, by hand or by themselves, and screwed on. At the end the player chooses how they look.
#pragma once

#include <functional>

#include "game/cars/model/CarModel.h"

// What the fitting needs from the screen that shows the car. All places are in the world of the car.
class FittingScreen {
 public:
  struct Drag {
    std::string displayName;             // of the piece: a key of the texts
    Vector3 directionHandlePosition{0};  // where the finger takes it ...
    Vector3 buttonHandlePosition{0};     // ... and where it belongs
    std::function<void(float)> onDrag;   // told how much of the way is left: from 1 to 0
    float minDistance = 0;               // when only this much of the way is left, it has arrived
  };

  virtual ~FittingScreen() = default;

  virtual void AnimateIntoSettings(const CarCameraSettings& settings) = 0;

  virtual void ShowSingleLine(const std::string& line) = 0;  // a key of the texts; it stays until HideLine
  virtual void HideLine() = 0;

  virtual Steps PutByHand(Drag drag) = 0;  // ends when the piece is in its place

  // Whether a finger is held on the car. After ForgetFingers, a finger that is still down doesn't count until
  // it is lifted and pressed again.
  virtual bool IsPressed() const = 0;
  virtual void ForgetFingers() = 0;

  virtual void ShowTutorialHand(Vector3 place) = 0;  // shows a hand that presses there
  virtual void HideTutorialHand() = 0;

  virtual Steps ChooseVariation(CarModelInfo::VariantGroup& group) = 0;  // ends when the player is done
};

// If the sequence is dropped half-way, call CarModel::InitForRuntime, so that the car is shown correctly.
Steps AnimateIn(CarModelPart& part, FittingScreen& screen);
