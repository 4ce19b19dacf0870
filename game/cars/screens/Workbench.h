// The player's side of a new part that comes onto the car (CarFitting.h): from where it is seen, what is
// said, the piece that a finger holds, the can it sprays with, the hand that points, and the colours to
// choose from.
#pragma once

#include "game/cars/paint/CarSprayTool.h"
#include "game/cars/screens/CarConfirmPurchase.h"
#include "game/cars/screens/CarVariationPanel.h"
#include "game/cars/screens/TalkingDialog.h"

class Workbench : public Component, public SprayingScreen {
 public:
  Ref<CarCamera> camera;
  Ref<InputHandler> inputHandler;
  Ref<TalkingDialog> talkingDialog;
  Ref<CarConfirmPurchase> confirmPurchase;
  Ref<CarVariationPanel> variationPanel;
  Ref<TutorialHandController> tutorialHand;
  Ref<CarSprayTool> sprayTool;

  void AnimateIntoSettings(const CarCameraSettings& settings) override {
    camera->AnimateIntoSettings(settings);
  }
  void ShowSingleLine(const std::string& line) override { talkingDialog->ShowSingleLine(line); }
  void HideLine() override { talkingDialog->Hide(); }
  Steps PutByHand(Drag drag) override { return confirmPurchase->Show(std::move(drag)); }
  bool IsPressed() const override { return isTurning_ || inputHandler->IsAnyDown(); }
  void ForgetFingers() override;
  void ShowTutorialHand(Vector3 place) override;
  void HideTutorialHand() override { tutorialHand->Hide(); }
  Steps ChooseVariation(CarModelInfo::VariantGroup& group) override;

  Steps Say(std::vector<std::string> lines) override {
    return talkingDialog->DoShow({.thingsToSay = std::move(lines)});
  }
  void Turn(Vector2 distance) override { camera->Move(distance); }

  void PutAway();  // all that is open for a car that goes
  void GoOn();     // the back key: what the player is asked to do happens by itself

  void OnLateFrame() override;  // the hand stays at its place while the car turns

  FIELDS(camera, inputHandler, talkingDialog, confirmPurchase, variationPanel, tutorialHand, sprayTool)

 private:
  Vector3 pointedAt_{0};
  bool isTurning_ = false;  // a screw, without a finger

  void PlaceHand();
};
