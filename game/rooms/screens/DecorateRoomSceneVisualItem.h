// What the home screen has for each thing of its room: the button that sells it, held above it while the room
// moves, and the thread around it. Panels and flights that are about a thing are given this one.
#pragma once

#include "engine/steps/Runner.h"
#include "engine/ui/Label.h"
#include "game/rooms/scene/VisualObjectBehaviour.h"
#include "game/rooms/screens/PriceIcon.h"

class DecorateRoomScreen;

class DecorateRoomSceneVisualItem : public Component {
 public:
  Ref<RectTransform> buyButtonContanier;
  Ref<RectTransform> animationTransform, animationOffsetTransform;  // grows and pulses; moves up and down
  std::vector<Ref<RectTransform>> widgetsToHide;
  Ref<Label> priceLabel;
  Ref<PriceIcon> priceIcon;

  Ref<VisualObjectBehaviour> visualObjectBehaviour;
  Ref<DecorateRoomScreen> screen;
  int index = 0;  // among the buttons that are seen: they come one after the other

  void Init(VisualObjectBehaviour& thing, DecorateRoomScreen& owner, int place, float delay);
  void HideButton();
  void ShowMarkers();

  void ButtonCallback_OnBuyButton();

  void OnLateFrame() override;  // the room stands where it will be drawn

  HANDLERS(ButtonCallback_OnBuyButton)
  FIELDS(buyButtonContanier, animationTransform, animationOffsetTransform, widgetsToHide, priceLabel,
         priceIcon)

 private:
  Runner animationCoroutine{*this};

  bool CanBeBought() const;
  void Place();
  Steps DoAnimation(float delay);
};
