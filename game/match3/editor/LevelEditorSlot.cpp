#include "game/match3/editor/LevelEditorSlot.h"

#include "game/core/QvUtil.h"

namespace QvMatch3 {

using QvUtil::SetActive;

void LevelEditorSlot::LayerSet::ShowLayer(int index) const {
  const int shown = std::clamp(index, 0, std::max(0, static_cast<int>(layers.size()) - 1));
  for (int i = 0; auto& layer : layers) SetActive(layer.objectToShow, i++ == shown);
}

void LevelEditorSlot::PortalDefinition::SetActive(bool active) const {
  QvUtil::SetActive(container, active);
}

void LevelEditorSlot::PortalDefinition::Init(int index, int totalCount) const {
  const float share = InverseLerp(0, static_cast<float>(totalCount), static_cast<float>(index));
  QvUtil::SetColor(coloredImage, Lerp(lowColor, highColor, share));
  QvUtil::ChangeText(label, Concat(index, " - ", suffix));
}

void LevelEditorSlot::Init(const LevelDefinition& level, const Cell& slot) {
  QvUtil::Hide(widgetsToHide);
  SetGeneratorSetup(level, slot);
  SetGenerator(level, slot);
  for (Label* label : magicHatItemsCount) QvUtil::ChangeText(label, slot.magicHatItemsCount);
  SetWalls(slot);
  SetGravity(slot);
  SetActive(emptyContainer, slot.slotType == SlotType::Empty);
  SetActive(fillContainer, slot.slotType == SlotType::PlayingSpace);
  SetActive(chipContainer, slot.slotType == SlotType::PlayingSpace);
  SetPiece(slot);
  SetLayers(slot);
  SetActive(exitForFallingChip, slot.isExitForFallingChip);
  SetConveyor(slot);
  SetPortals(level, slot);
}

void LevelEditorSlot::SetGeneratorSetup(const LevelDefinition& level, const Cell& slot) {
  if (!generatorSetupImage) return;
  Color color{0, 0, 0, 1};
  for (const GeneratorSetup& setup : level.generatorSetups) {
    if (setup.position == slot.position) color = QvUtil::colorProvider.GetColor(setup.position.y);
  }
  QvUtil::SetColor(generatorSetupImage, color);
}

void LevelEditorSlot::SetGenerator(const LevelDefinition& level, const Cell& slot) {
  const LevelDefinition::GeneratorSettings& generator = slot.generatorSettings;
  SetActive(generatorContainer, generator.isGeneratorOn);
  if (!generatorText) return;
  const bool hasOwnPieces = level.GetGeneratorSlotSettings(generator.slotGeneratorSetupIndex);
  std::string text = generator.generateOnlyBunnies ? "BUNNIES GEN" : "GEN";
  if (hasOwnPieces) text += Concat(" - ", generator.slotGeneratorSetupIndex);
  const Color color = hasOwnPieces ? Color{0, 1, 1, 1} : Color{1, 1, 1, 1};
  if (std::exchange(generatorText->style.color, color) != color) generatorText->Redraw();
  QvUtil::ChangeText(generatorText, text);
}

void LevelEditorSlot::SetWalls(const Cell& slot) {
  const LevelDefinition::WallSettings& walls = slot.wallSettings;
  SetActive(wallContainer, walls.isWallActive());
  SetActive(wallUp, walls.up);
  SetActive(wallDown, walls.down);
  SetActive(wallLeft, walls.left);
  SetActive(wallRight, walls.right);
}

// Pieces that fall straight down, as most do, get no arrow.
void LevelEditorSlot::SetGravity(const Cell& slot) {
  const LevelDefinition::GravitySettings& gravity = slot.gravitySettings;
  const bool isPlayed = slot.slotType == SlotType::PlayingSpace, isStuck = gravity.noGravity();
  const bool isUsual = !gravity.up && !gravity.left && !gravity.right && !gravity.canJumpWithGravity;
  SetActive(downArrow, isStuck || (gravity.down && !isUsual));
  SetActive(upArrow, isStuck || (isPlayed && gravity.up));
  SetActive(leftArrow, isStuck || (isPlayed && gravity.left));
  SetActive(rightArrow, isStuck || (isPlayed && gravity.right));
  const Color& color = isStuck                      ? Color{1, 0, 0, 1}
                       : gravity.canJumpWithGravity ? jumpGravityColor
                                                    : normalGravityColor;
  for (Image* image : coloredGravityImages) QvUtil::SetColor(image, color);
}

void LevelEditorSlot::SetPiece(const Cell& slot) {
  const bool isRandom = slot.chipType == ChipType::RandomChip;
  const ChipType shownType = isRandom ? ChipType::Chip : slot.chipType;
  for (const ChipDescriptor& chip : chips)
    SetActive(chip.container, chip.chipType == shownType && chip.color == slot.itemColor);
  for (const ChipTypeDescriptor& type : chipsTypes) {
    const bool isHole = type.chipType == ChipType::EmptyConveyorSpace && slot.holeBlocker;
    SetActive(type.container, isHole || type.chipType == slot.chipType);
  }
  SetActive(randomChipContainer, isRandom);
  QvUtil::ChangeText(moreMovesLabel, slot.moreMovesCount());
  if (slot.chipType == ChipType::BunnyChip) bunnyLeyerSet.ShowLayer(slot.itemLevel);
  if (IsRock(slot.chipType)) rockBlockLayerSet.ShowLayer(slot.itemLevel);
  if (slot.chipType == ChipType::CookiePickup) cookiePickupLayerSet.ShowLayer(slot.itemLevel);
}

void LevelEditorSlot::SetLayers(const Cell& slot) {
  SetActive(bubbleContainer, slot.hasBubbles);
  SetActive(snowCoverContainer, slot.hasSnowCover());
  SetActive(netContainer, slot.hasNet());
  SetActive(carpetContainer, slot.hasCarpet);
  SetActive(iceContainer, slot.hasIce());
  iceLayerSet.ShowLayer(slot.iceLevel - 1);
  SetActive(boxContainer, slot.hasBox());
  boxLayerSet.ShowLayer(slot.boxLevel - 1);
  SetActive(basketContainer, slot.hasBasket());
  basketLayerSet.ShowLayer(slot.basketLevel - 1);
  SetActive(chainContainer, slot.hasChain());
  chainLayerSet.ShowLayer(slot.chainLevel - 1);
  SetActive(slotColorSlateContainer, slot.hasColorSlate());
  if (slot.hasColorSlate()) slotColorSlateLevelSet.ShowLayer(slot.colorSlateLevel - 1);
}

// The template has an arrow down and one up. Turned a quarter they point right and left.
void LevelEditorSlot::SetConveyor(const Cell& slot) {
  SetActive(conveyorContainer, slot.isPartOfConveyor);
  if (!slot.isPartOfConveyor || !conveyorContainer) return;
  const IntVector2 way = slot.conveyorDirection;
  const bool isDown = way == IntVector2::down || way == IntVector2::right;
  conveyorContainer->SetLocalScale(Vector3(1));
  SetActive(conveyorContainerDown, slot.isConveyorDirectionSet() && isDown);
  SetActive(conveyorContainerUp, slot.isConveyorDirectionSet() && !isDown);
  conveyorContainer->SetLocalEuler({0, 0, way.x != 0 ? 90 : 0});
}

void LevelEditorSlot::SetPortals(const LevelDefinition& level, const Cell& slot) {
  if (!portalContainer) return;
  const int count = level.portalIndexCount();
  enterPortal.SetActive(slot.isPortalEntrance());
  enterPortal.Init(slot.portalEntranceIndex, count);
  exitPortal.SetActive(slot.isPortalExit());
  exitPortal.Init(slot.portalExitIndex, count);
  const LevelDefinition::GravitySettings& gravity = slot.gravitySettings;
  portalContainer->SetLocalEuler({0, 0, gravity.right ? 90 : gravity.left ? 270 : 0});
}

}  // namespace QvMatch3
