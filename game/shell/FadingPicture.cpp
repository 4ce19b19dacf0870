#include "game/shell/FadingPicture.h"

#include "engine/base/Clock.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/Element.h"
#include "engine/ui/Group.h"

void FadingPicture::Leave(const Object& shown) {
  if (!shown.active()) return;
  Object* picture = shown.Copy(shown.parent(), false, Shows);
  picture->name += " leaving";  // whoever looks for the thing itself comes past this first
  picture->SetIndex(0);         // what takes its place is seen in front
  if (!picture->Get<Group>()) picture->Add<Group>();
  picture->Get<Group>()->interactable = false;
  picture->Add<FadingPicture>();
}

bool FadingPicture::Shows(const Component& component) {
  return (component.type().traits & (Drawable::isDrawable | DrawGroup::isDrawGroup)) &&
         !dynamic_cast<const ParticleSystem*>(&component);
}

void FadingPicture::OnFrame() {
  constexpr float duration = 0.14f;  // over before a dialog hides what is behind it
  shownFor_ += Clock::FrameTime();
  object().Get<Group>()->alpha = std::max(0.0f, 1 - shownFor_ / duration);
  if (shownFor_ >= duration) object().DestroyAfterFrame();
}
