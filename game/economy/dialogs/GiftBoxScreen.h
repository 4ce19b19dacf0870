// Hands over a set of gifts: a box comes in, a tap opens it, another one closes the screen.
//
// The gifts are the player's as soon as the box is shown, whatever becomes of the screen, and once for each
// Show. Whoever notes somewhere that they were given does both in one SavedTogether.
#pragma once

#include "engine/scene/Animator.h"
#include "game/core/ComponentPool.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/economy/dialogs/GiftBoxScreenGiftItem.h"
#include "game/shell/UILayer.h"
#include "game/shell/UIWaitForTap.h"

class GiftBoxScreen : public Component, public IBackKeyListener {
 public:
  using GiftType = ::GiftType;
  using Gift = ::Gift;
  using GiftsDefinition = ::GiftsDefinition;

  struct ShowArguments {
    std::string title;
    Callback<> onComplete;  // closes the screen, in place of the screen itself
    GiftsDefinition giftsDefinition;
  };

  std::vector<Ref<Transform>> widgetsToHide;
  Ref<Transform> giftBoxContainer;  // closed
  Ref<Animator> giftBoxAnimator;
  std::string giftBoxInAnimationName;
  Ref<UIWaitForTap> waitForTap;
  Ref<Transform> openContainer;
  ComponentPool giftItemPool;
  Ref<Transform> titleContainer;  // there is none without a title
  Ref<Label> titleText;
  float padding = 10;  // between gifts

  void Show(const ShowArguments& arguments);

  // The gift for passed stages, when one is due. Answers whether there was one.
  static bool ShowStageGift();

  void OnBackKey() override;  // a tap

  void OnEnabled() override;

  FIELDS(widgetsToHide, giftBoxContainer, giftBoxAnimator, giftBoxInAnimationName, waitForTap, openContainer,
         giftItemPool, titleContainer, titleText, padding)

 private:
  ShowArguments showArguments_;
  bool hasGifts_ = false;

  void Give(const ShowArguments& arguments);
  void Init();
  Steps Present();
};
