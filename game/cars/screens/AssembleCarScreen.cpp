#include "game/cars/screens/AssembleCarScreen.h"

#include "engine/base/Clock.h"
#include "game/cars/screens/CarVariantInteractionButton.h"
#include "game/cars/screens/ScrollableSelectCarScreen.h"
#include "game/core/QvUtil.h"
#include "game/persistence/SavedTogether.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr SingleCurrencyPrice priceOfPart{1, CurrencyType::diamonds};

}  // namespace

// The car.

CarScene* AssembleCarScreen::scene() const {
  const auto* active = CarsDB::instance()->Active();
  return active ? active->sceneBehaviour.get() : nullptr;
}

Steps AssembleCarScreen::LoadScene(std::shared_ptr<Loading> loading) {
  DropNewPart();
  slider->Reset();
  QvUtil::Hide(slider);  // the next car may not be finished
  QvUtil::Hide(tasksButton);
  co_await CarsDB::instance()->Load(*CarsDB::instance()->Active(), loading);
  if (scene()) camera().Init(*scene());
}

void AssembleCarScreen::UnloadScene() {
  DropNewPart();
  CarsDB::instance()->Unload();
}

// Drops whatever was still to be done with the new part. It is owned, and is simply shown on the car.
void AssembleCarScreen::DropNewPart() {
  newPart_.Stop();
  isFitting_ = false;
  bench().PutAway();
  Close({bench().talkingDialog, bench().tutorialHand, bench().confirmPurchase, bench().variationPanel,
         bench().sprayTool});
}

void AssembleCarScreen::SetSceneAlpha(float alpha) {
  if (scene()) QvUtil::SetAlpha(scene()->look, alpha);
}

void AssembleCarScreen::ShowScene(bool shown) {
  isBehindStage_ = isBehindStage_ && !shown;
  QvUtil::SetActive(scene(), shown || isBehindStage_);
}

void AssembleCarScreen::ChangeStage(QvMatch3::StageParams& params) {
  params.disableBackground = isBehindStage_ = scene();
}

// Also called when a screen in front has closed. While a part is being put on, the controls, the taps and the
// camera stay as they are.
void AssembleCarScreen::InitScene(bool isFirstTime) {
  if (isFitting_) return;
  SetShown(bench().variationPanel, false);
  car().RefreshVisibilityOnParts();
  car().explodeAnimation.Init(car());
  const bool isFinished = car().AvailablePartsAsTasks().empty();
  if (!isFinished) slider->Reset();  // in case a tester has started over
  LookAtAll();
  panel->SetLabels();
  panel->SetProgress(car().GetProgressState().progress());
  if (completion().Note(car().GetProgressState())) return CelebrateCar();
  if (isFirstTime && SayStartMessages()) return;
  ShowWidgets();
  StartReactingToClick();
  SetShown(tasksButton, !isFinished);
  SetShown(slider, isFinished);
  slider->Init(isFinished ? scene() : nullptr);
  PlaceRotateButtons();
}

void AssembleCarScreen::StepAside() {
  StopReactingToClick();
  QvUtil::Hide(variationInteractionItemsPool.parent.get());  // with all buttons that hang on the car
  SetShown(slider, false);
  SetShown(tasksButton, false);
  HomeScreen::StepAside();
}

// A car that is apart needs more space on the screen. Its doors can't be opened then.
void AssembleCarScreen::LookAtAll() {
  isApart_ = slider->isExploded();
  const auto* apart = isApart_ ? camera().GetCarCamera("Exploded") : nullptr;
  apart ? camera().AnimateIntoSettings(*apart, false) : camera().SetStandardSettings();
}

void AssembleCarScreen::OnFrame() {
  HomeScreen::OnFrame();
  if (IsTopScreen(this)) newPart_.Advance(Clock::FrameTime());
  if (scene() && slider->object().active() && isApart_ != slider->isExploded()) {
    LookAtAll();
    PlaceRotateButtons();
  }
}

// What the player can do with the car.

void AssembleCarScreen::PlaceRotateButtons() {
  variationInteractionItemsPool.Clear();
  for (CarModelPart* part : car().parts) {
    if (isApart_ || !part->shouldShow()) continue;
    for (CarModelSubpart* piece : part->subpartsWithInteraction())
      variationInteractionItemsPool.Next<CarVariantInteractionButton>(true)->Init(camera(), *piece);
  }
  variationInteractionItemsPool.HideNotUsed();
  QvUtil::Show(variationInteractionItemsPool.parent.get());
}

void AssembleCarScreen::StartReactingToClick() {
  StopReactingToClick();
  bench().inputHandler->onClick.Add({this, &AssembleCarScreen::OnInputHandlerClick});
}

void AssembleCarScreen::StopReactingToClick() {
  bench().inputHandler->onClick.Remove({this, &AssembleCarScreen::OnInputHandlerClick});
}

void AssembleCarScreen::OnInputHandlerClick(Vector2 position) {
  const auto hit = scene() ? scene()->picture->Touch(position) : std::nullopt;
  if (!hit) return;
  if (auto* group = PartCollider::Of(*hit->shape).variantGroup()) OnChangeVariant(group->name);
}

void AssembleCarScreen::OnChangeVariant(const std::string& group) {
  QvSoundSystem::Play(SFXType::ButtonPress);
  StepAside();
  bench().variationPanel->Show(car(), group, {this, &AssembleCarScreen::OnVariantPanelClosed});
  const auto& shown = bench().variationPanel->variantGroup();
  auto* place = slider->isStayingApart() ? nullptr : camera().GetCarCamera(shown.cameraName);
  if (place) camera().AnimateIntoSettings(*place);
  car().ShowChange(shown);
}

void AssembleCarScreen::OnVariantPanelClosed() {
  car().ShowChange(bench().variationPanel->variantGroup(), 0.4f);
  InitScene(false);
}

// Buying a part.

void AssembleCarScreen::VisualItemCallback_OnBuyItemPressed(Ref<CarModelPart> part) {
  if (part) OfferTasks({part});
}

void AssembleCarScreen::OfferTasks(const std::vector<CarModelPart*>& parts) {
  std::vector<CompletionDialog::Task> tasks;
  for (CarModelPart* part : parts)
    tasks.push_back({Concat("RoomItemName/", part->displayName()), priceOfPart.cost, part});
  StepAside();
  if (auto* dialog = FindScreen<CompletionDialog>()) {
    dialog->Show(tasks, {this, &AssembleCarScreen::OnTaskSelected},
                 {this, &AssembleCarScreen::OnTaskDialogClosed});
  }
}

bool AssembleCarScreen::CanPayPart() const {
  return CanPay(priceOfPart);
}

void AssembleCarScreen::OnTaskSelected(CompletionDialog::Task task) {
  if (!task.part) return InitScene(false);
  if (!CanPayPart()) return OfferStage();
  {
    const SavedTogether purchase;
    task.part->SetIsOwned(true);
    Pay(priceOfPart);
  }
  panel->SetLabels();
  if (auto* place = camera().GetCarCamera(task.part->partInfo.cameraName))
    camera().AnimateIntoSettings(*place);
  newPart_.Start(ShowNewPart(task.part));
}

Steps AssembleCarScreen::ShowNewPart(Ref<CarModelPart> part) {
  isFitting_ = true;
  car().RefreshVisibilityOnParts();
  part->HideSubparts();
  if (!part->paintTransformations.empty()) {
    co_await bench().sprayTool->Spray(*part, *scene(), bench());
  } else {
    part->ShowSubpartsIfRemoving();
    co_await bench().talkingDialog->DoShow({part->partInfo.toSayBefore});
    co_await AnimateIn(*part, bench());
  }

  const std::string& words = part->partInfo.thingToSay;
  const auto progress = car().GetProgressState();
  completion().Note(progress);  // saved now; the celebration follows the words
  if (confettiParticle) QvUtil::Show(confettiParticle->Copy(&object(), false));
  camera().SetStandardSettings();
  co_await bench().talkingDialog->DoShow({.thingsToSay = {QvUtil::HasText(words) ? words : "Great job!"},
                                          .mood = TextDialog::Mood::Glad,
                                          .progress = {{progress.Progress(1), progress.progress()}}});
  car().ShowChange();
  isFitting_ = false;
  InitScene(false);
}

// Completing the car.

void AssembleCarScreen::CelebrateCar() {
  StepAside();
  completion().Celebrate(FindScreen<ScrollableSelectCarScreen>());
}

// Going elsewhere.

void AssembleCarScreen::ButtonCallback_OnCarsButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  if (auto* list = FindScreen<ScrollableSelectCarScreen>()) list->Show();
}

void AssembleCarScreen::ButtonCallback_OnHouseButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  GoTo("DecorateRoomScreen");
}

void AssembleCarScreen::OnGoBack(QvMatch3::NavigationManager&) {
  CarVariationPanel& colours = *bench().variationPanel;
  if (colours.object().active()) return colours.OnBackgroundClick();
  if (isFitting_) return bench().GoOn();
  if (slider->isExploded()) return slider->ButtonCallbacks_OnUnexplode();
  ButtonCallback_OnHouseButtonPress();
}
