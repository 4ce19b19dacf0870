// The can that a part is sprayed with, until enough of it is painted:
//
//   a colour is chosen, and can, cloud and paint have it
//     -> where a finger drags the can, a ray meets the car: paint around that place
//     -> near the edge of the screen the car turns, since one side is never enough
//     -> lifted with enough of it painted: the rest follows by itself, and the part is done
#pragma once

#include "engine/steps/Steps.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/cars/model/CarFitting.h"
#include "game/cars/paint/CarSprayToolTarget.h"
#include "game/cars/paint/PaintTransformation.h"
#include "game/cars/paint/SprayCan.h"
#include "game/shell/TutorialHandController.h"

// What that asks of the screen which shows the car, besides what every new part does.
class SprayingScreen : public FittingScreen {
 public:
  virtual Steps Say(std::vector<std::string> lines) = 0;  // keys of the texts; ends when they have been read
  virtual void Turn(Vector2 distance) = 0;  // the car, as a finger does that is dragged so many pixels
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
  Vector3 wayOfHand{0};  // that it shows, from where the can waits

  // How the car turns: from so far on the way from the middle to an edge, and how fast there, in pixels a
  // second of a finger that drags it.
  float viewportBoundsX = 0.5f, viewportBoundsY = 0.9f;
  Vector3 viewportSpeed{1};

  float fillTreshold = 0.8f;  // so much of it painted is enough
  float spraySize = 0.5f;     // metres around the place that is hit

  // A bought part, from its first words to its last piece. Whoever drops this half-way hides the tool and
  // shows the car anew (CarModel::InitForRuntime).
  Steps Spray(CarModelPart& part, CarScene& scene, SprayingScreen& screen);

  void Init(InitArguments arguments);

  void ButtonCallback_OnFinish();  // the player finds it enough

  void OnFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override { can_.Hide(); }

  HANDLERS(ButtonCallback_OnFinish)
  FIELDS(fillBar, fillText, sprayTool, placeToWait, tutorialHand, wayOfHand, viewportBoundsX, viewportBoundsY,
         viewportSpeed, fillTreshold, spraySize)

 private:
  InitArguments initArguments;
  float currentFillPercentage = 0;
  bool hasNewPaint_ = false;  // since that was found out
  Vector3 lastPoint_{0};      // of the car, below the can
  float ahead_ = 11;          // of the eye: how far that was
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
