#include "engine/draw/DrawOrder.h"

#include <algorithm>
#include <tuple>

#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

struct State {
  std::vector<DrawOrder::Entry> entries;
  std::vector<DrawOrder::Group> groups;
  uint32_t structure = 0;  // the World::structure() for which they were collected
  int version = 0;

  void Collect(const Object& object, int group) {
    auto& components = object.components();
    for (Component* component : components) {
      if (!(component->type().traits & DrawGroup::isDrawGroup)) continue;
      groups.push_back({static_cast<DrawGroup*>(component), group});
      group = static_cast<int>(groups.size()) - 1;
    }
    for (Component* component : components) {
      if (!(component->type().traits & Drawable::isDrawable)) continue;
      entries.push_back({static_cast<Drawable*>(component), group, static_cast<int>(entries.size()), {}});
    }
    for (Object* child : object.children()) {
      if (child->active()) Collect(*child, group);
    }
  }

  Sorting SortingOf(const DrawOrder::Entry& entry) const {
    if (auto own = entry.drawable->sorting()) return *own;
    for (int g = entry.group; g >= 0; g = groups[static_cast<size_t>(g)].outer) {
      if (auto given = groups[static_cast<size_t>(g)].component->SortingBelow()) return *given;
    }
    return {};
  }
};

Static<State> state;

}  // namespace

const std::vector<DrawOrder::Entry>& DrawOrder::Get() {
  State& s = *state;
  bool changed = s.structure != World::structure();
  if (changed) {
    s.structure = World::structure();
    s.entries.clear();
    s.groups.clear();
    for (Scene* scene : World::Scenes()) {
      for (Object* object : scene->objects()) {
        if (object->active()) s.Collect(*object, -1);
      }
    }
  }
  // Layers and orders can be changed at any time, without notification.
  for (Entry& entry : s.entries) {
    Sorting now = s.SortingOf(entry);
    changed |= now != entry.sorting;
    entry.sorting = now;
  }
  if (changed) {
    std::ranges::sort(s.entries, {}, [](const Entry& e) { return std::tuple(e.sorting, e.place); });
    ++s.version;
  }
  return s.entries;
}

const std::vector<DrawOrder::Group>& DrawOrder::Groups() {
  return state->groups;
}

int DrawOrder::version() {
  return state->version;
}

}  // namespace engine
