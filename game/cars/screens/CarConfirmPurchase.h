// A piece of a car in a hand: the finger that drags it to its seat, or off it, holds the piece itself. Let go
// on the way, it waits there.
#pragma once

#include "game/cars/model/CarFitting.h"
#include "game/cars/screens/CarCamera.h"
#include "game/home/DragToConfirm.h"

class CarConfirmPurchase : public DragToConfirm {
 public:
  Ref<CarCamera> camera;

  Steps Show(FittingScreen::Drag drag);  // ends when the piece is there

  void OnLateFrame() override;

  FIELDS_WITH(DragToConfirm, camera)

 protected:
  Vector3 TargetPlace() const override;
  void PlaceSource() override;
  bool IsTargetIn() const override;
  void OnMoved() override;
  void OnConfirmed() override;
  void OnCancelled() override { isDone_ = true; }  // it goes by itself

 private:
  FittingScreen::Drag drag_;
  float left_ = 1;  // of its way
  bool isDone_ = false;

  float DistancePercent() const;
};
