// The list of all rooms, or cars, side by side. One that was just completed gets its stamp, and the next one
// is unlocked before the player's eyes; then he picks where to go on. It comes in when the pictures are there
// that it opens with.
#pragma once

#include "engine/draw/PictureSet.h"
#include "engine/scene/Animator.h"
#include "engine/ui/ScrollView.h"
#include "game/core/ComponentPool.h"
#include "game/home/HomeCard.h"
#include "game/home/HomePlaces.h"

class HomeCards : public Component {
 public:
  Ref<RectTransform> stopInteractionWidget;  // while something changes by itself
  ComponentPool roomsPool;                   // of HomeCard; its parent is what is scrolled
  float spacing = 80;
  bool debugOpensAll = true;  // where Config's "debug" is on, also what is locked

  void Show(const HomePlace* completed = nullptr);  // a moment ago, if any

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { pictures_.clear(); }
  void OnScreenChanged() override { PlaceCards(); }

  FIELDS(stopInteractionWidget, roomsPool, spacing, debugOpensAll)

 protected:
  virtual HomePlaces& places() const = 0;

 private:
  static constexpr int none = -1;

  int passed_ = none, unlocked_ = none;  // for this showing alone
  std::vector<HomeCard::Content> contents_;
  std::vector<Ref<HomeCard>> cards_;
  std::vector<PictureSet> pictures_;  // of each card, while the list is open
  bool isComingIn_ = false;           // as soon as those are there that are seen first
  Runner animationEnumerator{*this};

  std::vector<HomeCard::Content> Cards() const;
  Animator* look() const;  // its way in
  void PlaceCards();
  void OnCardClicked(int card);
  Vector3 PlaceOfCentred(int card) const;
  Steps DoChangeAnimation(int passed, int unlocked);
};
