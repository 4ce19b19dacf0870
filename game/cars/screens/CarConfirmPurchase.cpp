#include "game/cars/screens/CarConfirmPurchase.h"

#include "game/core/QvUtil.h"

namespace {

constexpr float nearEnough = 0.3f;  // share of its way: a piece that is let go there is in its place

}  // namespace

Steps CarConfirmPurchase::Show(FittingScreen::Drag drag) {
  drag_ = std::move(drag);
  left_ = 1;
  isDone_ = false;
  ShowDrag(drag_.displayName, 0, false);
  while (!isDone_) co_await NextFrame{};
}

// Both ends follow the car while it turns.
void CarConfirmPurchase::OnLateFrame() {
  DragToConfirm::OnLateFrame();
  if (!isDraging()) PlaceSource();
}

Vector3 CarConfirmPurchase::TargetPlace() const {
  return camera->PlaceOf(drag_.buttonHandlePosition);
}

void CarConfirmPurchase::PlaceSource() {
  dragSourceRectTransform->SetPosition(
      camera->PlaceOf(Lerp(drag_.buttonHandlePosition, drag_.directionHandlePosition, left_)));
  PointArrow();
}

// How much of the piece's way is left at the finger's place. It is first measured on the screen, and then
// corrected for perspective.
float CarConfirmPurchase::DistancePercent() const {
  const Vector3 seat = camera->ToScreen(drag_.buttonHandlePosition);
  const Vector3 outside = camera->ToScreen(drag_.directionHandlePosition);
  const Vector2 way = Vector2(outside) - Vector2(seat);
  const float length = glm::dot(way, way);
  if (length <= 0) return 0;
  const Vector2 finger = camera->OnScreen(dragButton->transform().Position() - dragButton->grip());
  const float seen = glm::dot(finger - Vector2(seat), way) / length;
  const float depth = outside.z - seen * (outside.z - seat.z);
  return depth > 0 ? seen * seat.z / depth : 1;
}

bool CarConfirmPurchase::IsTargetIn() const {
  return drag_.onDrag ? left_ <= nearEnough : DragToConfirm::IsTargetIn();
}

void CarConfirmPurchase::OnMoved() {
  left_ = Clamp01(DistancePercent());
  if (drag_.onDrag) drag_.onDrag(left_);
  if (drag_.onDrag && left_ <= drag_.minDistance) OnPurchaseConfirmed();
}

void CarConfirmPurchase::OnConfirmed() {
  isDone_ = true;
  HideDrag();
}
