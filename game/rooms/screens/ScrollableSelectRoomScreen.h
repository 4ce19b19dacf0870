// The rooms of the house, to pick from.
#pragma once

#include "game/home/HomeCards.h"
#include "game/rooms/scene/RoomsDB.h"

class ScrollableSelectRoomScreen : public HomeCards {
 public:
  struct ChangeRoomArguments {
    const RoomsDB::Room* passedRoom = nullptr;
    const RoomsDB::Room* unlockedRoom = nullptr;  // none after the last
  };

  void Show(const ChangeRoomArguments& changeRoomArguments);

 protected:
  std::vector<HomeCard::Content> Cards() override;
  int ActiveCard() override;
  void OnChosen(int card) override;
};
