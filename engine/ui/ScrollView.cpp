#include "engine/ui/ScrollView.h"

#include "engine/base/Clock.h"
#include "engine/ui/Element.h"

namespace engine {
namespace {

constexpr float stiffness = 14;    // of the spring that pulls the content back, per second
constexpr float slowest = 8;       // units per second; slower content stops
constexpr float softness = 0.55f;  // how much of a drag the content follows just beyond its end

// How far content moves when dragged beyond its end: ever less, and never more than the window's length.
float Soften(float beyond, float length) {
  float way = (1 - 1 / (std::abs(beyond) * softness / length + 1)) * length;
  return std::copysign(way, beyond);
}

// The inverse of Soften: the drag for a visible distance beyond the end.
float Harden(float shown, float length) {
  float beyond = (1 / (1 - std::min(std::abs(shown) / length, 0.99f)) - 1) * length / softness;
  return std::copysign(beyond, shown);
}

}  // namespace

std::optional<Rect> ScrollView::Clip() const {
  if (RectTransform* rect = object().rect()) return rect->rect();
  return {};
}

void ScrollView::OnCreated() {
  if (!object().Get<Element>()) object().Add<TouchArea>();  // catches drags that begin between the parts
  if (!object().rect()) content = nullptr;                  // the element has logged the error
}

void ScrollView::OnDisabled() {
  pointer_.reset();
  speed_ = {0, 0};
}

void ScrollView::SetPlace(Vector2 place) {
  if (place != Place()) content->SetLocalPosition({place, content->position.z});
  written_ = Place();
}

// If other code has moved the content, a glide ends, and a drag continues from the new place.
void ScrollView::SeeWhetherMoved() {
  Vector2 way = Place() - written_;
  if (way == Vector2(0)) return;
  written_ = Place();
  rest_ = pointer_ ? rest_ + way : written_;
  start_ += way;
  last_ += way;
  speed_ = {0, 0};
}

void ScrollView::ScrollTo(Vector2 part) {
  if (!content) return;
  Rect window = object().rect()->rect(), inside = content->rect();
  Vector2 place = Place();
  for (int axis : {0, 1}) {
    if (!Moves(axis)) continue;
    float low = window.Min()[axis] - inside.Min()[axis] * content->scale[axis];
    float high = window.Max()[axis] - inside.Max()[axis] * content->scale[axis];
    place[axis] = Lerp(low, high, part[axis]);
  }
  content->SetLocalPosition({place, content->position.z});
  speed_ = {0, 0};
}

float ScrollView::Length(int axis) const {
  Rect window = object().rect()->rect();
  return axis == 0 ? window.width : window.height;
}

bool ScrollView::Moves(int axis) const {
  Rect inside = content->rect();
  if (!(axis == 0 ? horizontal : vertical)) return false;
  return (axis == 0 ? inside.width : inside.height) * content->scale[axis] > Length(axis);
}

// The distance from place back to where the content fills the window or, if it is smaller, lies within it.
float ScrollView::Back(int axis, float place) const {
  Rect window = object().rect()->rect(), inside = content->rect();
  float low = place + inside.Min()[axis] * content->scale[axis] - window.Min()[axis];
  float high = place + inside.Max()[axis] * content->scale[axis] - window.Max()[axis];
  if (low > high) std::swap(low, high);
  float back = low > 0 ? -low : high < 0 ? -high : 0;
  return std::abs(back) < 0.01f ? 0 : back;
}

// The nearest place at which a part is in the middle of the window, or as close to it as the ends allow.
float ScrollView::Centred(int axis, float place) const {
  float middle = object().rect()->rect().Center()[axis];
  std::optional<float> nearest;
  for (Object* part : content->object().children()) {
    RectTransform* rect = part->activeSelf() ? part->rect() : nullptr;
    if (!rect) continue;
    float centre = rect->LocalPosition()[axis] + rect->rect().Center()[axis] * rect->scale[axis];
    float centred = middle - centre * content->scale[axis];
    if (!nearest || std::abs(centred - place) < std::abs(*nearest - place)) nearest = centred;
  }
  place = nearest.value_or(place);
  return place + Back(axis, place);
}

void ScrollView::OnDragPossible(const PointerEvent&) {
  speed_ = {0, 0};
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
  auto finger = ScreenToLocal(transform(), event.position);
  if (pointer_ || !content || !finger) return;
  pointer_ = event.pointer;
  finger_ = *finger;
  start_ = last_ = written_ = Place();
  for (int axis : {0, 1}) {  // content that is caught beyond its end must not jump
    float back = Back(axis, start_[axis]);
    if (back) start_[axis] += back - Harden(back, Length(axis));
  }
}

void ScrollView::OnDrag(const PointerEvent& event) {
  auto finger = ScreenToLocal(transform(), event.position);
  if (pointer_ != event.pointer || !content || !finger) return;
  SeeWhetherMoved();
  Vector2 place = Place();
  for (int axis : {0, 1}) {
    if (!Moves(axis)) continue;
    float wanted = start_[axis] + (*finger)[axis] - finger_[axis], back = Back(axis, wanted);
    place[axis] = back ? wanted + back - Soften(back, Length(axis)) : wanted;
  }
  SetPlace(place);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
  if (pointer_ != event.pointer) return;
  pointer_.reset();
  if (!centresParts || !content) return;
  for (int axis : {0, 1}) {  // measured from the previous target: two quick swipes move two parts
    if (!Moves(axis)) continue;
    float way = Place()[axis] - start_[axis], most = Length(axis) / 2;
    rest_[axis] = Centred(axis, rest_[axis] + way + std::clamp(speed_[axis], -most, most));
  }
}

void ScrollView::OnLateFrame() {
  float time = Clock::UnscaledFrameTime();
  if (!content || time <= 0) return;
  SeeWhetherMoved();
  Vector2 place = Place();
  if (pointer_) {
    speed_ = Lerp(speed_, (place - last_) / time, time * 20);
    last_ = place;
    return;
  }
  for (int axis : {0, 1}) {
    if (!(axis == 0 ? horizontal : vertical)) continue;
    float& speed = speed_[axis];
    float back = Back(axis, place[axis]);
    if (!back && centresParts) back = rest_[axis] - place[axis];
    if (back) {  // a critically damped spring, solved for this time
      float rest = place[axis] + back, push = speed - stiffness * back, fade = std::exp(-stiffness * time);
      float away = (push * time - back) * fade;
      speed = (speed - stiffness * push * time) * fade;
      if (std::abs(away) < 0.5f && std::abs(speed) < slowest) away = speed = 0;
      place[axis] = rest + away;
    } else if (speed) {
      place[axis] += speed * time;
      speed *= std::exp(-time / glideTime);
      if (std::abs(speed) < slowest) speed = 0;
    }
  }
  SetPlace(place);
}

}  // namespace engine
