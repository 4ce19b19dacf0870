// The spray can with which the player paints a part:
//
//   the player chooses a colour
//     -> a finger drags the can: the car is painted around the place at which the can points
//     -> near the edge of the screen the car turns, so that all its sides can be painted
//     -> the finger is lifted and enough is painted: the rest is painted by itself, and the part is done
#pragma once

#include "engine/steps/Steps.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/cars/model/CarFitting.h"
#include "game/cars/paint/CarSprayToolTarget.h"
#include "game/cars/paint/PaintTransformation.h"
#include "game/cars/paint/SprayCan.h"
#include "game/shell/TutorialHandController.h"

// What spraying needs from the screen that shows the car, besides what every new part needs.
class SprayingScreen : public FittingScreen {
 public:
  virtual Steps Say(std::vector<std::string> lines) = 0;  // keys of the texts; ends when they have been read
  virtual void Turn(Vector2 distance) = 0;  // turns the car as if a finger dragged it so many pixels
};

class CarSprayTool : public Component {
 public:
  struct InitArguments {
    SprayingScreen* screen = nullptr;
    Ref<CarScene> scene;
    Ref<PaintTransformation> paintTransformation;
    Ref<Material> paint;
    Callback<> onDone;
  };

  Ref<Slider> fillBar;
  Ref<Label> fillText;
  Ref<CarSprayToolTarget> sprayTool;
  Ref<Transform> placeToWait;  // of the can's nozzle, beside the colours
  Ref<TutorialHandController> tutorialHand;
  Vector3 wayOfHand{0};  // how far the tutorial's hand moves

  // The car turns while the finger is near an edge of the screen: beyond these shares of the way from the
  // middle to the edge. At the edge, it turns as if a finger dragged it by viewportSpeed pixels a second.
  float viewportBoundsX = 0.5f, viewportBoundsY = 0.9f;
  Vector3 viewportSpeed{1};

  float fillTreshold = 0.8f;  // the share that must be painted
  float spraySize = 0.5f;     // metres around the place that is hit

  // Lets the player paint a part that was just bought, and then shows the finished part. If this is dropped
  // half-way, hide the tool and call CarModel::InitForRuntime, so that the car is shown correctly.
  Steps Spray(CarModelPart& part, CarScene& scene, SprayingScreen& screen);

  void Init(InitArguments arguments);

  void ButtonCallback_OnFinish();  // ends the spraying; the rest is painted by itself

  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override { can_.Hide(); }

  HANDLERS(ButtonCallback_OnFinish)
  FIELDS(fillBar, fillText, sprayTool, placeToWait, tutorialHand, wayOfHand, viewportBoundsX, viewportBoundsY,
         viewportSpeed, fillTreshold, spraySize)

 private:
  InitArguments initArguments;
  float currentFillPercentage = 0;
  bool hasNewPaint_ = false;  // since currentFillPercentage was measured
  Vector3 lastPoint_{0};      // the place on the car at which the can last pointed
  float ahead_ = 11;          // lastPoint_'s distance in front of the camera
  SprayCan can_;

  Steps ChooseColour(CarModelPart& part, CarScene& scene, SprayingScreen& screen);
  Steps PaintRest(PaintTransformation& paint);

  void UpdateFill(float percentage);
  std::optional<Hit> LookForCar(const CarScene& scene, Vector2 screenPosition);
  void OnDrag(Vector2 screenPosition);
  void HandleHitPoint(Vector3 point);
  void HandleCamera(Vector2 screenPosition);
  Vector2 PlaceOfCan() const { return OnScreen(sprayTool->transform()); }  // where its paint lands
  static Vector2 OnScreen(const Transform& place);
};
