#include "game/shell/FadesAway.h"

#include "engine/scene/Object.h"
#include "engine/ui/Backdrop.h"
#include "engine/ui/Group.h"

void FadesAway::OnDisabled() {
  Object* beside = object().parent();
  if (!look || !beside || !beside->active()) return;  // the whole screen is going
  Object* picture = look->object().Copy(beside, false);
  auto *shown = look->object().GetBelow<Backdrop>(), *copied = picture->GetBelow<Backdrop>();
  if (shown && copied) copied->ShowSameAs(*shown);  // a new one would jump: what is behind moves on
  picture->Get<FadingLook>()->Leave();
}

void FadingLook::Leave() {
  if (auto* group = object().Get<Group>()) group->catchesTouches = group->interactable = false;
  if (auto* animator = object().Get<Animator>()) animator->Play("Out");
}

void FadingLook::End() {
  object().DestroyAfterFrame();
}
