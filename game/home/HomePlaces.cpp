#include "game/home/HomePlaces.h"

#include <algorithm>

#include "game/core/ConfigBase.h"
#include "game/persistence/NoNews.h"

namespace {

constexpr float fetching = 0.8f;  // share of the progress that downloading takes

}  // namespace

bool HomePlace::isOpen() const {
  const int index = places ? places->IndexOf(this) : 0;
  return index <= 0 || places->all()[static_cast<size_t>(index) - 1]->isPassed();
}

// If the chosen one is locked, the last open one before it is taken: the choice may come from another device.
HomePlace* HomePlaces::ActiveRoom() {
  const auto places = all();
  if (places.empty()) return nullptr;
  const int last = static_cast<int>(places.size()) - 1;
  auto index = static_cast<size_t>(std::clamp(RoomsBackend::instance()->selectedRoomIndex(), 0, last));
  while (places[index]->isLocked() && !ConfigBase::instance()->debug()) --index;
  return places[index];
}

void HomePlaces::KeepActive() {
  const int active = IndexOf(ActiveRoom());
  if (active < 0 || active == RoomsBackend::instance()->selectedRoomIndex()) return;
  const NoNews alreadyShown;
  RoomsBackend::instance()->SetSelectedRoomIndex(active);
}

int HomePlaces::IndexOf(const HomePlace* place) {
  const auto places = all();
  const auto found = std::ranges::find(places, place);
  return found == places.end() ? -1 : static_cast<int>(found - places.begin());
}

HomePlace* HomePlaces::NextRoom(const HomePlace* place) {
  const auto places = all();
  const auto next = static_cast<size_t>(IndexOf(place) + 1);
  return next < places.size() ? places[next] : nullptr;
}

HomePlace* HomePlaces::Waiting() {
  const auto places = all();
  const auto next = std::ranges::find(places, false, &HomePlace::isPassed);
  return next != places.end() && ActiveRoom()->isPassed() ? *next : nullptr;
}

int HomePlaces::First() {
  const HomePlace* waiting = Waiting();
  return IndexOf(waiting ? waiting : ActiveRoom());
}

bool HomePlaces::IsSeenFirst(int place) {
  return std::abs(place - First()) <= 1;
}

Steps HomePlaces::Load(ContentPack files, std::shared_ptr<Loading> loading, Steps build) {
  for (; !files.done(); co_await NextFrame{}) loading->progress = fetching * files.progress();
  if (!files.failed()) {
    Assets::ForgetDamaged();
    co_await build;
  }
  if (loading->isDone) co_return;
  files.Forget();
  Unload();
  loading->isDone = loading->isError = true;
}

void HomePlaces::Unload() {
  for (HomePlace* place : all()) place->loadedAssetBundle = {};
  if (!loadedSceneName_.empty()) World::Unload(std::exchange(loadedSceneName_, {}));
}
