#include "game/cars/model/CarScene.h"

#include "engine/model/ModelObjects.h"
#include "game/cars/model/CarCut.h"

void CarScene::Build(const CarFile& file) {
  Object& holder = space->object();
  holder.SetActive(false);  // until everything is built
  const auto make = [&](const std::string& model) { return MakeObjects(*LoadAsset<Model>(model), &holder); };

  for (Shape* shape : make("garage")->GetAllBelow<Shape>()) shape->isScenery = true;
  Object* car = make(file.name);
  car->name = file.name;
  carModel = car->Add<CarModel>();
  CutCar(*carModel, file);

  Object* tools = make("tools");
  for (Shape* shape : tools->GetAllBelow<Shape>()) shape->castsShadow = shape->isTouchable = false;
  for (Object* tool : tools->children()) tool->SetActive(false);
  carModel->nuts.screwdriver = tools->Find("ScrewdriverTemplate");
  sprayCan = tools->Find("SprayCanTemplate");
  sprayCan->SetParent(&eye->object(), false);
  Object* nut = tools->Find("NutTemplate");
  nut->Get<Notes>()->LayOver(*nut->Add<CarNut>());
  carModel->nuts.nutComponents.templateObject = nut;
  carModel->nuts.nutComponents.parent = &car->transform();

  carModel->InitForRuntime();
  if (!carModel->cameraSetups.cameraSettings.empty()) LookFrom(carModel->cameraSetups.cameraSettings.front());
  holder.SetActive(true);
}

void CarScene::LookFrom(const CarCameraSettings& setting, float horizontalAngle, float verticalAngle) {
  const Vector3 middle = setting.enableRotationCenter ? setting.rotationCenter : Vector3(0);
  eye->SetLocalEuler({verticalAngle, horizontalAngle, 0});
  eye->SetLocalPosition(middle + eye->LocalRotation() * Vector3(0, 0, setting.cameraDistance));
  picture->fieldOfView = setting.fov;
}
