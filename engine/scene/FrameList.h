// The components that receive one of the calls of each frame. Removing one during the walk leaves a gap.
#pragma once

#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Guard.h"

namespace engine {

struct FrameList {
  int Component::* place;  // where a component stores its index in this list; -1 if it isn't in the list
  std::vector<Component*> components{};
  bool gaps = false;

  void Add(Component& component) {
    component.*place = static_cast<int>(components.size());
    components.push_back(&component);
  }

  void Remove(Component& component) {
    int at = std::exchange(component.*place, -1);
    if (at < 0) return;
    components[static_cast<size_t>(at)] = nullptr;
    gaps = true;
  }

  // Calls each started component. Those added during the walk wait for the next frame.
  template <class Call>
  void Each(Call call) {
    if (gaps) Close();
    for (size_t i = 0, count = components.size(); i < count; ++i) {
      Component* component = components[i];
      if (component && component->started_) Guard(*component, [&] { call(*component); });
    }
  }

  void Close() {
    std::erase(components, nullptr);
    for (size_t i = 0; i < components.size(); ++i) components[i]->*place = static_cast<int>(i);
    gaps = false;
  }
};

}  // namespace engine
