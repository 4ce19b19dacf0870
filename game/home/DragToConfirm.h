// The panel on which a player buys something by dragging an icon onto the thing for sale. A tap on the icon
// shows how to drag it; a tap beside it cancels. Rooms and cars both use this.
//
// The target follows the thing, but stays inside constrainRect. The icon is placed beside the target, on the
// side that faces the middle of the panel.
#pragma once

#include "engine/ui/Label.h"
#include "game/home/DragButton.h"
#include "game/shell/TutorialHandController.h"
#include "game/shell/UILayer.h"

class DragToConfirm : public Component {
 public:
  float distanceOfSourceFromTarget = 110;
  Vector3 centerPositionForTarget{0};   // in the panel; the icon is placed towards this point
  Vector3 falloffDistanceForTarget{0};  // only y counts: a target nearer than this has its icon beside it
  Ref<DragButton> dragButton;
  Ref<RectTransform> dragTarget;
  Ref<Label> dragSourceItemNameText, dragSourcePriceText;
  Ref<RectTransform> priceWidget;  // holds the price; shown only if that is above 1
  Ref<RectTransform> arrowTransform;
  Ref<RectTransform> constrainRect;            // target and icon stay inside it; null: no limit
  Ref<RectTransform> dragSourceRectTransform;  // the icon's parent, a child of the target
  Ref<RectTransform> scaleParent;
  Ref<RectTransform> backgroundSelected;  // shown while the icon is over the target
  Ref<RectTransform> selectorTransform;   // a ring that shrinks to its normal size at that moment
  Ref<TutorialHandController> tutorialHand;
  float introDuration = 0.5f;  // seconds in which taps don't close it

  void OnBackgroundClicked();

  // Called by the icon.
  void OnDragStart();
  void OnDrag();
  void OnDragEnd();
  void OnButtonClick();
  void OnPurchaseConfirmed();
  virtual bool IsTargetIn() const;

  void OnLateFrame() override;  // by now the thing that the target follows has moved

  HANDLERS(OnBackgroundClicked)
  FIELDS(distanceOfSourceFromTarget, centerPositionForTarget, falloffDistanceForTarget, dragButton,
         dragTarget, dragSourceItemNameText, dragSourcePriceText, priceWidget, arrowTransform, constrainRect,
         dragSourceRectTransform, scaleParent, backgroundSelected, selectorTransform, tutorialHand,
         introDuration)

 protected:
  void ShowDrag(const std::string& itemName, int cost, bool opensByItself);
  void HideDrag();

  bool isDraging() const { return isDraging_; }

  virtual Vector3 TargetPlace() const = 0;  // its current position in the world
  virtual void PlaceSource();
  void PointArrow();         // from the icon to the target
  virtual void OnMoved() {}  // a finger has moved the icon
  virtual void OnConfirmed() = 0;
  virtual void OnCancelled() = 0;

 private:
  bool showTutorialHand = false, isDraging_ = false;
  float time_ = 0;  // since it was shown
  Runner inAnimation{*this}, selectorAnimation{*this};

  void PlaceTarget();
  void KeepInside(RectTransform& rect) const;
  void ShowTutorialHandIfNeeded();
  Steps DoInAnimation();
  Steps DoSelectorAnimation();
};
