#include "game/rooms/scene/VisualObjectVariation.h"

#include <algorithm>
#include <cctype>

#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"
#include "game/rooms/scene/DecoratingSceneConfig.h"

void VisualObjectVariation::Init(const GraphicsSceneConfig::Variation& look) {
  variation = look;
  for (const GraphicsSceneConfig::VisualSprite& layer : look.sprites) {
    auto* sprite = World::Create(layer.spriteName, &object())->Add<VisualSprite>();
    sprite->Init(layer);
    sprites.push_back(sprite);
  }
}

Sprite* VisualObjectVariation::thumbnailSprite(const std::string& namePrefix) const {
  if (variation.thumbnailSprite) return variation.thumbnailSprite;
  auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
  Sprite* first = nullptr;
  for (VisualSprite* layer : sprites) {
    const GraphicsSceneConfig::VisualSprite& plan = layer->visualSprite;
    if (plan.isShadow || !layer->spriteRenderer) continue;
    if (std::ranges::mismatch(namePrefix, plan.spriteName, isSame).in1 == namePrefix.end())
      return plan.sprite;
    if (!first) first = plan.sprite;
  }
  return first;
}

void VisualObjectVariation::SetActive(bool isActive) {
  animationEnum.Stop();
  if (isActive) {
    for (VisualSprite* layer : sprites) layer->ResetVisually();
  }
  QvUtil::SetActive(&object(), isActive);
}

void VisualObjectVariation::ScaleAnimation(float delay, bool hide, const std::string& animationSettingsName) {
  for (VisualSprite* layer : sprites) layer->ResetVisually();
  animationEnum.Start(DoScaleAnimation(delay, hide, animationSettingsName));
}

void VisualObjectVariation::SetAlpha(float alpha) {
  for (VisualSprite* layer : sprites) {
    if (layer->spriteRenderer) layer->spriteRenderer->color.a = alpha;
  }
}

Steps VisualObjectVariation::DoScaleAnimation(float delay, bool hide, std::string settingsName) {
  const auto& settings = DecoratingSceneConfig::instance()->GetScaleAnimationSettingsOrDefault(settingsName);
  float time = 0;
  if (delay > 0) {
    if (hide) SetAlpha(0.1f);
    while (time < delay) time += co_await NextFrame{};
    time -= delay;
    SetAlpha(1);
  }
  for (;; time += co_await NextFrame{}) {
    const float share = InverseLerp(0, settings.duration, time);
    for (VisualSprite* layer : sprites) {
      if (layer->visualSprite.isShadow) {
        if (layer->spriteRenderer) layer->spriteRenderer->color.a = share;  // fades in with its thing
        continue;
      }
      const float scale = QvMatch3::Eased(settings.scaleCurve, share);
      const float way = QvMatch3::Eased(settings.localPositionCurve, share);
      layer->pivotTransform->SetLocalScale(LerpUnclamped(settings.scaleFrom, Vector3(1), scale));
      layer->pivotTransform->SetLocalPosition(layer->visualSprite.pivotPosition +
                                              LerpUnclamped(settings.localPositionFrom, Vector3(0), way));
    }
    if (time >= settings.duration) break;
  }
  for (VisualSprite* layer : sprites) layer->ResetVisually();
}
