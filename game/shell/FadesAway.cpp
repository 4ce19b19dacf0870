#include "game/shell/FadesAway.h"

#include "engine/scene/Object.h"
#include "engine/ui/Backdrop.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rows.h"
#include "game/shell/FadingPicture.h"

namespace {

// The copy includes only visible components and those that animate its exit. Any others would start again in
// it.
bool BelongsToPicture(const Component& component) {
  if (FadingPicture::Shows(component)) return true;
  if (dynamic_cast<const Animator*>(&component)) return component.object().Get<FadingLook>();
  return dynamic_cast<const FadingLook*>(&component) || dynamic_cast<const Rows*>(&component);
}

}  // namespace

void FadesAway::OnDisabled() {
  Object* beside = object().parent();
  const bool isSeen = look && look->object().activeSelf();
  if (!isSeen || !beside || !beside->active()) return;  // nothing to show, or the whole screen is closing
  Object* picture = look->object().Copy(beside, false, BelongsToPicture);
  picture->SetIndex(object().Index() + 1);
  picture->Add<TouchArea>();  // keeps a second tap from what is behind it
  auto *shown = look->object().GetBelow<Backdrop>(), *copied = picture->GetBelow<Backdrop>();
  if (shown && copied) copied->ShowSameAs(*shown);  // a new backdrop would differ: the scene moves on
  picture->Get<FadingLook>()->Leave();
}

FadingLook* FadesAway::LookOf(const Object* screen) {
  auto* fading = screen ? screen->Get<FadesAway>() : nullptr;
  return fading ? fading->look.get() : nullptr;
}

bool FadingLook::hidesByAndBy() const {
  const auto* animator = object().Get<Animator>();
  const bool hasWayIn = animator && animator->animation && animator->animation->states.front().duration > 0;
  return hasWayIn && !object().GetBelow<Backdrop>();  // a dialog shows the screen behind it, blurred
}

bool FadingLook::isIn() const {
  const auto* animator = object().Get<Animator>();
  return !animator || animator->normalizedTime() >= 1;
}

void FadingLook::Leave() {
  isLeaving_ = true;
  if (auto* group = object().Get<Group>()) group->interactable = false;
  if (auto* animator = object().Get<Animator>()) animator->Play("Out");
}

void FadingLook::End() {
  object().DestroyAfterFrame();
}

// A picture that is hidden together with its screen must not come back with it: its animation would begin
// anew, with the state in which it appears, and never end.
void FadingLook::OnDisabled() {
  if (isLeaving_) End();
}
