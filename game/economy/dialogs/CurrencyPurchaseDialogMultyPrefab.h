// Holds several things in places of its own: coin packs one above the other, boosters side by side.
#pragma once

#include <vector>

#include "engine/scene/Object.h"
#include "game/Engine.h"

class CurrencyPurchaseDialogMultyPrefab : public Component {
 public:
  std::vector<Ref<RectTransform>> parents;  // the places

  void Init(const std::vector<Ref<RectTransform>>& items) {
    for (size_t i = 0; i < items.size() && !parents.empty(); ++i) {
      items[i]->object().SetParent(&parents[i % parents.size()]->object(), false);
      items[i]->SetLocalPosition(Vector3(0));
      items[i]->SetOffset({0, 0});
    }
  }

  FIELDS(parents)
};
