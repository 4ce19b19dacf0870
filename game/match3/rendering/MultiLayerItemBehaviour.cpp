#include "game/match3/rendering/MultiLayerItemBehaviour.h"

#include <algorithm>

#include "game/match3/pieces/Chip.h"
#include "game/match3/rendering/BoardView.h"

namespace QvMatch3 {
namespace {

const Chip* ChipBelow(const Shown& shown) {
  const Slot* slot = shown.component ? shown.component->slot : nullptr;
  return slot ? slot->chip() : nullptr;
}

Object* ObjectOf(const Chip* chip, const BoardView& view) {  // null before the piece is shown
  TransformBehaviour* piece = chip ? view.Find(chip->shown) : nullptr;
  return piece ? &piece->object() : nullptr;
}

}  // namespace

void Layers::ShowLayer(SpriteRenderer* renderer, int index) const {
  if (!renderer || pictures.empty()) return;
  renderer->sprite =
      pictures[static_cast<size_t>(std::clamp(index, 0, static_cast<int>(pictures.size()) - 1))];
}

const MultiLayerItemBehaviour::LayerSet* MultiLayerItemBehaviour::GetLayerSet(ChipType chipType) const {
  auto found = std::ranges::find(layerSetList, chipType, &LayerSet::chipType);
  return found == layerSetList.end() ? nullptr : &*found;
}

void MultiLayerItemBehaviour::Show(const Shown& shown, BoardView& view) {
  if (!isChipActive) hidden_.Set(ObjectOf(ChipBelow(shown), view));
  if (emptyChipTransform) emptyChipTransform->SetActive(shown.look.isHoldingNothing);
  const LayerSet* set = GetLayerSet(shown.look.displayChipType);
  if (!set) set = GetLayerSet(shown.look.chipType);
  const int layer = shown.component ? shown.component->shownLayer() : 0;
  if (!set || (set == shownSet_ && layer == shownLayer_)) return;
  set->ShowLayer(picture, shownLayer_ = layer);
  if (shadowSprite) shadowSprite->sprite = set->shadow;
  shownSet_ = set;
  if (slotPatterTransform) slotPatterTransform->SetActive(shown.look.isPatternActive);
}

float MultiLayerItemBehaviour::OnGone() {
  hidden_.Set(nullptr);
  return 0;
}

bool IceBehaviour::GraphicsDefinition::ContainsType(ChipType type, ItemColor color) const {
  return isForAnyChip || std::ranges::any_of(types, [&](const TypeDefinition& entry) {
           return entry.chipType == type && (type != ChipType::Chip || entry.itemColor == color);
         });
}

void IceBehaviour::Show(const Shown& shown, BoardView& view) {
  if (!shown.component || !shown.component->slot) return;
  const Chip* chip = ChipBelow(shown);
  Key key{.layer = shown.component->shownLayer()};
  if (chip) key.type = chip->chipType, key.color = chip->itemColor;
  if (key != shown_) {
    shown_ = key;
    auto found = std::ranges::find_if(
        graphics, [&](const GraphicsDefinition& entry) { return entry.ContainsType(key.type, key.color); });
    definition_ = found == graphics.end() ? nullptr : &*found;
    if (picture) picture->visible = definition_ && key.layer >= 0;
    if (definition_) definition_->ShowLayer(picture, key.layer);
  }
  hidden_.Set(definition_ && !definition_->isChipActive ? ObjectOf(chip, view) : nullptr);
}

float IceBehaviour::OnGone() {
  if (picture) picture->visible = false;
  hidden_.Set(nullptr);
  return 0;
}

}  // namespace QvMatch3
