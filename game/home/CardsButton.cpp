#include "game/home/CardsButton.h"

#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/home/HomeScreen.h"

using Orvane::Utils::Localization;

void CardsButton::OnEnabled() {
  HomePlaces& places = object().GetAbove<HomeScreen>()->places();
  const HomePlace* next = places.Waiting();
  picture->Play(next ? "Beckons" : "Rests");
  QvUtil::SetActive(waiting, next != nullptr);
  if (next) QvUtil::ChangeText(waitingLabel, Localization::GetTranslation("RoomName/" + next->displayName));

  PictureSet cards;
  const std::vector<HomePlace*> all = places.all();
  for (int i = 0; i < std::ssize(all); ++i) {
    const Sprite* card = places.IsSeenFirst(i) ? all[static_cast<size_t>(i)]->cardSprite() : nullptr;
    if (card) cards.Add({card->texture->name()});
  }
  cards_ = std::move(cards);
}
