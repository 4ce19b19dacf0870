#include "game/core/VisibilityHelper.h"

#include "game/core/QvUtil.h"

void VisibilityHelper::SetActive(Object* go, bool isVisible) {
  for (VisibilitySetting& setting : visibilities) {
    if (setting.go == go) {
      setting.isVisible = isVisible;
      return;
    }
  }
  visibilities.push_back({go, isVisible});
}

void VisibilityHelper::SetActive(Transform* transform, bool isVisible) {
  if (transform) SetActive(&transform->object(), isVisible);
}

void VisibilityHelper::SetActive(const std::vector<Ref<Transform>>& list, bool isVisible) {
  for (Transform* transform : list) SetActive(transform, isVisible);
}

void VisibilityHelper::SaveIsVisible(Object* go) {
  if (go) SetActive(go, go->activeSelf());
}

void VisibilityHelper::SaveIsVisible(const std::vector<Ref<RectTransform>>& list) {
  for (RectTransform* rect : list) {
    if (rect) SaveIsVisible(&rect->object());
  }
}

// Iterates over a copy, because switching an object may add entries to this helper.
void VisibilityHelper::Complete() {
  for (VisibilitySetting& setting : std::vector(visibilities))
    QvUtil::SetActive(setting.go, setting.isVisible);
}
