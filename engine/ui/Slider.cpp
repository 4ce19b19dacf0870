#include "engine/ui/Slider.h"

#include "engine/draw/Drawable.h"

namespace engine {

void Slider::SetValue(float to) {
  to = std::clamp(to, std::min(min, max), std::max(min, max));
  if (value == to) return;
  value = to;
  Show();
  onChange.Run(value);
}

void Slider::OnFieldsWritten() {
  Show();
}

void Slider::Show() {
  float part = InverseLerp(min, max, value);
  if (fill) {
    fill->SetAnchors({0, fill->anchorMin.y}, {part, fill->anchorMax.y});
    if (auto* shown = fill->object().Get<Drawable>()) shown->visible = part > 0;
  }
  if (knob) knob->SetAnchors({part, knob->anchorMin.y}, {part, knob->anchorMax.y});
}

void Slider::OnPointerDown(const PointerEvent& event) {
  grip_ = 0;
  if (knob) {  // a knob that is touched near its edge must not jump
    auto finger = ScreenToLocal(*knob, event.position);
    if (finger && knob->rect().Contains(*finger)) grip_ = knob->rect().Center().x - finger->x;
  }
  Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) {
  Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
  RectTransform* part = knob ? knob : fill;
  Object* way = part ? part->object().parent() : &object();
  if (!interactable || !way || !way->rect()) return;
  auto finger = ScreenToLocal(*way->rect(), event.position);
  if (!finger) return;
  Rect area = way->rect()->rect();
  SetValue(LerpUnclamped(min, max, InverseLerp(area.x, area.x + area.width, finger->x + grip_)));
}

}  // namespace engine
