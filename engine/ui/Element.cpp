#include "engine/ui/Element.h"

#include "engine/base/Log.h"
#include "engine/draw/DrawOrder.h"
#include "engine/scene/Object.h"
#include "engine/scene/Screen.h"
#include "engine/ui/Group.h"
#include "engine/ui/PointerEvents.h"

namespace engine {
namespace {

bool Covers(const Transform& plane, const Rect& area, Vector2 screen) {
  auto local = ScreenToLocal(plane, screen);
  return local && area.Contains(*local);
}

// Whether the element's groups allow a touch at that point.
bool CanBeTouched(const DrawOrder::Entry& entry, Vector2 screen) {
  auto& groups = DrawOrder::Groups();
  for (int at = entry.group; at >= 0; at = groups[static_cast<size_t>(at)].outer) {
    const DrawGroup* group = groups[static_cast<size_t>(at)].component;
    auto* touched = dynamic_cast<const Group*>(group);
    if (touched && (!touched->catchesTouches || touched->alpha <= 0)) return false;
    auto clip = group->Clip();
    if (clip && !Covers(group->transform(), *clip, screen)) return false;
  }
  return true;
}

bool IsIn(const Object& object, const Object* top) {
  for (const Object* at = &object; at; at = at->parent()) {
    if (at == top) return true;
  }
  return false;
}

}  // namespace

void Element::OnCreated() {
  if (!object().rect()) Log::Error(object().Path(), ": ", type().name, " needs a rectangle (\"rect\")");
}

Rect Element::Area() const {
  RectTransform* rect = object().rect();
  return rect ? rect->rect() : Rect{};
}

Element* Element::At(Vector2 screen, const Object* except) {
  if (!Rect{0, 0, Screen::Size().x, Screen::Size().y}.Contains(screen)) return nullptr;
  auto& order = DrawOrder::Get();
  for (size_t i = order.size(); i-- > 0;) {
    auto* element = dynamic_cast<Element*>(order[i].drawable);
    if (!element || !element->catchesTouches || !element->visible) continue;
    if (!Covers(element->transform(), element->Area(), screen)) continue;
    if (CanBeTouched(order[i], screen) && !IsIn(element->object(), except)) return element;
  }
  return nullptr;
}

}  // namespace engine
