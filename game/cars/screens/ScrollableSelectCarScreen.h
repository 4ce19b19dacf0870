// The cars of the garage, to pick from.
#pragma once

#include "game/cars/model/CarsDB.h"
#include "game/home/HomeCards.h"

class ScrollableSelectCarScreen : public HomeCards {
 protected:
  HomePlaces& places() const override { return *CarsDB::instance(); }
};
