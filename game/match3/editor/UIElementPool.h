// Copies of a template, for code that draws everything again after each change. Released copies are used
// again in the same order, so most of them show the same as before.
//
// Copies keep the template's own place and scale within their parent.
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

  void Init();  // hides the template itself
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
