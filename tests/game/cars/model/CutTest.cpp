// How a car is built from a tree of named objects.
#include "engine/model/ModelObjects.h"
#include "game/cars/model/CarCut.h"
#include "tests/game/cars/model/CarInGarage.h"

namespace {

class CarCut : public CarInGarage {
 protected:
  CarFile file{.name = "toy"};

  // Adds an object by its path, "Part/Piece/marker", with its notes if there are any.
  void Add(const std::string& path, const std::string& notes = "") {
    if (!car) car = World::Create("toy")->Add<CarModel>();
    const auto slash = path.rfind('/');
    Object* above = slash == path.npos ? &car->object() : car->object().Find(path.substr(0, slash));
    Object* object = World::Create(path.substr(slash + 1), above);
    if (!notes.empty()) object->Add<Notes>()->text = notes;
  }

  void SayInFile(const std::string& text) {
    Content::AddFile("cars/toy.json", text);
    file = CarFile::Read("toy").value();
  }
};

TEST_F(CarCut, TheListOfCarsHasThePlacesThatACarLacks) {
  Add("Lid");
  car->object().Add<Notes>()->text = R"({"cameraSettings": [{"settingsName": "Standard", "fov": 20}]})";
  CarsDB::instance()->carSettings = {
      {"other", {{.settingsName = "Lid", .fov = 70}}},
      {"toy", {{.settingsName = "Standard", .fov = 60}, {.settingsName = "Lid", .fov = 40}}}};
  SayInFile(R"({"cameraSettings": {"Lid": {"startVerticalAngle": 10}}})");
  CutCar(*car, file);
  EXPECT_EQ(car->cameraSetups.GetCarCamera("Standard")->fov, 20);
  EXPECT_EQ(car->cameraSetups.GetCarCamera("Lid")->fov, 40);
  EXPECT_EQ(car->cameraSetups.GetCarCamera("Lid")->startVerticalAngle, 10);
}

TEST_F(CarCut, TheFirstMarkerThatFitsCounts) {
  for (const char* path :
       {"Lid", "Lid/Lid_Handle", "Lid/Lid_collider_handle", "Lid/Lid_spray", "Lid/old_ignore", "Lid/Plate",
        "Lid/Plate/nothing", "Lid/Plate/Plate_NUT1", "Lid/Plate/Plate_nut2_collider",
        "Lid/Plate/Plate_red_variant", "Lid/Plate/Plate_blue_variant", "Lid/Plate/Plate_handle",
        "Lid/Plate/Plate_Variant_Handle", "Rest_ignore"})
    Add(path);
  CutCar(*car, file);
  ASSERT_EQ(car->parts.size(), 1u);
  CarModelPart& lid = *car->parts[0];
  EXPECT_EQ(lid.buttonHandleTransform->object().name, "Lid_Handle");
  EXPECT_FALSE(car->object().Find("Lid/Lid_collider_handle")->active());
  EXPECT_FALSE(lid.paintTransformations.at(0)->active());
  ASSERT_EQ(lid.subparts.size(), 1u);
  CarModelSubpart& plate = *lid.subparts[0];
  ASSERT_EQ(plate.nutTransforms.size(), 2u);
  EXPECT_TRUE(plate.nutTransforms[1]->object().active());
  ASSERT_EQ(plate.variants.size(), 2u);
  EXPECT_EQ(plate.variants[1]->info.index, 1);
  EXPECT_EQ(plate.handleTransform->object().name, "Plate_handle");
  EXPECT_EQ(plate.variantHandle->object().name, "Plate_Variant_Handle");
}

TEST_F(CarCut, TheFileHasTheLastWord) {
  Add("Lid", R"({"groupIndex": 2, "cameraName": "Top", "hideWhenAnyActive": ["Cover"]})");
  Add("Lid/Plate", R"({"offset": [1, 2, 3], "cameraName": "Near"})");
  Add("Cover");
  SayInFile(R"({"parts": {"Lid": {"groupIndex": 0}, "Plate": {"offset": [5, 0, 0]}}})");
  CutCar(*car, file);
  EXPECT_EQ(car->parts[0]->partInfo.groupIndex, 0);
  EXPECT_EQ(car->parts[0]->partInfo.cameraName, "Top") << "fields that the file doesn't set stay";
  EXPECT_EQ(car->parts[0]->partInfo.hideWhenAnyActive.at(0), car->parts[1]);
  EXPECT_EQ(Piece("Plate").subpartInfo.offset, Vector3(-5, 0, 0)) << "x grows to the car's left there";
  EXPECT_EQ(Piece("Plate").subpartInfo.cameraName, "Near");
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(CarCut, WhatNobodyKnowsIsAMistake) {
  for (const char* wrong : {R"({"parts": {"Lib": {}}})", R"({"parts": {"Lid": {"grupIndex": 0}}})",
                            R"({"cameraSettings": {"Top": {}}})", R"({"variantGroups": {"Colours": {}}})",
                            R"({"parts": {"Lid": {"hideWhenAnyActive": ["Cover"]}}})"}) {
    Log::Forget();
    car = nullptr;
    Add("Lid");
    SayInFile(wrong);
    CutCar(*car, file);
    EXPECT_EQ(Log::Count(Log::Level::Error), 1) << wrong;
  }
}

}  // namespace
