#include "game/home/HomeIndex.h"

#include "game/economy/PlayerInventory.h"
#include "game/home/progress/RoomsBackend.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/SavedTogether.h"

namespace {

constexpr const char* whose = "home";            // which home the selected index belongs to
constexpr const char* other = "home_elsewhere";  // the other home's index

OwnedItems& Owned() {
  return PlayerInventory::instance()->owned;
}

}  // namespace

// Isn't news for cloud save: each start does this, and it would make this device's old state look newer than
// what the player did on another device.
void HomeIndex::BringBack(Home home) {
  const auto* now = Owned().GetItemWithName(whose);
  if ((now ? now->count : 0) == static_cast<int64_t>(home)) return;
  const SavedTogether exchanged;
  const NoNews whichHome;
  auto* rooms = RoomsBackend::instance();
  auto& kept = Owned().GetOrCreateItemWithName(other).count;
  const int left = rooms->selectedRoomIndex();
  rooms->SetSelectedRoomIndex(static_cast<int>(kept));
  kept = left;
  Owned().GetOrCreateItemWithName(whose).count = static_cast<int64_t>(home);
  Owned().Save();
}

bool HomeIndex::HasEverChanged() {
  return Owned().isOwned(whose);
}
