// A car in its garage, without a screen, and simulated hands that put on any part.
#pragma once

#include <gtest/gtest.h>

#include <thread>

#include "engine/model/Models.h"
#include "engine/net/WebRequest.h"
#include "game/cars/model/CarFitting.h"
#include "game/cars/model/Cars.h"
#include "game/cars/model/CarsDB.h"
#include "tests/game/shell/ShellTest.h"

class CarInGarage : public ShellTest, public FittingScreen {
 protected:
  static constexpr float frame = 1 / 60.0f;

  CarScene* scene = nullptr;
  CarModel* car = nullptr;

  void SetUp() override {
    ShellTest::SetUp();
    RegisterModels();
    RegisterCars();
  }

  bool Load(const std::string& name) {
    CarsDB::Car& listed = *std::ranges::find(CarsDB::instance()->carsList, name, &CarsDB::Car::name);
    auto loading = std::make_shared<HomePlaces::Loading>();
    for (Steps steps = CarsDB::instance()->Load(listed, loading); steps.Advance(frame);) {
      WebRequest::Receive();
      Frame(frame);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));  // other threads load the car
    }
    scene = listed.sceneBehaviour;
    car = scene ? scene->carModel.get() : nullptr;
    return !loading->isError;
  }

  // Buys all parts up to this one, or all of them if no name is given.
  void BuyUpTo(const std::string& last = "") {
    for (CarModelPart* part : car->parts) {
      if (!part->partInfo.isDefault) part->SetIsOwned(true);
      if (part->object().name == last) break;
    }
    car->InitForRuntime();
  }

  CarModelSubpart& Piece(const std::string& name) {
    for (CarModelPart* part : car->parts) {
      for (CarModelSubpart* piece : part->subparts) {
        if (piece->object().name == name) return *piece;
      }
    }
    throw std::out_of_range(name);
  }

  // The simulated hands, and what they were told.
  bool isHeld = false, isIgnored = false;  // a finger on the screen
  std::string told;
  std::string words;        // that are shown now
  bool isShownHow = false;  // whether a hand shows what to do

  void Tell(const std::string& what) { told += what + "\n"; }

  void AnimateIntoSettings(const CarCameraSettings& setting) override {
    Tell("look from " + setting.settingsName);
  }
  void ShowSingleLine(const std::string& line) override {
    words = line.substr(0, line.find('\n'));
    Tell("say " + words);
  }
  void HideLine() override { words.clear(); }
  Steps PutByHand(Drag drag) override {
    Tell("drag " + drag.displayName);
    for (float left = 1; left > drag.minDistance; left -= 0.05f) {
      if (drag.onDrag) drag.onDrag(left);
      co_await NextFrame{};
    }
  }
  bool IsPressed() const override { return isHeld && !isIgnored; }
  void ForgetFingers() override { isIgnored = isHeld; }
  void ShowTutorialHand(Vector3) override {
    isShownHow = true;
    Tell("hand");
  }
  void HideTutorialHand() override { isShownHow = false; }
  Steps ChooseVariation(CarModelInfo::VariantGroup& group) override {
    Tell("choose " + group.name);
    co_return;
  }
};
