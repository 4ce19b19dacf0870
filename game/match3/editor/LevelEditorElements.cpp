#include "game/match3/editor/LevelEditorElements.h"

#include "game/core/QvUtil.h"
#include "game/match3/editor/LevelEditorVisualizer.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

// Places a panel over an element: halfway between the cells at its corners.
template <class Element>
void PlaceOver(Component& panel, const LevelEditorVisualizer& viz, const LevelDefinition& level,
               const Element& element) {
  panel.transform().SetLocalPosition((viz.GetLocalPosition(level, element.position) +
                                      viz.GetLocalPosition(level, element.oppositeCornerPosition())) /
                                     2.0f);
}

template <class Descriptors>
void ShowSize(const Descriptors& elements, IntVector2 size) {
  for (auto& element : elements) QvUtil::SetActive(element.image, element.size == size);
}

}  // namespace

void LevelEditorBurriedElement::Init(const LevelEditorVisualizer& viz, const LevelDefinition& level,
                                     const LevelDefinition::BurriedElement& burriedElement) {
  using Orientation = LevelDefinition::BurriedElement::Orientation;
  ShowSize(elements, burriedElement.size);
  transform().SetLocalEuler({0, 0, burriedElement.orientation == Orientation::Horizontal ? 90 : 0});
  PlaceOver(*this, viz, level, burriedElement);
}

void LevelEditorMonster::Init(const LevelEditorVisualizer& viz, const LevelDefinition& level,
                              const LevelDefinition::MonsterElement& monsterElement) {
  ShowSize(elements, monsterElement.size);
  PlaceOver(*this, viz, level, monsterElement);
  const Match3Settings* tuning = Match3Settings::instance();
  auto* look = tuning ? tuning->GeMonsterColorSettings(monsterElement.itemColor) : nullptr;
  if (!look) return;
  Material* material = LoadAsset<Material>(look->material);
  for (auto& element : elements) element.image->material = material;
}

void LevelEditorGeneratorSetup::Init(const GeneratorSetup& setup, Vector3 start) {
  const Vector3 step{0, ChipHeight(), 0};
  chipsPool.Clear(false);
  Vector3 position = start;
  for (const GeneratorChipSetup& chip : setup.chips) {
    Add(&chip, setup, position);
    position += step;
  }
  Add(nullptr, setup, position);
  chipsPool.HideNotActive();
}

void LevelEditorGeneratorSetup::Add(const GeneratorChipSetup* chip, const GeneratorSetup& setup,
                                    Vector3 position) {
  auto* shown = chipsPool.Next<LevelEditorGeneratorSetupChip>(true);
  shown->Init(chip, setup);
  shown->transform().SetLocalPosition(position);
}

void LevelEditorGeneratorSetupChip::Init(const GeneratorChipSetup* chip, const GeneratorSetup& setup) {
  SetColorCode(setup);
  QvUtil::SetActive(chipsContainer, chip);
  QvUtil::SetActive(emptyContainer, !chip);
  if (!chip) return;
  for (const ChipDescriptor& one : chips) QvUtil::SetActive(one.container, one.color == chip->itemColor);
}

void LevelEditorGeneratorSetupChip::SetColorCode(const GeneratorSetup& setup) {
  if (colorCodeImage) QvUtil::SetColor(colorCodeImage, QvUtil::colorProvider.GetColor(setup.position.y));
}

}  // namespace QvMatch3
