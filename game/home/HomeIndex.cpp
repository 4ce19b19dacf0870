#include "game/home/HomeIndex.h"

#include "game/economy/PlayerInventory.h"
#include "game/home/progress/RoomsBackend.h"
#include "game/persistence/SavedTogether.h"

namespace {

constexpr const char* whose = "home";            // which home the selected index belongs to
constexpr const char* other = "home_elsewhere";  // the other home's index

OwnedItems& Owned() {
  return PlayerInventory::instance()->owned;
}

}  // namespace

void HomeIndex::BringBack(Home home) {
  const auto* now = Owned().GetItemWithName(whose);
  if ((now ? now->count : 0) == static_cast<int64_t>(home)) return;
  const SavedTogether exchanged;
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
