// Lets the player drag a piece of a car to its seat, or off it. The finger holds the piece itself. If it is
// let go on the way, the piece waits there.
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
  void OnCancelled() override { isDone_ = true; }  // the piece moves by itself

 private:
  FittingScreen::Drag drag_;
  float left_ = 1;  // how much of its way is left
  bool isDone_ = false;

  float DistancePercent() const;
};
