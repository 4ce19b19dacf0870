#include "game/home/OwedGifts.h"

#include "game/economy/PlayerInventory.h"

namespace {

OwnedItems& Owned() {
  return PlayerInventory::instance()->owned;
}

std::string NameOf(const std::string& from) {
  return "gifts_" + from;
}

void SetCount(const std::string& from, int64_t count) {
  Owned().GetOrCreateItemWithName(NameOf(from)).count = count;
  Owned().Save();
}

}  // namespace

void OwedGifts::Note(const std::string& from) {
  SetCount(from, 1);
}

bool OwedGifts::Has(const std::string& from) {
  const auto* note = Owned().GetItemWithName(NameOf(from));
  return note && note->count > 0;
}

void OwedGifts::Settle(const std::string& from) {
  SetCount(from, 0);
}
