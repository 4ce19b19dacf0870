#include "engine/ui/Rows.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace engine {
namespace {

constexpr float sameRow = 30;  // objects of one row may differ in height by this many units

float Height(const Object* object) {
  return object->transform().LocalPosition().y;
}

}  // namespace

void Rows::OnAnimated() {
  if (time < shown_) Collect();
  if (time != shown_) ShowAt(time);
}

// A panel that is closed early has everything in place when it is opened again.
void Rows::OnDisabled() {
  ShowAt(arrived);
}

void Rows::Collect() {
  ShowAt(arrived);
  parts_.clear();
  std::vector<Object*> objects = object().children();
  std::erase_if(objects, [](Object* child) { return !child->active() || !child->rect(); });
  std::ranges::stable_sort(objects, std::greater(), Height);

  int row = 0;
  for (size_t i = 0; i < objects.size(); ++i) {
    if (i == 0 || Height(objects[i - 1]) - Height(objects[i]) > sameRow) ++row;
    auto* group = objects[i]->Get<Group>();
    if (!group) group = objects[i]->Add<Group>();
    Vector2 place = objects[i]->rect()->offset;
    parts_.push_back({objects[i], group, row, group->alpha, place, place});
  }
}

void Rows::ShowAt(float to) {
  shown_ = to;
  for (Part& part : parts_) {
    if (!part.object) continue;
    float since = to - apart * static_cast<float>(part.row);
    RectTransform& rect = *part.object->rect();
    if (rect.offset != part.written) part.place = rect.offset;
    part.written = part.place + Vector2(0, rise.Evaluate(since));
    rect.SetOffset(part.written);
    if (part.group) part.group->alpha = part.alpha * fade.Evaluate(since);
  }
}

}  // namespace engine
