// The home screen's side of a thing in the room: the button that sells it, which stays above it while the
// room moves, and the thread around it. Panels and animations for a thing are given this component.
#pragma once

#include "engine/steps/Runner.h"
#include "engine/ui/Label.h"
#include "game/rooms/scene/VisualObjectBehaviour.h"
#include "game/rooms/screens/PriceIcon.h"

class DecorateRoomScreen;
class DecoratingScene;

class DecorateRoomSceneVisualItem : public Component {
 public:
  Ref<RectTransform> buyButtonContanier;
  Ref<RectTransform> animationTransform, animationOffsetTransform;  // grows and pulses; moves up and down
  std::vector<Ref<RectTransform>> widgetsToHide;
  Ref<Label> priceLabel;
  Ref<PriceIcon> priceIcon;

  Ref<VisualObjectBehaviour> visualObjectBehaviour;
  Ref<DecorateRoomScreen> screen;
  int index = 0;  // among the visible buttons, which appear one after the other

  void Init(VisualObjectBehaviour& thing, DecorateRoomScreen& owner, int place, float delay);

  // The thing's room. The screen's is null for a moment if another device's progress has another room.
  const DecoratingScene& scene() const;

  void HideButton();
  void ShowMarkers();

  void ButtonCallback_OnBuyButton();

  void OnLateFrame() override;  // by now the room has its position for this frame

  HANDLERS(ButtonCallback_OnBuyButton)
  FIELDS(buyButtonContanier, animationTransform, animationOffsetTransform, widgetsToHide, priceLabel,
         priceIcon)

 private:
  Runner animationCoroutine{*this};

  bool CanBeBought() const;
  void Place();
  Steps DoAnimation(float delay);
};
