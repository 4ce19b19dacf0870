// Draws a cell of a level in the editor. The template has a part for everything that a cell can have, and
// this component shows those that the cell needs. It never changes the level.
#pragma once

#include <vector>

#include "engine/scene/RectTransform.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class LevelEditorSlot : public Component {
 public:
  using Rects = std::vector<Ref<RectTransform>>;

  struct LayerDesc {
    Ref<Object> objectToShow;

    FIELDS(objectToShow)
  };

  struct LayerSet {
    std::vector<LayerDesc> layers;  // the last one is also used for all higher layers

    FIELDS(layers)

    void ShowLayer(int index) const;
  };

  struct ChipDescriptor {
    ItemColor color = ItemColor::Red;
    ChipType chipType = ChipType::Chip;
    Ref<RectTransform> container;

    FIELDS(color, chipType, container)
  };

  struct ChipTypeDescriptor {
    ChipType chipType = ChipType::Chip;
    Ref<RectTransform> container;

    FIELDS(chipType, container)
  };

  struct PortalDefinition {
    Ref<RectTransform> container;
    Color lowColor, highColor;  // from the first portal of the level toward the last
    Ref<Image> coloredImage;
    std::string suffix;
    Ref<Label> label;

    FIELDS(container, lowColor, highColor, coloredImage, suffix, label)

    void SetActive(bool active) const;
    void Init(int index, int totalCount) const;
  };

  Rects widgetsToHide;
  Color normalGravityColor{1, 1, 1, 1}, jumpGravityColor{0, 1, 0, 1};
  std::vector<Ref<Label>> magicHatItemsCount;
  std::vector<Ref<Image>> coloredGravityImages;
  Ref<RectTransform> generatorContainer;
  Ref<Label> generatorText;
  Ref<Image> generatorSetupImage;
  Ref<RectTransform> upArrow, downArrow, leftArrow, rightArrow;
  Ref<RectTransform> emptyContainer, fillContainer;
  Ref<RectTransform> wallContainer, wallLeft, wallRight, wallUp, wallDown;
  Ref<RectTransform> chipContainer, randomChipContainer, netContainer;
  Rects boxContainer;
  Ref<RectTransform> iceContainer;
  LayerSet iceLayerSet;
  Ref<RectTransform> conveyorContainer, conveyorContainerDown, conveyorContainerUp;
  Ref<RectTransform> exitForFallingChip;
  Ref<Label> moreMovesLabel;
  Ref<RectTransform> bubbleContainer, snowCoverContainer;
  Rects basketContainer;
  LayerSet basketLayerSet, boxLayerSet;
  Ref<RectTransform> chainContainer;
  LayerSet chainLayerSet;
  LayerSet bunnyLeyerSet, rockBlockLayerSet, cookiePickupLayerSet;
  Ref<RectTransform> slotColorSlateContainer;
  LayerSet slotColorSlateLevelSet;
  std::vector<ChipDescriptor> chips;
  std::vector<ChipTypeDescriptor> chipsTypes;
  Ref<RectTransform> portalContainer;
  PortalDefinition enterPortal, exitPortal;
  Ref<RectTransform> carpetContainer;

  void Init(const LevelDefinition& level, const LevelDefinition::SlotDefinition& slot);

  FIELDS(widgetsToHide, normalGravityColor, jumpGravityColor, magicHatItemsCount, coloredGravityImages,
         generatorContainer, generatorText, generatorSetupImage, upArrow, downArrow, leftArrow, rightArrow,
         emptyContainer, fillContainer, wallContainer, wallLeft, wallRight, wallUp, wallDown, chipContainer,
         randomChipContainer, netContainer, boxContainer, iceContainer, iceLayerSet, conveyorContainer,
         conveyorContainerDown, conveyorContainerUp, exitForFallingChip, moreMovesLabel, bubbleContainer,
         snowCoverContainer, basketContainer, basketLayerSet, boxLayerSet, chainContainer, chainLayerSet,
         bunnyLeyerSet, rockBlockLayerSet, cookiePickupLayerSet, slotColorSlateContainer,
         slotColorSlateLevelSet, chips, chipsTypes, portalContainer, enterPortal, exitPortal, carpetContainer)

 private:
  using Cell = LevelDefinition::SlotDefinition;

  void SetGenerator(const LevelDefinition& level, const Cell& slot);
  void SetGeneratorSetup(const LevelDefinition& level, const Cell& slot);
  void SetWalls(const Cell& slot);
  void SetGravity(const Cell& slot);
  void SetPiece(const Cell& slot);
  void SetLayers(const Cell& slot);
  void SetConveyor(const Cell& slot);
  void SetPortals(const LevelDefinition& level, const Cell& slot);
};

}  // namespace QvMatch3
