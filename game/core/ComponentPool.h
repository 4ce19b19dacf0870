// Hands out copies of one template object under one parent, and takes them all back when the owner refills
// its list:
//
//   pool.Clear();
//   for (auto& item : items) pool.Next<ItemView>(true)->Show(item);
//   pool.HideNotUsed();
//
// Copies are never destroyed. After Clear they are handed out again in the same order as before.
#pragma once

#include <vector>

#include "engine/scene/Object.h"
#include "game/Engine.h"

class ComponentPool {
 public:
  Ref<Transform> parent;
  Ref<Object> templateObject;
  bool resetScale = false, resetRotation = false;  // of new copies

  Object* Next(bool activate = false);
  template <class T>
  T* Next(bool activate = false) {
    Object* object = Next(activate);
    return object ? object->Get<T>() : nullptr;
  }

  Object* Instantiate(bool activate = false) const;  // a copy that belongs to the caller, not to the pool

  void Clear();
  void HideNotUsed();

  Vector2 templateSizeDelta() const;

  template <class Visitor>
  void VisitFields(Visitor& visit) {
    visit("parent", parent);
    visit("template", templateObject);
    visit("resetScale", resetScale);
    visit("resetRotation", resetRotation);
  }

 private:
  std::vector<Ref<Object>> usedObjects;     // in the order they were handed out
  std::vector<Ref<Object>> notUsedObjects;  // reused from the back
};
