// The home screen with a room, which is worn and nearly empty at first, and is furnished with the stars from
// the stages.
//
//   the room, with a button on each thing that can be bought
//     -> a thing's button: a star to drag onto the thing -> its looks to choose from -> a word about it
//     -> a tap on what is owned: its looks
//   the last thing -> the room is complete: its gifts, and the list of rooms with the next one open
//
// A thing is paid and owned in one save. If the game is closed before the celebration, that comes at the next
// start: Enter finds a room that is complete, or gifts that are owed.
#pragma once

#include "engine/scene/Animator.h"
#include "game/home/HomeScreen.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/rooms/scene/VisualObjectParticles.h"
#include "game/rooms/screens/ConfirmPurchasePanel.h"
#include "game/rooms/screens/GroupFooter.h"
#include "game/rooms/screens/RoomCompany.h"
#include "game/rooms/screens/StarConsumeAnimation.h"
#include "game/rooms/screens/VariationPanel.h"

class DecorateRoomScreen : public HomeScreen {
 public:
  ComponentPool visualItemsPool;  // of DecorateRoomSceneVisualItem: one for each thing
  Ref<ConfirmPurchasePanel> confirmPurchasePanel;
  Ref<VariationPanel> variationPanel;
  Ref<StarConsumeAnimation> starConsumeAnimation;
  Ref<VisualObjectParticles> visualObjectParticles;
  Ref<GroupFooter> groupFooter;
  Ref<Object> confettiParticle;

  // On a phone that can measure its tilt, the room drifts as the phone is tilted, by at most marginsPsdSize
  // pixels of its picture in each direction. As many pixels are cut off on each side, and come into view as
  // the room drifts.
  bool useAccelerometer = false;
  float marginsPsdSize = 30;

  // Only in the authoring tool (AuthoringTool.h): each purchase ends as if it were the last.
  bool alwaysPlaySceneCompleteAnimation = false;

  static DecorateRoomScreen* instance();

  DecoratingScene* scene() const override;

  HomePlaces& places() const override { return *RoomsDB::instance(); }
  void StepAside() override;
  void OnGoBack(QvMatch3::NavigationManager& nav) override;  // closes an open panel first
  void OnEnabled() override;
  void OnFrame() override;

  void ButtonCallback_OnRoomsButtonPress();
  void OnSceneClick(Vector2 psdPosition);

  void VisualItemCallback_OnBuyItemPressed(DecorateRoomSceneVisualItem& item);
  void ConfirmPurchasePanelCallback_OnConfirm(DecorateRoomSceneVisualItem& item);
  void ConfirmPurchasePanelCallback_OnClosed() { InitScene(false); }
  void VariationPanelCallback_OnClosed(VariationPanel& panel);

  HANDLERS_WITH(HomeScreen, ButtonCallback_OnRoomsButtonPress)
  FIELDS_WITH(HomeScreen, visualItemsPool, confirmPurchasePanel, variationPanel, starConsumeAnimation,
              visualObjectParticles, groupFooter, confettiParticle, useAccelerometer, marginsPsdSize,
              alwaysPlaySceneCompleteAnimation)

 protected:
  HomeIndex::Home kind() const override { return HomeIndex::Home::Rooms; }
  Steps LoadScene(std::shared_ptr<Loading> loading) override;
  void ShowScene(bool shown) override;
  void UnloadScene() override;
  void SetSceneAlpha(float alpha) override;
  void InitScene(bool isFirstTime) override;

 private:
  // The phone's tilt, without the trembling of a hand.
  struct Accelerometer {
    float lowPassFilter = 0.5f;  // share of the change that is followed in a second

    Vector3 position() const { return _currentPosition; }
    void Init();
    void Update();

   private:
    Vector3 _currentPosition{0};
  };

  std::vector<Ref<DecorateRoomSceneVisualItem>> uiVisualItems;
  Accelerometer accelerometer;

  RoomCompany& company() const { return *object().Get<RoomCompany>(); }
  void LetGoOfThings();
  DecorateRoomSceneVisualItem* PlaceBuyButtons();  // returns the thing to offer without a tap, or null
  void Invite(const std::string& invitation);
  void HideSelectionUI();
  void ShowVariations(DecorateRoomSceneVisualItem& item, bool isPurchased);
  void CelebrateRoom();
};
