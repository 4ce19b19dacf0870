// A look of a thing: a stack of layers, and the outline for the thread around them. It pops up when it is
// bought or chosen.
#pragma once

#include "engine/steps/Runner.h"
#include "game/rooms/scene/Thread.h"
#include "game/rooms/scene/VisualSprite.h"

class VisualObjectVariation : public Component {
 public:
  std::vector<Ref<VisualSprite>> sprites;  // from back to front
  GraphicsSceneConfig::Variation variation;

  void Init(const GraphicsSceneConfig::Variation& look);

  // The sprite of the layer whose name starts with namePrefix, or of the first layer.
  Sprite* thumbnailSprite(const std::string& namePrefix) const;

  void SetActive(bool isActive);

  // After the delay the look grows to its size. With hide, it is faint until then, so that it doesn't cover
  // the look that it replaces.
  void ScaleAnimation(float delay, bool hide, const std::string& animationSettingsName);

 private:
  Runner animationEnum{*this};

  Steps DoScaleAnimation(float delay, bool hide, std::string settingsName);
  void SetAlpha(float alpha);
};
