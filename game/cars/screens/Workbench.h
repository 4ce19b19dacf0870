// What the player sees and does while a new part is put on the car (CarFitting.h): the view, the words, the
// piece that a finger holds, the spray can, the hand that points, and the colours to choose from.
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

  void PutAway();  // closes all of this when the car is unloaded
  void GoOn();     // called for the back key: does the current step for the player

  void OnLateFrame() override;  // keeps the hand at its place while the car turns

  FIELDS(camera, inputHandler, talkingDialog, confirmPurchase, variationPanel, tutorialHand, sprayTool)

 private:
  Vector3 pointedAt_{0};
  bool isTurning_ = false;  // a nut is turned without a finger

  void PlaceHand();
};
