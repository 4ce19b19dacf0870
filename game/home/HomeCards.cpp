#include "game/home/HomeCards.h"

#include "engine/base/Log.h"
#include "engine/scene/Screen.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvUtil.h"
#include "game/shell/FadesAway.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr float timeToNextCard = 0.5f;

}  // namespace

void HomeCards::Show(const HomePlace* completed) {
  passed_ = places().IndexOf(completed);
  unlocked_ = completed ? places().IndexOf(places().NextRoom(completed)) : none;
  OpenScreen(this);
}

std::vector<HomeCard::Content> HomeCards::Cards() const {
  std::vector<HomeCard::Content> cards;
  for (const HomePlace* place : places().all()) {
    cards.push_back({.title = "RoomName/" + place->displayName,
                     .description = "RoomDesc/" + place->displayName,
                     .titleBefore = cards.empty() ? "" : cards.back().title,
                     .picture = place->cardSprite(),
                     .isOpen = place->isOpen(),
                     .isPassed = place->isPassed()});
  }
  return cards;
}

Animator* HomeCards::look() const {
  const FadingLook* look = FadesAway::LookOf(&object());
  return look ? look->object().Get<Animator>() : nullptr;
}

void HomeCards::OnEnabled() {
  contents_ = Cards();
  cards_.clear();
  roomsPool.Clear();
  for (int i = 0; i < std::ssize(contents_); ++i) {
    auto* card = roomsPool.Next<HomeCard>(true);
    card->Init(contents_[static_cast<size_t>(i)], Callback<>(this, [this, i] { OnCardClicked(i); }));
    cards_.push_back(card);
    pictures_.emplace_back();
    if (Sprite* picture = contents_[static_cast<size_t>(i)].picture)
      pictures_.back().Add({picture->texture->name()});
  }
  isComingIn_ = true;
  if (look()) look()->Stop();
  roomsPool.HideNotUsed();
  PlaceCards();
  QvUtil::Hide(stopInteractionWidget.get());
  roomsPool.parent->SetLocalPosition(PlaceOfCentred(places().First()));
  animationEnumerator.Stop();
  const int passed = std::exchange(passed_, none), unlocked = std::exchange(unlocked_, none);
  if (passed == none && unlocked == none) return;
  animationEnumerator.Start(DoChangeAnimation(passed, unlocked));
}

void HomeCards::OnFrame() {
  for (int i = 0; i < std::ssize(cards_); ++i) {
    const auto card = static_cast<size_t>(i);
    if (pictures_[card].done()) {
      QvUtil::Show(cards_[card]->mainImage.get());
    } else if (isComingIn_ && places().IsSeenFirst(i)) {
      return;
    }
  }
  if (std::exchange(isComingIn_, false) && look()) look()->Play("In");
}

// Leaves enough space at both ends to scroll the first and the last card to the middle.
void HomeCards::PlaceCards() {
  const Vector2 card = roomsPool.templateSizeDelta();
  const float step = card.x + spacing, last = static_cast<float>(cards_.size()) - 1;
  if (auto* list = roomsPool.parent->object().rect())
    list->SetActualSize({step * last + Screen::Size().x, card.y});
  for (size_t i = 0; i < cards_.size(); ++i)
    cards_[i]->transform().SetLocalPosition({step * (static_cast<float>(i) - last / 2), 0, 0});
}

Vector3 HomeCards::PlaceOfCentred(int card) const {
  Vector3 place = roomsPool.parent->LocalPosition();
  if (card >= 0 && card < std::ssize(cards_))
    place.x = -cards_[static_cast<size_t>(card)]->transform().LocalPosition().x;
  return place;
}

void HomeCards::OnCardClicked(int card) {
  const bool isOpen =
      contents_[static_cast<size_t>(card)].isOpen || (debugOpensAll && ConfigBase::instance()->debug());
  QvSoundSystem::Play(isOpen ? SFXType::FlyIn : SFXType::CancelPress);
  if (!isOpen) return;
  Log::Info("OPEN ROOM ", places().all()[static_cast<size_t>(card)]->name);
  RoomsBackend::instance()->SetSelectedRoomIndex(card);
  CloseScreen(this);
}

Steps HomeCards::DoChangeAnimation(int passed, int unlocked) {
  QvUtil::Show(stopInteractionWidget.get());
  auto cardOf = [this](int card) { return card == none ? nullptr : cards_[static_cast<size_t>(card)].get(); };
  HomeCard *completed = cardOf(passed), *next = cardOf(unlocked);
  Transform& list = *roomsPool.parent;
  if (next) next->ShowLocked();
  if (completed) {
    completed->ShowOpenNotPassed();
    list.SetLocalPosition(PlaceOfCentred(passed));
    co_await NextFrame{};
    co_await completed->PassedAnimation();
  }
  if (next) {
    const Vector3 from = list.LocalPosition(), to = PlaceOfCentred(unlocked);
    for (float time = 0; time < timeToNextCard;) {
      time += co_await NextFrame{};
      list.SetLocalPosition(Lerp(from, to, time / timeToNextCard));
    }
    co_await next->UnlockAnimation();
  }
  QvUtil::Hide(stopInteractionWidget.get());
}
