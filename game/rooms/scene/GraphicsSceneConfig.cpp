#include "game/rooms/scene/GraphicsSceneConfig.h"

#include <algorithm>

#include "game/core/QvUtil.h"
#include "game/rooms/scene/DecoratingScene.h"

using VisualObject = GraphicsSceneConfig::VisualObject;

// Works for both windings. A point on an edge is inside only if the corners run counterclockwise.
bool GraphicsSceneConfig::Triangle::Contains(Vector2 at) const {
  auto isLeft = [&](Vector2 a, Vector2 b) {
    return (b.x - a.x) * (at.y - a.y) - (b.y - a.y) * (at.x - a.x) >= 0;
  };
  const bool side = isLeft(p1, p2);
  return isLeft(p2, p3) == side && isLeft(p3, p1) == side;
}

// The player's progress. Another document may have replaced the one that was read last.

RoomsBackend::RoomAccessor& VisualObject::roomAccessor() {
  if (roomAccessor_->needsToBeRenewed) roomAccessor_ = roomAccessor_->CreateRenewedAccessor();
  return *roomAccessor_;
}

RoomsBackend::VisualObjectAccessor& VisualObject::model() {
  if (!visualObjectModel_ || visualObjectModel_->needsToBeRenewed)
    visualObjectModel_ = roomAccessor().GetVisualObject(name);
  return *visualObjectModel_;
}

void VisualObject::SetIsOwned(bool owned) {
  model().visualObject->isOwned = owned;
  model().Save();
}

void VisualObject::SetOwnedVariationIndex(int index) {
  model().visualObject->selectedVariationIndex = index;
  model().Save();
}

const GraphicsSceneConfig::Variation* VisualObject::ownedVariation() {
  return variations.empty() ? nullptr : &variations[static_cast<size_t>(ownedVariationIndex())];
}

int VisualObject::KnownVariationIndex(int saved) const {
  return saved >= 0 && saved < std::ssize(variations) ? saved : 0;
}

bool VisualObject::IsUnlocked(const DecoratingScene& scene) {
  const int group = sceneObjectInfo.groupIndex;
  if (group > 0 && !scene.IsAllElementsPickedUpInGroup(group - 1)) return false;
  return std::ranges::all_of(sceneObjectInfo.backwardDependencies,
                             [&](auto& needed) { return roomAccessor().IsOwned(needed); });
}

// Properties.

std::string VisualObject::displayName() const {
  return sceneObjectInfo.displayName.empty() ? QvUtil::FirstCharToUpper(name) : sceneObjectInfo.displayName;
}

const std::string& VisualObject::animationSettingsName() const {
  return sceneObjectInfo.animationSettingsName.empty() ? name : sceneObjectInfo.animationSettingsName;
}

int VisualObject::maxDepth() const {
  int depth = 0;
  for (const Variation& look : variations) {
    for (const VisualSprite& layer : look.sprites) {
      if (!layer.isShadow) depth = std::max(depth, layer.depth);
    }
  }
  return depth;
}

int VisualObject::startingDepth() const {
  std::optional<int> depth;
  auto see = [&](const Variation& look) {
    for (const VisualSprite& layer : look.sprites) depth = std::min(depth.value_or(layer.depth), layer.depth);
  };
  if (defaultVariation) see(*defaultVariation);
  std::ranges::for_each(variations, see);
  return depth.value_or(0);
}

VisualObject::HitResult VisualObject::GetHitResult(Vector2 psdPosition) {
  HitResult result;
  const Variation* look = ownedVariation();
  if (!look) return result;
  for (const Triangle& triangle : look->hitboxTriangles) {
    if (!triangle.Contains(psdPosition)) continue;
    const int depth = -static_cast<int>(std::lround(1000 * triangle.GetZ(psdPosition)));
    result = {true, result.isHit ? std::max(result.hitDepth, depth) : depth};
  }
  return result;
}
