// A purchase that is made by hand: an icon is dragged onto the thing that is sold. A tap beside it cancels,
// one on the icon shows how it is done. Rooms and cars sell like this.
//
// The target follows the thing, as far as there is room for it on the screen; the icon hangs beside it, on
// the side of the middle.
#pragma once

#include "engine/ui/Label.h"
#include "game/home/DragButton.h"
#include "game/shell/TutorialHandController.h"
#include "game/shell/UILayer.h"

class DragToConfirm : public Component {
 public:
  float distanceOfSourceFromTarget = 110;
  Vector3 centerPositionForTarget{0};   // in the panel: the icon is on the side of this point
  Vector3 falloffDistanceForTarget{0};  // of y alone: nearer to it, the icon hangs more beside than above
  Ref<DragButton> dragButton;
  Ref<RectTransform> dragTarget;
  Ref<Label> dragSourceItemNameText, dragSourcePriceText;
  Ref<RectTransform> priceWidget;  // what the price stands on; a single star needs none
  Ref<RectTransform> arrowTransform;
  Ref<RectTransform> constrainRect;            // where target and icon may be; none: anywhere
  Ref<RectTransform> dragSourceRectTransform;  // what the icon hangs on, below the target
  Ref<RectTransform> scaleParent;
  Ref<RectTransform> backgroundSelected;  // while the icon is over the target
  Ref<RectTransform> selectorTransform;   // a ring that then pops
  Ref<TutorialHandController> tutorialHand;
  float introDuration = 0.5f;  // seconds in which taps don't close it

  void OnBackgroundClicked();

  // From the icon.
  void OnDragStart();
  void OnDrag();
  void OnDragEnd();
  void OnButtonClick();
  void OnPurchaseConfirmed();
  virtual bool IsTargetIn() const;

  void OnLateFrame() override;  // what it follows stands where it will be drawn

  HANDLERS(OnBackgroundClicked)
  FIELDS(distanceOfSourceFromTarget, centerPositionForTarget, falloffDistanceForTarget, dragButton,
         dragTarget, dragSourceItemNameText, dragSourcePriceText, priceWidget, arrowTransform, constrainRect,
         dragSourceRectTransform, scaleParent, backgroundSelected, selectorTransform, tutorialHand,
         introDuration)

 protected:
  void ShowDrag(const std::string& itemName, int cost, bool opensByItself);
  void HideDrag();

  bool isDraging() const { return isDraging_; }

  virtual Vector3 TargetPlace() const = 0;  // in the world, now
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
