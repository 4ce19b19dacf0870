// The list of all rooms or cars, side by side. One that was just completed gets its stamp, and the next one
// is unlocked while the player watches. Then the player picks where to go on. The list appears once the
// pictures that are visible first are loaded.
#pragma once

#include "engine/draw/PictureSet.h"
#include "engine/scene/Animator.h"
#include "engine/ui/ScrollView.h"
#include "game/core/ComponentPool.h"
#include "game/home/HomeCard.h"
#include "game/home/HomePlaces.h"

class HomeCards : public Component {
 public:
  Ref<RectTransform> stopInteractionWidget;  // blocks touches while an animation changes the cards
  ComponentPool roomsPool;                   // of HomeCard; its parent is the part that scrolls
  float spacing = 80;
  bool debugOpensAll = true;  // with Config's "debug" on, locked ones can be opened, too

  void Show(const HomePlace* completed = nullptr);  // the one that was just completed, or null

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { pictures_.clear(); }
  void OnScreenChanged() override { PlaceCards(); }

  FIELDS(stopInteractionWidget, roomsPool, spacing, debugOpensAll)

 protected:
  virtual HomePlaces& places() const = 0;

 private:
  static constexpr int none = -1;

  int passed_ = none, unlocked_ = none;  // indices; used once, when the list opens
  std::vector<HomeCard::Content> contents_;
  std::vector<Ref<HomeCard>> cards_;
  std::vector<PictureSet> pictures_;  // of each card, while the list is open
  bool isComingIn_ = false;           // waiting for the pictures that are visible first
  Runner animationEnumerator{*this};

  std::vector<HomeCard::Content> Cards() const;
  Animator* look() const;  // plays the list's entrance; may be null
  void PlaceCards();
  void OnCardClicked(int card);
  Vector3 PlaceOfCentred(int card) const;
  Steps DoChangeAnimation(int passed, int unlocked);
};
