// The cars of the garage, and the settings for their movement, which they share. What belongs to one car
// alone is in its own file (CarFile.h), and what the player owns of it is in the progress (RoomsBackend.h).
#pragma once

#include "game/cars/model/CarScene.h"
#include "game/core/Singletons.h"
#include "game/home/HomePlaces.h"

class CarsDB : public AssetSingleton<CarsDB>, public HomePlaces {
 public:
  struct Car : HomePlace {
    Ref<CarScene> sceneBehaviour;  // set while it is loaded

    FIELDS(name, assetBundleURLAndroid)
  };

  struct CameraBlendSettings {
    float blendDuration = 0;
    Curve blendCurve;

    FIELDS(blendDuration, blendCurve)
  };

  // How a car gives way when something lands on it.
  struct GiveSettings {
    float distance = 0, duration = 0;
    Curve curve;

    FIELDS(distance, duration, curve)
  };

  std::vector<Car> carsList;
  CameraBlendSettings blendSettings;
  ExplodeAnimation::Settings explosionSettings;
  std::vector<CarSettings> carSettings;
  CarModelSubpart::Settings subpartInSettings;
  CarModelSubpart::BlinkSettings subpartBlinkSettings;
  GiveSettings giveSettings;

  FIELDS(carsList, blendSettings, explosionSettings, carSettings, subpartInSettings, subpartBlinkSettings,
         giveSettings)

  CarsDB() : HomePlaces("Car") {}

  void UpdateData() override;

  std::vector<HomePlace*> all() override;
  Car* Active() { return static_cast<Car*>(ActiveRoom()); }

  Steps Load(Car& car, std::shared_ptr<Loading> loading);

 private:
  Steps Build(Car& car, std::shared_ptr<Loading> loading, ContentPack files);
};
