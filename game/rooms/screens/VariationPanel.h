// The panel for choosing a thing's look. A choice is saved, and seen in the room, at once. So the panel may
// be closed in any way.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/economy/dialogs/ThanksHeldBack.h"
#include "game/rooms/screens/DecorateRoomSceneVisualItem.h"
#include "game/rooms/screens/VariationButton.h"

class VariationPanel : public Component {
 public:
  struct InitParams {
    bool isPurchased = false;  // the thing was bought just now
  };

  ComponentPool buttonPool;  // of VariationButton
  float buttonPadding = 0;   // between two buttons
  Ref<Label> nameLabel;
  Ref<RectTransform> highest;  // its highest part
  float introDuration = 0.5f;  // seconds in which taps don't close it

  Ref<DecorateRoomScreen> screen;
  Ref<DecorateRoomSceneVisualItem> uiItem;
  InitParams initParams;
  int variationIndexAtStart = 0;
  bool isVariationChanged = false;

  void Show(DecorateRoomScreen& owner, DecorateRoomSceneVisualItem& item, InitParams params);
  float CoveredHeight() const;  // of the screen, from below; less while it still rises
  void OnChosen();              // called by a button
  void OnBackgroundClick();

  void OnEnabled() override { thanks_.emplace(); }
  void OnFrame() override;
  void OnDisabled() override;  // also closes it when the room is hidden: the choice is saved

  HANDLERS(OnBackgroundClick)
  FIELDS(buttonPool, buttonPadding, nameLabel, highest, introDuration)

 private:
  std::vector<Ref<VariationButton>> buttons_;
  float time_ = 0;  // since it was shown
  bool arePicturesShown_ = false;
  std::optional<ThanksHeldBack> thanks_;  // while it is open: they would close it
};
