#include "game/cars/model/CarsDB.h"

namespace {

constexpr const char* scene = "Car";
constexpr float fetching = 0.8f;  // of the way to a car that is not there yet

}  // namespace

bool CarsDB::Car::isOpen() const {
  const auto* all = CarsDB::instance();
  const int index = all->IndexOf(this);
  return index <= 0 || all->carsList[static_cast<size_t>(index) - 1].isPassed();
}

Sprite* CarsDB::Car::cardSprite() const {
  return Assets::Load<Sprite>(Concat("cars/", name));
}

void CarsDB::UpdateData() {
  for (Car& car : carsList) {
    const auto file = CarFile::Read(car.name);
    if (!file) continue;
    car.displayName = file->displayName;
    car.giftDefinition = file->gifts;
  }
}

CarsDB::Car* CarsDB::Active() {
  std::vector<Car*> all;
  for (Car& car : carsList) all.push_back(&car);
  return HomePlace::Active(all);
}

int CarsDB::IndexOf(const Car* car) const {
  const auto found = std::ranges::find_if(carsList, [&](const Car& listed) { return &listed == car; });
  return found == carsList.end() ? -1 : static_cast<int>(found - carsList.begin());
}

CarsDB::Car* CarsDB::NextCar(const Car* car) {
  const auto next = static_cast<size_t>(IndexOf(car) + 1);
  return next < carsList.size() ? &carsList[next] : nullptr;
}

// The car that was there stays until the new one can take its place.
Steps CarsDB::Load(std::shared_ptr<LoadCarRequest> request) {
  Car& car = *request->car;
  ContentPack bundle(car.assetBundleURLAndroid, "models/");
  const auto fail = [&] {
    bundle.Forget();
    Unload();
    request->isDone = request->isError = true;
  };
  for (; !bundle.done(); co_await NextFrame{}) request->progress = fetching * bundle.progress();
  if (bundle.failed()) co_return fail();
  Assets::ForgetDamaged();

  const auto file = CarFile::Read(car.name);
  if (!file) co_return fail();
  const float fetched = request->progress;
  // One after the other, since each takes some of the frame in which it comes. In the last one's the car is
  // made.
  const std::vector<std::string> models{car.name, "garage", "tools"};
  for (size_t ready = 0; ready < models.size();) {
    while (!Model::IsReady(models[ready])) co_await NextFrame{};
    request->progress = Lerp(fetched, 1.0f, static_cast<float>(++ready) / static_cast<float>(models.size()));
  }
  const auto* model = LoadAsset<Model>(car.name);
  if (!model || model->nodes.empty()) co_return fail();

  Unload();
  car.sceneBehaviour = HomePlace::LoadScene<CarScene>(scene);
  if (!car.sceneBehaviour) co_return fail();
  car.loadedAssetBundle = bundle;
  car.sceneBehaviour->Build(*file);
  request->isDone = true;
}

void CarsDB::Unload() {
  HomePlace::UnloadScene(scene, carsList);
}
