// Collects which objects to show and hide, and switches them all at once. If an object was set several times,
// the last setting counts.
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

  // Remembers the current visibility, so that Complete restores it.
  void SaveIsVisible(Object* go);
  void SaveIsVisible(const std::vector<Ref<RectTransform>>& list);

  void Complete();  // the entries stay, and can be applied again

 private:
  std::vector<VisibilitySetting> visibilities;
};
