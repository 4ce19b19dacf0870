#include "game/cars/paint/CarSprayTool.h"

#include "engine/base/Clock.h"
#include "engine/scene/Screen.h"
#include "engine/steps/Answer.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Match3Settings.h"

namespace {

constexpr float brushHardness = 0.01f;  // soft from the middle

// The ball of paint that covers what the player has left out.
constexpr float restSpeed = 10, restSize = 6, restHardness = 0.5f;

// The paint of the finished pieces.
Material* PaintOf(const CarModelPart& part) {
  for (CarModelSubpart* piece : part.subparts) {
    for (const QvPaintableMesh& mesh : QvPaintableMesh::AllBelow(piece->object()))
      return &mesh.shape->MaterialOf(mesh.part);
  }
  return nullptr;
}

// How far a place is beyond the bound: from -1 at the left or lower edge to 1 at the opposite one; 0 within
// the bound.
float Beyond(float place, float bound) {
  return std::copysign(InverseLerp(bound, 1, std::abs(place)), place);
}

}  // namespace

// From the first words to the last piece.

Steps CarSprayTool::Spray(CarModelPart& part, CarScene& scene, SprayingScreen& screen) {
  part.HideSubparts();
  for (Object* sprayed : part.paintTransformations) {
    PaintTransformation& paint = PaintTransformation::Of(*sprayed);
    paint.ClearTexturesToColor({0, 0, 0, 1});
    QvUtil::Show(sprayed);
    if (sprayed == part.paintTransformations.front()) {
      co_await screen.Say(part.partInfo.toSayBefore);
      co_await ChooseColour(part, scene, screen);
    }
    Answer<> done;
    Init({&screen, &scene, &paint, PaintOf(part), done});
    co_await done;
    QvUtil::Hide(this);
    co_await PaintRest(paint);
    QvUtil::Hide(sprayed);
    paint.ReleaseAll();
  }
  part.SetActiveIfOwned();
}

// The can shows each colour that is tried. Choosing one also shows the finished part, so its pieces are
// hidden again in each frame.
Steps CarSprayTool::ChooseColour(CarModelPart& part, CarScene& scene, SprayingScreen& screen) {
  CarModel& car = *part.model;
  auto* group = car.modelInfo.GetVariantGroup(part.partInfo.variantGroupToShowAfterPurchase);
  if (!group) co_return;
  if (auto* place = car.cameraSetups.GetCarCamera(group->cameraName)) screen.AnimateIntoSettings(*place);
  Steps choosing = screen.ChooseVariation(*group);
  for (float time = 0; choosing.Advance(time); time = co_await NextFrame{}) {
    part.HideSubparts();
    can_.Take(scene, PaintOf(part));
    can_.StandAt(OnScreen(*placeToWait), time);
  }
  part.HideSubparts();
}

Steps CarSprayTool::PaintRest(PaintTransformation& paint) {
  for (float size = spraySize; size < restSize; size += restSpeed * co_await NextFrame{})
    paint.RenderSphere({lastPoint_, {}, size, restHardness});
}

// Spraying by hand.

void CarSprayTool::Init(InitArguments arguments) {
  initArguments = std::move(arguments);
  CarScene& scene = *initArguments.scene;
  Material& paint = *initArguments.paint;
  initArguments.paintTransformation->SetPaint(paint);
  can_.Take(scene, &paint);
  hasNewPaint_ = false;
  currentFillPercentage = 0;

  QvUtil::Show(this);
  sprayTool->Init({this, &CarSprayTool::OnDrag});
  sprayTool->transform().SetLocalPosition(Vector3(0));
  LookForCar(scene, PlaceOfCan());
  Material& cloud = sprayTool->sprayParticleSystem->OwnMaterial();
  cloud.SetColor("body", paint.color);
  cloud.SetColor("light", paint.GetColor("light"));
  tutorialHand->Show({.endLocalPosition = wayOfHand,
                      .repeat = true,
                      .settings = QvMatch3::Match3Settings::instance()->tutorialHandSettings});
  UpdateFill(0);
}

void CarSprayTool::ButtonCallback_OnFinish() {
  QvUtil::Call(initArguments.onDone);
}

void CarSprayTool::UpdateFill(float percentage) {
  const float fill = fillTreshold > 0 ? Clamp01(percentage / fillTreshold) : 0;
  fillBar->SetValue(fill);
  QvUtil::ChangeText(fillText, QvFormat::FormatPercent(fill) + "%");
}

void CarSprayTool::OnFrame() {
  if (!initArguments.scene) return QvUtil::Hide(this);  // another car has replaced this one
  if (std::exchange(hasNewPaint_, false)) {
    currentFillPercentage = initArguments.paintTransformation->FillPercent();
    UpdateFill(currentFillPercentage);
  }
  if (sprayTool->isDragging()) return HandleCamera(sprayTool->lastScreenPosition());
  if (currentFillPercentage >= fillTreshold) QvUtil::Call(initArguments.onDone);
}

std::optional<Hit> CarSprayTool::LookForCar(const CarScene& scene, Vector2 screenPosition) {
  const auto hit = scene.picture->Touch(screenPosition);
  if (hit && PartCollider::Of(*hit->shape).part) {
    lastPoint_ = hit->place;
    ahead_ = scene.eye->ToLocal(lastPoint_).z;
  }
  return hit;
}

void CarSprayTool::OnDrag(Vector2 screenPosition) {
  if (const auto hit = LookForCar(*initArguments.scene, screenPosition)) HandleHitPoint(hit->place);
}

void CarSprayTool::HandleHitPoint(Vector3 point) {
  if (!initArguments.paintTransformation) return;
  initArguments.paintTransformation->RenderSphere({point, {}, spraySize, brushHardness});
  hasNewPaint_ = true;
}

// A finger that rests near the edge also paints what passes below it.
void CarSprayTool::HandleCamera(Vector2 screenPosition) {
  const Vector2 place = screenPosition / Screen::Size() * 2.0f - 1.0f;
  const Vector2 speed(Beyond(place.x, viewportBoundsX) * viewportSpeed.x,
                      Beyond(place.y, viewportBoundsY) * viewportSpeed.y);
  if (speed == Vector2(0)) return;
  initArguments.screen->Turn(speed * Clock::FrameTime());
  OnDrag(screenPosition);
}

Vector2 CarSprayTool::OnScreen(const Transform& place) {
  return Vector2(place.Position()) + Screen::Size() / 2.0f;
}

void CarSprayTool::OnLateFrame() {
  if (!initArguments.scene) return;
  can_.PointAt(PlaceOfCan(), ahead_, Clock::FrameTime());
  const Vector2 nozzle(initArguments.scene->picture->ToScreen(can_.nozzle()));
  sprayTool->SprayFrom(Vector3(nozzle - Screen::Size() / 2.0f, 0));
}
