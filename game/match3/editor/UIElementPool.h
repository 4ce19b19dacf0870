// Copies of a template, for who draws everything anew at each change: those that were released last come out
// first, in the order in which they lay there before, so that most of them find themselves as they are.
//
// Copies keep the template's own place and scale, wherever their parent stands.
#pragma once

#include <vector>

#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace QvMatch3 {

class UIElementPool {
 public:
  Ref<Object> templateObject;
  Ref<Transform> parent;
  std::vector<Ref<Object>> usedObjects, notUsedObjects;

  void Init();  // the template itself is not to be seen
  template <class T>
  T* Next(bool activate) {
    return Next(activate)->Get<T>();
  }
  void Clear(bool hideNotActive);
  void HideNotActive();
  void DestroyObjectsFromPool();

  float templateWidth() const { return templateSize().x; }
  float templateHeight() const { return templateSize().y; }

  template <class Visitor>
  void VisitFields(Visitor& visit) {
    visit("template", templateObject);
    visit("parent", parent);
  }

 private:
  Object* Next(bool activate);
  Vector2 templateSize() const;  // 0 without a template, or without its rectangle
};

}  // namespace QvMatch3
