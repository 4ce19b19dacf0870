// Holds several elements in predefined slots: coin packs above each other, boosters side by side.
#pragma once

#include <vector>

#include "engine/scene/Object.h"
#include "game/Engine.h"

class CurrencyPurchaseDialogMultyPrefab : public Component {
 public:
  std::vector<Ref<RectTransform>> parents;  // the slots

  void Init(const std::vector<Ref<RectTransform>>& items) {
    for (size_t i = 0; i < items.size() && !parents.empty(); ++i) {
      items[i]->object().SetParent(&parents[i % parents.size()]->object(), false);
      items[i]->SetLocalPosition(Vector3(0));
      items[i]->SetOffset({0, 0});
    }
  }

  FIELDS(parents)
};
