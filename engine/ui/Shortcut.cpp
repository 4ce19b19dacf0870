#include "engine/ui/Shortcut.h"

#include <algorithm>
#include <vector>

#include "engine/base/Static.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Screen.h"
#include "engine/ui/Element.h"

namespace engine {
namespace {

Static<std::vector<Shortcut*>> active;

bool IsCovered(const Object& object) {
  const RectTransform* rect = object.rect();
  if (!rect) return false;
  const Vector3 middle = rect->ToWorld(Vector3(rect->rect().Center(), 0));
  const Element* front = Element::At(Vector2(middle) + Screen::Size() / 2.0f);
  const Object* at = front ? &front->object() : nullptr;
  while (at && at != &object) at = at->parent();
  return front && !at;
}

}  // namespace

void Shortcut::Press(char letter, bool withControl, bool withShift) {
  if (letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 'a' + 'A');
  const std::string keys = Concat(withControl ? "Ctrl+" : "", withShift ? "Shift+" : "", letter);
  auto found = std::find_if(active->rbegin(), active->rend(),
                            [&](auto* one) { return one->keys == keys && !IsCovered(one->object()); });
  if (found == active->rend()) return;
  Shortcut& pressed = **found;
  Guard(pressed, [&] { pressed.onPressed.Run(); });
}

void Shortcut::OnEnabled() {
  active->push_back(this);
}
void Shortcut::OnDisabled() {
  std::erase(*active, this);
}

}  // namespace engine
