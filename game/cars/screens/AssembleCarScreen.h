// The home screen with the garage, where a car is built with the stars from the stages:
//
//   the car, which a finger turns
//     -> the star's button: a part is chosen and paid -> it is put on by hand -> a word about it
//     -> a tap on the car: its colours; a door's button: it opens
//     -> a finished car's slider pulls it apart and puts it together again
//   the last part -> the car is complete: its gifts, and the list of cars with the next one open
//
// A part is paid and owned in one save. While it is put on, nothing else can be done here. If the game is
// closed meanwhile, the next start shows the part on the car, and the celebration that was missed.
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
  Ref<ExplodeSlider> slider;                    // shown instead of tasksButton once no part is left to buy

  CarScene* scene() const override;
  bool CanPayPart() const;

  HomePlaces& places() const override { return *CarsDB::instance(); }
  void StepAside() override;
  void ChangeStage(QvMatch3::StageParams& params) override;
  // Does the first of these that applies: closes the colours, does the current step of fitting a new part,
  // puts a car together that was pulled apart, or goes to the rooms.
  void OnGoBack(QvMatch3::NavigationManager& nav) override;

  void ButtonCallback_Tasks() { OfferTasks(car().AvailablePartsAsTasks()); }
  void VisualItemCallback_OnBuyItemPressed(Ref<CarModelPart> part);  // for a CarVisualItemButton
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
  Runner newPart_;          // runs while a part is put on; pauses while anything is open in front
  bool isFitting_ = false;  // while newPart_ runs, except for its last step, which calls InitScene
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
