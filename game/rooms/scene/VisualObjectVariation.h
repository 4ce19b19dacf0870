// A look of a thing: a stack of layers, and the thread around them. It pops in where it is bought or chosen.
#pragma once

#include "engine/steps/Runner.h"
#include "game/rooms/scene/Thread.h"
#include "game/rooms/scene/VisualSprite.h"

class VisualObjectVariation : public Component {
 public:
  std::vector<Ref<VisualSprite>> sprites;  // from back to front
  GraphicsSceneConfig::Variation variation;

  void Init(const GraphicsSceneConfig::Variation& look);

  Sprite* thumbnailSprite(
      const std::string& namePrefix) const;  // of the first layer that is called so, if any

  void SetActive(bool isActive);

  // After the delay it grows to its size; until then it is faint, if it shall not hide what it replaces.
  void ScaleAnimation(float delay, bool hide, const std::string& animationSettingsName);

 private:
  Runner animationEnum{*this};

  Steps DoScaleAnimation(float delay, bool hide, std::string settingsName);
  void SetAlpha(float alpha);
};
