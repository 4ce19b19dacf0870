// The cars of the garage, in the order in which they open, and how all of them move. What belongs to one car
// alone stands in its own file (CarFile.h), and what the player has of it in the progress (RoomsBackend.h).
#pragma once

#include "engine/draw/Sprite.h"
#include "game/cars/model/CarScene.h"
#include "game/core/Singletons.h"
#include "game/home/HomePlace.h"

class CarsDB : public AssetSingleton<CarsDB> {
 public:
  struct Car : HomePlace {
    Ref<CarScene> sceneBehaviour;  // while it is loaded

    FIELDS(name, assetBundleURLAndroid)

    bool isOpen() const;
    bool isLocked() const { return !isOpen(); }
    Sprite* cardSprite() const;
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

  // Shared by the loading and whoever waits for it.
  struct LoadCarRequest {
    Car* car = nullptr;
    float progress = 0;  // 0 to 1
    bool isDone = false, isError = false;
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

  void UpdateData() override;

  Car* Active();
  int IndexOf(const Car* car) const;  // -1 for one that is not in the list
  Car* NextCar(const Car* car);       // none after the last

  Steps Load(std::shared_ptr<LoadCarRequest> request);
  void Unload();  // whichever is loaded
};
