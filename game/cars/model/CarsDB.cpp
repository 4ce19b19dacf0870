#include "game/cars/model/CarsDB.h"

void CarsDB::UpdateData() {
  for (Car& car : carsList) Describe<CarFile>(car, Concat("cars/", car.name));
}

std::vector<HomePlace*> CarsDB::all() {
  std::vector<HomePlace*> cars;
  for (Car& car : carsList) cars.push_back(&car);
  return cars;
}

Steps CarsDB::Load(Car& car, std::shared_ptr<Loading> loading) {
  const ContentPack files(car.assetBundleURLAndroid, "models/");
  return HomePlaces::Load(files, loading, Build(car, loading, files));
}

// The current car stays until the new one can replace it.
Steps CarsDB::Build(Car& car, std::shared_ptr<Loading> loading, ContentPack files) {
  const auto file = CarFile::Read(car.name);
  if (!file) co_return;
  const float fetched = loading->progress;
  // One after the other, since each model takes part of the frame in which it arrives. The car is built in
  // the last one's frame.
  const std::vector<std::string> models{car.name, "garage", "tools"};
  for (size_t ready = 0; ready < models.size();) {
    while (!Model::IsReady(models[ready])) co_await NextFrame{};
    loading->progress = Lerp(fetched, 1.0f, static_cast<float>(++ready) / static_cast<float>(models.size()));
  }
  const auto* model = LoadAsset<Model>(car.name);
  if (!model || model->nodes.empty()) co_return;

  car.sceneBehaviour = Replace<CarScene>(car, files);
  if (!car.sceneBehaviour) co_return;
  car.sceneBehaviour->Build(*file);
  loading->isDone = true;
}
