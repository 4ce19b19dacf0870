#include "game/shell/FadingPicture.h"

#include "engine/base/Clock.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/Element.h"
#include "engine/ui/Group.h"

void FadingPicture::Leave(const Object& shown) {
  if (!shown.active()) return;
  Object* picture = shown.Copy(shown.parent(), false, Shows);
  picture->name += " leaving";  // a search by name must find the real object
  picture->SetIndex(0);         // behind whatever takes its place
  if (!picture->Get<Group>()) picture->Add<Group>();
  picture->Get<Group>()->interactable = false;
  picture->Add<FadingPicture>();
}

bool FadingPicture::Shows(const Component& component) {
  return (component.type().traits & (Drawable::isDrawable | DrawGroup::isDrawGroup)) &&
         !dynamic_cast<const ParticleSystem*>(&component);
}

void FadingPicture::OnFrame() {
  constexpr float duration = 0.14f;  // shorter than a dialog takes to hide its background
  shownFor_ += Clock::FrameTime();
  object().Get<Group>()->alpha = std::max(0.0f, 1 - shownFor_ / duration);
  if (shownFor_ >= duration) object().DestroyAfterFrame();
}
