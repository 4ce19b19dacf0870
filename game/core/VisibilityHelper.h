// Collects what shall be seen and switches it all together, each object once, to what was asked last.
#pragma once

#include <vector>

#include "engine/scene/Object.h"
#include "game/Engine.h"

class VisibilityHelper {
 public:
  struct VisibilitySetting {
    Ref<Object> go;
    bool isVisible;
  };

  void Clear() { visibilities.clear(); }

  void SetActive(Object* go, bool isVisible);
  void SetActive(Transform* transform, bool isVisible);
  void SetActive(const std::vector<Ref<Transform>>& list, bool isVisible);

  // Remembers what is seen now, to bring it back with Complete.
  void SaveIsVisible(Object* go);
  void SaveIsVisible(const std::vector<Ref<RectTransform>>& list);

  void Complete();  // the entries stay, and can be applied again

 private:
  std::vector<VisibilitySetting> visibilities;
};
