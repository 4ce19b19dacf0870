// The home as a garage, and in it a car that is built with the stars of the stages:
//
//   the car, which a finger turns
//     -> the star's button: what can be done next -> paid -> it comes onto the car by hand -> a word about it
//     -> a tap on the car: its colours; a door's button: it opens
//     -> a finished car comes apart
//   the last part -> the car is complete: its gifts, and the list of cars with the next one open
//
// Whatever the player has paid for is his in the same save. While a part comes in, nothing else is to be had
// here; and what he then missed comes at the next entry, as in the rooms.
#pragma once

#include "game/cars/model/CarsDB.h"
#include "game/cars/model/ExplodeSlider.h"
#include "game/cars/screens/CompletionDialog.h"
#include "game/cars/screens/Workbench.h"
#include "game/home/HomeScreen.h"

class AssembleCarScreen : public HomeScreen {
 public:
  Ref<RectTransform> tasksButton;
  Ref<Object> confettiParticle;
  ComponentPool variationInteractionItemsPool;  // of CarVariantInteractionButton
  Ref<ExplodeSlider> slider;                    // in the place of the tasks, once there are none

  CarScene* scene() const override;
  bool CanPayPart() const;

  HomePlaces& places() const override { return *CarsDB::instance(); }
  void StepAside() override;
  void ChangeStage(QvMatch3::StageParams& params) override;
  void OnGoBack(QvMatch3::NavigationManager& nav) override;  // on with a new part, out of a panel, or home

  void ButtonCallback_Tasks() { OfferTasks(car().AvailablePartsAsTasks()); }
  void VisualItemCallback_OnBuyItemPressed(Ref<CarModelPart> part);  // from a button on the car
  void ButtonCallback_OnCarsButtonPress();
  void ButtonCallback_OnHouseButtonPress();

  void OnFrame() override;

  HANDLERS_WITH(HomeScreen, ButtonCallback_Tasks, ButtonCallback_OnCarsButtonPress,
                ButtonCallback_OnHouseButtonPress)
  FIELDS_WITH(HomeScreen, tasksButton, confettiParticle, variationInteractionItemsPool, slider)

 protected:
  HomeIndex::Home kind() const override { return HomeIndex::Home::Cars; }
  Steps LoadScene(std::shared_ptr<Loading> loading) override;
  void UnloadScene() override;
  void ShowScene(bool shown) override;
  void SetSceneAlpha(float alpha) override;
  void InitScene(bool isFirstTime) override;

 private:
  Runner newPart_{*this};   // while one comes in
  bool isFitting_ = false;  // the same, but for its last step
  bool isApart_ = false;
  bool isBehindStage_ = false;  // the car is seen behind the boards

  CarModel& car() const { return *scene()->carModel; }
  CarCamera& camera() const { return *object().Get<CarCamera>(); }
  Workbench& bench() const { return *object().Get<Workbench>(); }

  void LookAtAll();
  void PlaceRotateButtons();
  void StartReactingToClick();
  void StopReactingToClick();
  void OnInputHandlerClick(Vector2 position);
  void OnChangeVariant(const std::string& group);
  void OnVariantPanelClosed();

  void OfferTasks(const std::vector<CarModelPart*>& parts);
  void OnTaskSelected(CompletionDialog::Task task);
  void OnTaskDialogClosed() { InitScene(false); }
  Steps ShowNewPart(Ref<CarModelPart> part);
  void DropNewPart();

  void CelebrateCar();
};
