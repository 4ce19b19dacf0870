// The cars of the garage, to pick from.
#pragma once

#include "game/cars/model/CarsDB.h"
#include "game/home/HomeCards.h"

class ScrollableSelectCarScreen : public HomeCards {
 public:
  struct ChangeCarArguments {
    const CarsDB::Car* passedCar = nullptr;
    const CarsDB::Car* unlockedCar = nullptr;  // none after the last
  };

  void Show(const ChangeCarArguments& changeCarArguments);

 protected:
  std::vector<HomeCard::Content> Cards() override;
  int ActiveCard() override;
  void OnChosen(int card) override;
};
