// Presents a set of gifts: a box appears, a tap opens it, and another tap closes the screen.
//
// Show gives the gifts to the player at once, whatever happens to the screen afterwards. If you also record
// that they were given, do both within one SavedTogether.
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
    Callback<> onComplete;  // if set, this must close the screen
    GiftsDefinition giftsDefinition;
  };

  std::vector<Ref<Transform>> widgetsToHide;
  Ref<Transform> giftBoxContainer;  // the closed box
  Ref<Animator> giftBoxAnimator;
  std::string giftBoxInAnimationName;
  Ref<UIWaitForTap> waitForTap;
  Ref<Transform> openContainer;
  ComponentPool giftItemPool;
  Ref<Transform> titleContainer;  // hidden if there is no title
  Ref<Label> titleText;
  float padding = 10;  // between two gifts

  void Show(const ShowArguments& arguments);

  // Shows the gift for passed stages if one is due, and returns whether it was.
  static bool ShowStageGift();

  void OnBackKey() override;  // counts as a tap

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
