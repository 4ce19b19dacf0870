#include "game/core/shell/FadesAway.h"

#include "engine/scene/Object.h"
#include "engine/ui/Group.h"

void FadesAway::OnDisabled() {
  Object* beside = object().parent();
  if (!look || !beside || !beside->active()) return;  // the whole screen is going
  Object* picture = look->object().Copy(beside, false);
  picture->Add<FadingLook>();
  if (auto* group = picture->Get<Group>()) group->catchesTouches = group->interactable = false;
  picture->Get<Animator>()->Play("Out");
}

void FadingLook::End() { object().DestroyAfterFrame(); }
