#include "game/match3/rendering/PieceLooks.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/MagicHat.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/Icons.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

void SetActive(const Ref<Object>& object, bool active) {
  if (object) object->SetActive(active);
}

}  // namespace

void ChipBehaviour::Show(const Shown& shown, BoardView& view) {
  auto* chip = dynamic_cast<const Chip*>(shown.component);
  const bool isWanted = chip && chip->isPartOfActiveGoal();
  const bool isOther = std::exchange(color_, shown.look.itemColor) != shown.look.itemColor;
  if (std::exchange(isWanted_, isWanted) != isWanted || isOther || resets_ < 0) {
    clothRenderer->SetClothTexture(color_, isWanted_);
    clothRenderer->UpdateMaterialSettings(view.game().tuning);
  }
  if (std::exchange(height_, shown.height) != shown.height) PutShadow();
  if (shown.isVanishing && chipAnimator && chipTransform && scalerTransform) {
    chipAnimator->object().SetActive(true);
    scalerTransform->transform().SetLocalScale(shown.totalLocalScale() * chipTransform->scale);
  }
  if (!cloth) return;
  cloth->directlyFollow =
      !shown.hasBounce || shown.target != Shown::Target::None;  // stiff on its way to a panel
  if (std::exchange(resets_, shown.resets) != shown.resets) cloth->Init();
}

void ChipBehaviour::PutShadow() {
  if (!clothRenderer->shadowSprite) return;
  Transform& shadow = clothRenderer->shadowSprite->transform();
  if (!shadowPosition_) shadowPosition_ = shadow.LocalPosition();
  shadow.SetLocalPosition(*shadowPosition_ * (1 + height_));
}

void PowerupBehaviour::Show(const Shown& shown, BoardView& view) {
  if (std::exchange(chipType_, shown.look.chipType) == shown.look.chipType) return;
  pieceRenderer->Init(chipType_);
  if (auto* colors = view.game().tuning.GetColorSettings()) pieceRenderer->UpdateLook(colors->hasBoxes);
}

void MagicHatBehaviour::Show(const Shown& shown, BoardView&) {
  auto* hat = dynamic_cast<const MagicHat*>(shown.component);
  if (!hat) return;
  auto* counted = dynamic_cast<const MagicHatBomb*>(hat);
  const ChipType type = counted ? counted->chipType() : ChipType::MagicHat;
  if (std::exchange(chipType_, type) != type) {
    for (const ChipTypeLook& look : chipLooks) {
      for (const Ref<Object>& widget : look.widgetsToShow) SetActive(widget, look.chipType == type);
    }
  }
  if (bunnyTransform) {
    bunnyTransform->transform().SetLocalPosition(hat->bunnyOffset);
    bunnyTransform->transform().SetLocalScale(hat->bunnyScale);
  }
  const std::optional<int> left = counted ? counted->bombsLeft() : std::nullopt;
  if (text) text->object().SetActive(left.has_value());
  SetActive(nonCountObject, !left);
  if (left && text && std::exchange(count_, *left) != *left) text->SetText(std::to_string(*left));
}

void GrowingElementBehaviour::Show(const Shown& shown, BoardView& view) {
  const GrowingElementPotSettings& s = view.game().tuning.growingElementPotSettings;
  const int level = shown.component ? shown.component->shownLayer() : 0;
  time_ = level == level_ ? time_ + Clock::FrameTime() : 0;
  level_ = level;
  for (int i = 0; const Ref<Object>& flower : growingElements) {
    SetActive(flower, i < level);
    const bool isComingUp = i + 1 == level && time_ < s.scaleDuration;
    const float share = isComingUp ? Eased(s.scaleCurve, time_ / s.scaleDuration) : 1;
    if (flower) flower->transform().SetLocalScale(LerpUnclamped(s.startScale, s.endScale, share));
    ++i;
  }
}

void MonsterElementBehaviour::Show(const Shown& shown, BoardView&) {
  const int before = std::exchange(count_, shown.count);
  if (before == count_) return;
  if (before < 0) ShowKind(shown.look);
  if (label) {
    label->object().SetActive(count_ > 0);
    label->SetText(std::to_string(count_));
  }
  if (monsterAnimator && count_ < before) monsterAnimator->Fire("eat");
}

void MonsterElementBehaviour::ShowKind(const PieceLook& kind) {
  const Vector3 size(kind.size.x, kind.size.y, 1);
  if (scalerTransform) scalerTransform->transform().SetLocalScale(size);
  auto look = std::ranges::find(looks, kind.itemColor, &Look::itemColor);
  if (look == looks.end()) return;
  if (monsterSprite) monsterSprite->sprite = look->sprite;
  if (!wantedSprite) return;
  wantedSprite->sprite = look->wanted;
  Transform& wanted = wantedSprite->transform();
  wanted.SetLocalScale(wanted.scale * std::min(size.x, size.y) / size);
}

void BurriedElementBehaviour::Show(const Shown& shown, BoardView&) {
  if (std::exchange(isShown_, true)) return;
  for (const ElementDescriptor& element : elements) SetActive(element.image, element.size == shown.look.size);
  const bool isUpright = shown.look.direction == IntVector2::up;
  if (rotationTransform) rotationTransform->transform().SetLocalEuler({0, 0, isUpright ? 0 : -90});
}

bool FlyingSaucerBehaviour::VisualStyle::IsApplicable(ChipType type, ItemColor color) const {
  return chipType == type && (type != ChipType::Chip || itemColor == color);
}

void FlyingSaucerBehaviour::Show(const Shown& shown, BoardView& view) {
  if (std::exchange(isShown_, true)) return;
  const auto& [type, color] = std::pair(shown.look.chipType, shown.look.itemColor);
  for (const VisualStyle& style : visualStyles) {
    for (const Ref<Object>& item : style.visualItems) SetActive(item, style.IsApplicable(type, color));
  }
  if (Sprite* icon = IconOf(view.game().tuning, type, color); icon && iconSprite) iconSprite->sprite = icon;
}

}  // namespace QvMatch3
