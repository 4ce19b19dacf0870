// A look to choose, as a small picture. What is visible of it keeps its proportions and fills the button,
// less the margins. Floors and walls are as large as the room, so the button shows only a part of them.
#pragma once

#include "engine/ui/Image.h"
#include "game/rooms/scene/VisualObjectBehaviour.h"

class VariationPanel;

class VariationButton : public Component {
 public:
  Ref<Image> image, background;
  float topMargin = 0, bottomMargin = 0, leftMargin = 0, rightMargin = 0;  // inside the background
  Ref<Object> chosen;                                                      // marks the player's look

  Ref<VisualObjectBehaviour> visualObjectBehaviour;
  Ref<VariationPanel> variationPanel;
  int variationIndex = 0;

  void Init(VariationPanel& panel, VisualObjectBehaviour& thing, int index);
  void ShowPicture();  // call it once the picture is loaded
  void ShowChosen();
  void OnClick();

  HANDLERS(OnClick)
  FIELDS(image, background, topMargin, bottomMargin, leftMargin, rightMargin, chosen)

 private:
  std::unique_ptr<Sprite> part_;  // of a floor or walls
};
