// How the editor draws things that cover several cells of a level, or are beside them: buried elements,
// monsters, and the colours that a generator makes first.
#pragma once

#include "engine/ui/Image.h"
#include "game/match3/editor/UIElementPool.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class LevelEditorVisualizer;

class LevelEditorBurriedElement : public Component {
 public:
  struct BurriedElementDesc {
    IntVector2 size;
    Ref<Image> image;

    FIELDS(size, image)
  };

  std::vector<BurriedElementDesc> elements;  // upright, a picture for each size in use
  Ref<RectTransform> rotationRect;

  void Init(const LevelEditorVisualizer& viz, const LevelDefinition& level,
            const LevelDefinition::BurriedElement& burriedElement);

  FIELDS(elements, rotationRect)
};

class LevelEditorMonster : public Component {
 public:
  struct ElementDesc {
    IntVector2 size;
    Ref<Image> image;

    FIELDS(size, image)
  };

  std::vector<ElementDesc> elements;

  void Init(const LevelEditorVisualizer& viz, const LevelDefinition& level,
            const LevelDefinition::MonsterElement& monsterElement);

  FIELDS(elements)
};

class LevelEditorGeneratorSetupChip : public Component {
 public:
  struct ChipDescriptor {
    ItemColor color = ItemColor::Red;
    Ref<RectTransform> container;

    FIELDS(color, container)
  };

  std::vector<ChipDescriptor> chips;
  Ref<RectTransform> chipsContainer, emptyContainer;
  Ref<Image> colorCodeImage;  // the same as on the generator's cell

  void Init(const GeneratorChipSetup* chip, const GeneratorSetup& setup);  // null: place for the next one
  void SetColorCode(const GeneratorSetup& setup);

  FIELDS(chips, chipsContainer, emptyContainer, colorCodeImage)
};

class LevelEditorGeneratorSetup : public Component {
 public:
  UIElementPool chipsPool;

  float ChipHeight() const { return chipsPool.templateHeight(); }
  void Init(const GeneratorSetup& generatorSetup, Vector3 startPosition);

  FIELDS(chipsPool)

 private:
  void Add(const GeneratorChipSetup* chip, const GeneratorSetup& setup, Vector3 position);
};

}  // namespace QvMatch3
