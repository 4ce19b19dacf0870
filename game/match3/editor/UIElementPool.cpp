#include "game/match3/editor/UIElementPool.h"

#include "engine/scene/World.h"
#include "game/core/QvUtil.h"

namespace QvMatch3 {

void UIElementPool::Init() {
  QvUtil::Hide(templateObject);
}

Object* UIElementPool::Next(bool activate) {
  Ref<Object> next;
  if (notUsedObjects.empty()) {
    next = templateObject->Copy(parent ? &parent->object() : nullptr, false);
  } else {
    next = notUsedObjects.back();
    notUsedObjects.pop_back();
  }
  usedObjects.push_back(next);
  if (activate) QvUtil::Show(next);
  return next;
}

void UIElementPool::Clear(bool hideNotActive) {
  for (; !usedObjects.empty(); usedObjects.pop_back()) {
    notUsedObjects.push_back(usedObjects.back());
    if (hideNotActive) QvUtil::Hide(usedObjects.back());
  }
}

void UIElementPool::HideNotActive() {
  QvUtil::Hide(notUsedObjects);
}

void UIElementPool::DestroyObjectsFromPool() {
  Clear(false);
  for (Object* object : notUsedObjects) {
    if (object) World::authoring() ? object->Destroy() : object->DestroyAfterFrame();
  }
  notUsedObjects.clear();
}

Vector2 UIElementPool::templateSize() const {
  RectTransform* rect = templateObject ? templateObject->rect() : nullptr;
  return rect ? Vector2(rect->rect().width, rect->rect().height) : Vector2(0);
}

}  // namespace QvMatch3
