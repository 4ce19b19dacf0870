#include "game/rooms/scene/VisualObjectBehaviour.h"

#include "game/core/QvUtil.h"

void VisualObjectBehaviour::Init(const GraphicsSceneConfig::VisualObject& plan) {
  visualObject = plan;
  auto make = [&](const GraphicsSceneConfig::Variation& look) {
    Object* made = World::Create(look.name, &object());
    made->SetActive(false);
    auto* variation = made->Add<VisualObjectVariation>();
    variation->Init(look);
    allVariations.push_back(variation);
    return variation;
  };
  for (const GraphicsSceneConfig::Variation& look : plan.variations) variations.push_back(make(look));
  if (plan.defaultVariation) defaultVariation = make(*plan.defaultVariation);
}

VisualObjectVariation* VisualObjectBehaviour::activeVariation() {
  const auto* look = visualObject.ownedVariation();
  return look ? variations[static_cast<size_t>(visualObject.ownedVariationIndex())].get() : nullptr;
}

std::optional<Rect> VisualObjectBehaviour::Extent() const {
  if (!hasOutline()) return {};
  Vector2 low(INFINITY), high(-INFINITY);
  for (const VisualObjectVariation* look : variations) {
    for (Vector2 point : look->variation.outline) {
      low = glm::min(low, point);
      high = glm::max(high, point);
    }
  }
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

Vector3 VisualObjectBehaviour::iconHandlePosition() const {
  const auto& change = visualObject.sceneObjectInfo.objectOverride;
  return visualObject.iconHandlePosition + (change ? change->iconHandlePositionOffset : Vector3(0));
}

Vector3 VisualObjectBehaviour::iconHandleScale() const {
  const auto& change = visualObject.sceneObjectInfo.objectOverride;
  return change ? change->iconHandlePositionScale : Vector3(1);
}

Vector3 VisualObjectBehaviour::iconHandleRotation() const {
  const auto& change = visualObject.sceneObjectInfo.objectOverride;
  return change ? change->iconHandleRotation : Vector3(0);
}

void VisualObjectBehaviour::SetVisualState() {
  ShowVariation(visualObject.isOwned() ? activeVariation() : defaultVariation.get());
}

void VisualObjectBehaviour::ShowVariationBehaviour(int variationIndex) {
  const bool isThere = variationIndex >= 0 && variationIndex < std::ssize(variations);
  ShowVariation(isThere ? variations[static_cast<size_t>(variationIndex)].get() : nullptr);
}

void VisualObjectBehaviour::ShowVariation(VisualObjectVariation* shown) {
  for (VisualObjectVariation* look : allVariations) look->SetActive(look == shown);
  shown_ = shown;
  if (markers_) PlaceMarkers();
}

void VisualObjectBehaviour::InitMarkers(const Object* marker) {
  if (markers_ || !marker || !isPlayerControlledObject()) return;
  Object* made = marker->Copy(&object(), false);
  made->name = "markers";
  markers_ = made->Get<Thread>();
  markers_->sortingOrder = visualObject.depthForMarkerLines();
  PlaceMarkers();
}

void VisualObjectBehaviour::PlaceMarkers() {
  const auto* look = shown_ ? shown_ : variations.front().get();
  markers_->SetOutline(look->variation.outline);
}

void VisualObjectBehaviour::SetMarkersActive(bool active) {
  QvUtil::SetActive(markers_.get(), active);
}

void VisualObjectBehaviour::SetInFront(int by) {
  for (VisualObjectVariation* look : allVariations) {
    for (VisualSprite* layer : look->sprites) {
      if (layer->spriteRenderer) layer->spriteRenderer->sortingOrder = layer->visualSprite.depth + by;
    }
  }
  if (markers_) markers_->sortingOrder = visualObject.depthForMarkerLines() + by;
}
