#include "game/cars/model/Cars.h"

#include "game/cars/model/CarsDB.h"
#include "game/cars/model/ExplodeSlider.h"

void RegisterCars() {
  Register<CarScene>();
  Register<CarsDB>();
  Register<ExplodeSlider>();
}
