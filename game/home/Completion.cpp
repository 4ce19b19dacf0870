#include "game/home/Completion.h"

#include "game/core/Localization.h"
#include "game/economy/dialogs/GiftBoxScreen.h"
#include "game/home/HomeScreen.h"
#include "game/home/OwedGifts.h"
#include "game/match3/screens/WellDoneScreen.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/SavedTogether.h"

using Orvane::Utils::Localization;

const HomePlace& Completion::place() const {
  return *object().Get<HomeScreen>()->places().ActiveRoom();
}

bool Completion::Note(const ProgressState& progress) const {
  if (!place().isPassed() && progress.isPassed()) {
    const SavedTogether completed;
    const MinorNews ofLastThing;
    place().roomAccessor()->SetIsPassed(true);
    OwedGifts::Note(place().name);
  }
  return OwedGifts::Has(place().name);
}

void Completion::Celebrate(HomeCards* list) {
  list_ = list;
  if (auto* banner = FindScreen<QvMatch3::WellDoneScreen>()) {
    banner->Show(
        {.mainText = Localization::GetTranslation(title), .onComplete = {this, &Completion::OnWellDone}});
  }
}

void Completion::OnWellDone() {
  CloseScreen(FindScreen<QvMatch3::WellDoneScreen>());
  auto* box = FindScreen<GiftBoxScreen>();
  if (!box) return;
  const SavedTogether given;
  const MinorNews ofCelebration;
  OwedGifts::Settle(place().name);
  box->Show({.title = Localization::GetTranslation(title),
             .onComplete = {this, &Completion::OnGiftsTaken},
             .giftsDefinition = place().giftDefinition});
}

void Completion::OnGiftsTaken() {
  if (list_) list_->Show(&place());  // before the box closes, so that it stays visible until it is covered
  CloseScreen(FindScreen<GiftBoxScreen>(), !list_);
}
