// The list of all rooms, or cars, side by side. One that was just completed gets its stamp, and the next one
// is unlocked before the player's eyes; then he picks where to go on.
#pragma once

#include "engine/draw/PictureSet.h"
#include "engine/ui/ScrollView.h"
#include "game/core/ComponentPool.h"
#include "game/home/HomeCard.h"
#include "game/home/HomePlace.h"

class HomeCards : public Component {
 public:
  Ref<RectTransform> stopInteractionWidget;  // while something changes by itself
  ComponentPool roomsPool;                   // of HomeCard; its parent is what is scrolled
  float spacing = 80;
  bool debugOpensAll = true;  // where Config's "debug" is on, also what is locked

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { pictures_ = {}; }
  void OnScreenChanged() override { PlaceCards(); }

  FIELDS(stopInteractionWidget, roomsPool, spacing, debugOpensAll)

 protected:
  static constexpr int none = -1;

  void Open(int passed, int unlocked);  // none: nothing has changed

  static HomeCard::Content CardOf(const HomePlace& place, Sprite* picture, bool isOpen);

  virtual std::vector<HomeCard::Content> Cards() = 0;
  virtual int ActiveCard() = 0;
  virtual void OnChosen(int card) = 0;  // an open one

 private:
  int passed_ = none, unlocked_ = none;  // for this showing alone
  std::vector<HomeCard::Content> contents_;
  std::vector<Ref<HomeCard>> cards_;
  PictureSet pictures_;  // while the list is open
  Steps animationEnumerator;

  void PlaceCards();
  void OnCardClicked(int card);
  Vector3 PlaceOfCentred(int card) const;
  Steps DoChangeAnimation(int passed, int unlocked);
};
