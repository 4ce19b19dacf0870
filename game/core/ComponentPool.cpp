#include "game/core/ComponentPool.h"

#include "game/core/QvUtil.h"

Object* ComponentPool::Instantiate(bool activate) const {
  if (!templateObject) return nullptr;
  Object* copy = templateObject->Copy(parent ? &parent->object() : nullptr);
  if (resetScale) copy->transform().SetLocalScale(Vector3(1));
  if (resetRotation) copy->transform().SetLocalRotation(Quaternion(1, 0, 0, 0));
  if (activate) QvUtil::Show(copy);
  return copy;
}

Object* ComponentPool::Next(bool activate) {
  if (!templateObject) return nullptr;
  while (!notUsedObjects.empty() && !notUsedObjects.back()) notUsedObjects.pop_back();  // destroyed meanwhile
  Object* next;
  if (notUsedObjects.empty()) {
    next = Instantiate(activate);
  } else {
    next = notUsedObjects.back();
    notUsedObjects.pop_back();
    if (activate) QvUtil::Show(next);
  }
  usedObjects.push_back(next);
  return next;
}

void ComponentPool::Clear() {
  if (QvUtil::isPartOfHierarchy(templateObject)) QvUtil::Hide(templateObject);
  notUsedObjects.insert(notUsedObjects.end(), usedObjects.rbegin(), usedObjects.rend());
  usedObjects.clear();
}

void ComponentPool::HideNotUsed() {
  QvUtil::Hide(notUsedObjects);
}

Vector2 ComponentPool::templateSizeDelta() const {
  if (!templateObject) return {0, 0};
  if (resetScale) templateObject->transform().SetLocalScale(Vector3(1));
  RectTransform* rect = templateObject->rect();
  return rect ? rect->size : Vector2(0);
}
