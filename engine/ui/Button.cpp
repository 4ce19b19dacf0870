#include "engine/ui/Button.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

namespace engine {

void Button::SetInteractable(bool to) {
  interactable = to;
  ShowLook();
}

void Button::OnEnabled() {
  own_ = written_ = transform().scale;
  ShowLook();
}

void Button::OnDisabled() {
  held_ = false;
  SetDepth(0);
  Enter(Phase::Resting);
}

void Button::OnPointerDown(const PointerEvent&) {
  if (!interactable) return;
  held_ = true;
  from_ = depth_;
  Enter(Phase::GoingDown);
}

void Button::OnPointerUp(const PointerEvent&) {
  held_ = false;
}

void Button::OnPointerClick(const PointerEvent&) {
  if (interactable) onClick.Run();
}

// Even after a very short touch, the button goes all the way down before it comes up again. Otherwise a quick
// tap would not be visible.
void Button::OnLateFrame() {
  if (phase_ == Phase::Resting) return;
  time_ += Clock::UnscaledFrameTime();
  if (phase_ == Phase::GoingDown) {
    SetDepth(Lerp(from_, 1.0f, press.Evaluate(time_)));
    if (!held_ && time_ >= press.Duration()) Enter(Phase::ComingUp);
  } else {
    SetDepth(release.Evaluate(time_));
    if (time_ >= release.Duration()) Enter(Phase::Resting);
  }
}

void Button::Enter(Phase phase) {
  phase_ = phase;
  time_ = 0;
  ShowLook();
}

void Button::SetDepth(float depth) {
  depth_ = depth;
  Vector3 now = transform().scale;
  if (now != written_) own_ = now;
  written_ = own_ * (1 + (pressedScale - 1) * depth);
  if (now != written_) transform().SetLocalScale(written_);
}

void Button::ShowLook() {
  const Look& look = !interactable ? disabled : phase_ == Phase::GoingDown ? pressed : Look{};
  Image* face = image ? image.get() : object().Get<Image>();
  if (face) face->Wear(look.sprite, look.tint);
  if (label) label->Wear(look.outline);
}

}  // namespace engine
