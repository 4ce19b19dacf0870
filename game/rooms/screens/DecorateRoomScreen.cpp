#include "game/rooms/screens/DecorateRoomScreen.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/ui/Tilt.h"
#include "game/core/AuthoringTool.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/ThanksHeldBack.h"
#include "game/persistence/SavedTogether.h"
#include "game/rooms/screens/RoomEvents.h"
#include "game/rooms/screens/ScrollableSelectRoomScreen.h"
#include "game/shell/QvSoundSystem.h"

using PositionType = VisualObjectParticles::PositionType;

namespace {

constexpr float spaceForThread = 24;  // between a thing and its looks
constexpr float timeToBeSeen = 1;     // seconds for a new thing in full light, before the words about it

Steps After(float seconds, Steps then) {
  const ThanksHeldBack thanks;  // they would end this
  co_await Seconds{seconds};
  co_await then;
}

Vector3 Held() {
  return glm::clamp(Tilt::Now().value_or(Vector3(0)), -1.0f, 1.0f);  // a shake pulls harder than the earth
}

}  // namespace

DecorateRoomScreen* DecorateRoomScreen::instance() {
  return Registered<DecorateRoomScreen>();
}

void DecorateRoomScreen::OnEnabled() {
  HomeScreen::OnEnabled();
  accelerometer.Init();
}

void DecorateRoomScreen::OnFrame() {
  HomeScreen::OnFrame();
  if (!useAccelerometer) return;
  accelerometer.Update();
  if (scene()) scene()->Drift(accelerometer.position());
}

void DecorateRoomScreen::Accelerometer::Init() {
  _currentPosition = Held();
}

void DecorateRoomScreen::Accelerometer::Update() {
  _currentPosition = Lerp(_currentPosition, Held(), lowPassFilter * Clock::FrameTime());
}

// The room.

DecoratingScene* DecorateRoomScreen::scene() const {
  const auto* room = RoomsDB::instance()->ActiveRoom();
  return room ? room->sceneBehaviour.get() : nullptr;
}

Steps DecorateRoomScreen::LoadScene(std::shared_ptr<Loading> loading) {
  LetGoOfThings();
  co_await RoomsDB::instance()->LoadRoom(*RoomsDB::instance()->ActiveRoom(), loading);
  if (!scene()) co_return;
  scene()->Init(useAccelerometer && Tilt::Now() ? marginsPsdSize : 0);
  co_await company().MoveIn(scene());
  company().Welcome();
}

void DecorateRoomScreen::SetSceneAlpha(float alpha) {
  if (scene()) QvUtil::SetAlpha(scene()->look, alpha);
}

void DecorateRoomScreen::ShowScene(bool shown) {
  const bool returns = shown && scene() && !scene()->object().active();
  QvUtil::SetActive(scene(), shown);
  if (returns) company().Welcome();
}

void DecorateRoomScreen::UnloadScene() {
  LetGoOfThings();
  RoomsDB::instance()->Unload();
}

// Called before the things are destroyed. A panel for one of them may be hidden behind another screen, and
// would go on later.
void DecorateRoomScreen::LetGoOfThings() {
  uiVisualItems.clear();
  visualItemsPool.Clear();
  visualItemsPool.HideNotUsed();
  confirmPurchasePanel->Close();
  Close({confirmPurchasePanel, confirmPurchasePanel->tutorialHand, variationPanel, starConsumeAnimation});
}

// The buttons aren't shown if something opens at once.
void DecorateRoomScreen::InitScene(bool isFirstTime) {
  DecoratingScene& room = *scene();
  if (AuthoringTool::isOpen()) room.InitRuntimeData();
  room.LookAt(nullptr);
  room.ZoomOut();
  groupFooter->Init(room);
  panel->SetLabels();
  panel->SetProgress(room.GetRoomProgressState().progress());
  DecorateRoomSceneVisualItem* opensByItself = PlaceBuyButtons();
  if (completion().Note(room.GetRoomProgressState())) return CelebrateRoom();
  auto& stages = *QvMatch3::Match3StagesDB::instance();
  if (stages.passedStages() == 0) opensByItself = nullptr;  // the first stage must be won before
  const bool isFirstStar = opensByItself && stages.passedStages() == 1;
  const std::string invitation =
      isFirstStar ? opensByItself->visualObjectBehaviour->visualObject.sceneObjectInfo.invitation : "";
  if (!isFirstStar && SayStartMessages()) return;
  if (!invitation.empty() && isFirstTime && !stages.currentStage().isIntroMessageShown())
    return Invite(invitation);
  if (opensByItself && !company().isTrying()) return VisualItemCallback_OnBuyItemPressed(*opensByItself);
  ShowWidgets();
  company().GoOn();
}

// Only a thing that the player can pay opens by itself. Otherwise there would be no way past it.
DecorateRoomSceneVisualItem* DecorateRoomScreen::PlaceBuyButtons() {
  DecorateRoomSceneVisualItem* opensByItself = nullptr;
  visualItemsPool.Clear();
  uiVisualItems.clear();
  int shown = 0;
  for (VisualObjectBehaviour* thing : scene()->visualObjectBehaviours) {
    auto* item = visualItemsPool.Next<DecorateRoomSceneVisualItem>(true);
    item->Init(*thing, *this, shown, 0);
    uiVisualItems.push_back(item);
    if (thing->visualObject.isOwned() || !thing->visualObject.IsUnlocked(*scene())) continue;
    ++shown;
    if (thing->visualObject.sceneObjectInfo.autoSelect && CanPay(thing->visualObject.sceneObjectInfo.price))
      opensByItself = item;
  }
  visualItemsPool.HideNotUsed();
  return opensByItself;
}

// The stage's own messages wait until everything that opens by itself has been bought.
void DecorateRoomScreen::Invite(const std::string& invitation) {
  animationEnumerator.Start(
      Say({{.message = invitation, .mood = TextDialog::Mood::Telling, .pictures = {"things/star"}}}, {}));
}

void DecorateRoomScreen::HideSelectionUI() {
  for (DecorateRoomSceneVisualItem* item : uiVisualItems) {
    if (!item) continue;
    if (item->visualObjectBehaviour) item->visualObjectBehaviour->SetMarkersActive(false);
    QvUtil::Hide(item);
  }
}

void DecorateRoomScreen::StepAside() {
  HideSelectionUI();
  company().StepAside();
  HomeScreen::StepAside();
}

void DecorateRoomScreen::OnSceneClick(Vector2 psdPosition) {
  company().WakeUp();
  if (animationEnumerator) return;  // a message is about to be shown
  if (company().Touch(psdPosition)) return QvSoundSystem::Play(SFXType::CharacterSpeak);
  DecorateRoomSceneVisualItem* nearest = nullptr;
  int depth = 0;
  for (DecorateRoomSceneVisualItem* item : uiVisualItems) {
    auto& thing = item->visualObjectBehaviour->visualObject;
    if (!thing.isOwned()) continue;
    const auto hit = thing.GetHitResult(psdPosition);
    if (!hit.isHit || (nearest && hit.hitDepth < depth)) continue;
    nearest = item;
    depth = hit.hitDepth;
  }
  if (!nearest) return QvSoundSystem::Play(SFXType::CancelPress);
  QvSoundSystem::Play(SFXType::ButtonPress);
  ShowVariations(*nearest, false);
}

// Buying a thing.

void DecorateRoomScreen::VisualItemCallback_OnBuyItemPressed(DecorateRoomSceneVisualItem& item) {
  const SingleCurrencyPrice& price = item.visualObjectBehaviour->visualObject.sceneObjectInfo.price;
  if (!CanPay(price)) return OfferStage(price.currency);
  StepAside();
  QvUtil::Show(&item);
  item.HideButton();
  item.ShowMarkers();
  scene()->LookAt(item.visualObjectBehaviour);
  scene()->LoadLooks(*item.visualObjectBehaviour);
  scene()->ZoomIn(*item.visualObjectBehaviour);
  confirmPurchasePanel->Show(item, *this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void DecorateRoomScreen::ConfirmPurchasePanelCallback_OnConfirm(DecorateRoomSceneVisualItem& item) {
  auto& thing = item.visualObjectBehaviour->visualObject;
  const SingleCurrencyPrice& price = thing.sceneObjectInfo.price;
  Log::Info("Price is ", price.cost, " ", static_cast<int>(price.currency));
  confirmPurchasePanel->Close();
  {
    const SavedTogether purchase;
    thing.SetIsOwned(true);
    Pay(price);
  }
  ShowVariations(item, true);
  panel->SetLabels();
  Analytics::RoomItemBoughtEvent event;
  event.SetItem(*this, thing);
  event.price = price;
  event.numberOfItemsOwned = scene()->GetRoomProgressState().completed;
  event.Send();
  QvSoundSystem::Play(SFXType::FlyIn);
}

void DecorateRoomScreen::ShowVariations(DecorateRoomSceneVisualItem& item, bool isPurchased) {
  StepAside();
  VisualObjectBehaviour& thing = *item.visualObjectBehaviour;
  thing.SetVisualState();
  scene()->LookAt(&thing);
  scene()->LoadLooks(thing);
  scene()->ZoomIn(thing, variationPanel->CoveredHeight() + spaceForThread);
  const auto sparkle = [this, &thing] {
    visualObjectParticles->CreateParticles(PositionType::ChangeSuccess, scene()->rootTransform->object(),
                                           thing);
  };
  if (!isPurchased) sparkle();
  variationPanel->Show(*this, item, {isPurchased});
  if (isPurchased) starConsumeAnimation->Show({&item, {&thing, sparkle}});
}

void DecorateRoomScreen::VariationPanelCallback_OnClosed(VariationPanel& closed) {
  VisualObjectBehaviour& thing = *closed.uiItem->visualObjectBehaviour;
  const bool isPurchased = closed.initParams.isPurchased;
  if (isPurchased || closed.isVariationChanged) {
    visualObjectParticles->CreateParticles(PositionType::BuySuccess, scene()->rootTransform->object(), thing);
    QvSoundSystem::Play(SFXType::ButtonConfirm);
  }
  if (!isPurchased) return InitScene(false);

  const auto& info = thing.visualObject.sceneObjectInfo;
  std::vector<std::string> lines = info.toSayAfterOpen;
  const auto* group = scene()->GetGroupForIndex(info.groupIndex);
  if (group && !group->toSayAfterGroupCompletes.empty() &&
      scene()->IsAllElementsPickedUpInGroup(info.groupIndex))
    lines = group->toSayAfterGroupCompletes;
  if (lines.empty()) lines = {"Great job!"};

  std::vector<TextDialog::MessageArguments> cards;
  for (const std::string& line : lines) cards.push_back({.message = line, .mood = TextDialog::Mood::Glad});
  const auto state = scene()->GetRoomProgressState();
  if (!scene()->roomBackend()->isPassed()) {
    cards.back().showProgress = true;
    cards.back().fromProgress = state.Progress(1);
    cards.back().toProgress = state.progress();
  }
  scene()->LookAt(nullptr);
  scene()->ZoomOut();
  company().TryOut(thing.object().name);
  completion().Note(state);  // saved now; the celebration follows the words
  Callback<> onComplete;
  if (alwaysPlaySceneCompleteAnimation && AuthoringTool::isOpen())
    onComplete = {this, &DecorateRoomScreen::CelebrateRoom};
  animationEnumerator.Start(After(timeToBeSeen, Say(std::move(cards), onComplete)));
  if (confettiParticle) QvUtil::Show(confettiParticle->Copy(&object(), false));
}

// Completing the room.

void DecorateRoomScreen::CelebrateRoom() {
  StepAside();
  company().Cheer();
  completion().Celebrate(FindScreen<ScrollableSelectRoomScreen>());
}

void DecorateRoomScreen::OnGoBack(QvMatch3::NavigationManager& nav) {
  if (confirmPurchasePanel->object().active()) return confirmPurchasePanel->OnBackgroundClicked();
  if (variationPanel->object().active()) return variationPanel->OnBackgroundClick();
  HomeScreen::OnGoBack(nav);
}

// Other rooms.

void DecorateRoomScreen::ButtonCallback_OnRoomsButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  if (auto* list = FindScreen<ScrollableSelectRoomScreen>()) list->Show();
}
