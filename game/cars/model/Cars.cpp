#include "game/cars/model/Cars.h"

#include "game/cars/model/CameraLookAt.h"
#include "game/cars/model/CarsDB.h"
#include "game/cars/model/ExplodeSlider.h"
#include "game/cars/model/LightingSwitcher.h"
#include "game/core/Spare.h"

void RegisterCars() {
  Register<CarScene>();
  Register<CarsDB>();
  Register<ExplodeSlider>();

  RegisterSpare<CameraLookAt>();
  RegisterSpare<LightingSwitcher>();
}
