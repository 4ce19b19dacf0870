// A column of a shop, with its items.
#pragma once

#include "engine/scene/Object.h"
#include "engine/scene/RectTransform.h"
#include "game/Engine.h"

class CurrencyPurchaseDialogColumn : public Component {
 public:
  Ref<Transform> parent;
  Ref<RectTransform> containingRectangle;

  Vector2 GetSize() const {
    const Rect place = containingRectangle ? containingRectangle->rect() : Rect{};
    return {place.width, place.height};
  }
  void Init(const std::vector<RectTransform*>& items) {
    if (!parent) return;
    for (RectTransform* item : items) item->object().SetParent(&parent->object());
  }

  FIELDS(parent, containingRectangle)
};
