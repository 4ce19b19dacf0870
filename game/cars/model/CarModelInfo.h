// What can be chosen on a car: groups of looks, such as its paints or its wheels, each with a swatch. Which
// one the player has chosen stands in the progress (RoomsBackend.h).
#pragma once

#include <memory>

#include "engine/draw/Material.h"
#include "game/Engine.h"

struct CarModelInfo {
  struct VariantGroup {
    struct Variation {
      Color uiSpriteColor;                    // of its swatch
      std::string replace;                    // the material that it takes the place of; none: of all
      std::optional<Properties> replaceWith;  // what the shader draws there; none: what the model has

      FIELDS(uiSpriteColor, replace, replaceWith)

      std::shared_ptr<Material> material;  // made of that, for all that wears it
    };

    std::string name;
    std::string cameraName;  // from where one chooses
    std::vector<Variation> variations;

    FIELDS(name, cameraName, variations)

    std::string carName;  // its progress is saved there

    int selectedVariationIndex() const;
    void SetSelectedVariationIndex(int index);  // it is saved at once
  };

  std::vector<VariantGroup> variantGroups;

  FIELDS(variantGroups)

  VariantGroup* GetVariantGroup(const std::string& name);  // none when there is no such group
  int SelectedIndex(const std::string& groupName);         // 0 then
};
