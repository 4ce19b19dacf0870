// What can be chosen on a car: groups of looks, such as its paints or its wheels, each with a swatch. The
// player's choice is kept in the progress (RoomsBackend.h).
#pragma once

#include <memory>

#include "engine/draw/Material.h"
#include "game/Engine.h"

struct CarModelInfo {
  struct VariantGroup {
    struct Variation {
      Color uiSpriteColor;                    // of its swatch
      std::string replace;                    // the material that it replaces; empty: all
      std::optional<Properties> replaceWith;  // new values for the shader; empty: the model's own

      FIELDS(uiSpriteColor, replace, replaceWith)

      std::shared_ptr<Material> material;  // made from replaceWith, for all pieces
    };

    std::string name;
    std::string cameraName;  // the view while the player chooses
    std::vector<Variation> variations;

    FIELDS(name, cameraName, variations)

    std::string carName;  // the choice is saved in this car's progress

    int selectedVariationIndex() const;         // 0 for a look that only another version of the game has
    void SetSelectedVariationIndex(int index);  // saves it at once
  };

  std::vector<VariantGroup> variantGroups;

  FIELDS(variantGroups)

  VariantGroup* GetVariantGroup(const std::string& name);  // null if there is no such group
  int SelectedIndex(const std::string& groupName);         // 0 if there is none
};
