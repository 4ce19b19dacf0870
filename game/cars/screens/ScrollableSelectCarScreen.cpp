#include "game/cars/screens/ScrollableSelectCarScreen.h"

#include "engine/base/Log.h"

void ScrollableSelectCarScreen::Show(const ChangeCarArguments& changeCarArguments) {
  auto* all = CarsDB::instance();
  Open(all->IndexOf(changeCarArguments.passedCar), all->IndexOf(changeCarArguments.unlockedCar));
}

std::vector<HomeCard::Content> ScrollableSelectCarScreen::Cards() {
  std::vector<HomeCard::Content> cards;
  for (const CarsDB::Car& car : CarsDB::instance()->carsList)
    cards.push_back(CardOf(car, car.cardSprite(), car.isOpen()));
  return cards;
}

int ScrollableSelectCarScreen::ActiveCard() {
  auto* all = CarsDB::instance();
  return all->IndexOf(all->Active());
}

void ScrollableSelectCarScreen::OnChosen(int card) {
  Log::Info("OPEN ROOM ", CarsDB::instance()->carsList[static_cast<size_t>(card)].name);
  RoomsBackend::instance()->SetSelectedRoomIndex(card);
}
