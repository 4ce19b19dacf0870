#include "game/rooms/screens/ScrollableSelectRoomScreen.h"

#include "engine/base/Log.h"

void ScrollableSelectRoomScreen::Show(const ChangeRoomArguments& changeRoomArguments) {
  auto* all = RoomsDB::instance();
  Open(all->IndexOf(changeRoomArguments.passedRoom), all->IndexOf(changeRoomArguments.unlockedRoom));
}

std::vector<HomeCard::Content> ScrollableSelectRoomScreen::Cards() {
  std::vector<HomeCard::Content> cards;
  for (const RoomsDB::Room* room : RoomsDB::instance()->rooms())
    cards.push_back(CardOf(*room, room->cardSprite(), room->isOpen()));
  return cards;
}

int ScrollableSelectRoomScreen::ActiveCard() {
  auto* all = RoomsDB::instance();
  return all->IndexOf(all->ActiveRoom());
}

void ScrollableSelectRoomScreen::OnChosen(int card) {
  Log::Info("OPEN ROOM ", RoomsDB::instance()->rooms()[static_cast<size_t>(card)]->name);
  RoomsBackend::instance()->SetSelectedRoomIndex(card);
}
