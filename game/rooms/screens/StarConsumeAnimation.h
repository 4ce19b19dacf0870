// The star that was dragged onto a thing flies on to its place and bursts there in a white flash, while the
// thing grows out of it.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "game/rooms/screens/DecorateRoomSceneVisualItem.h"

class StarConsumeAnimation : public Component {
 public:
  struct InitParams {
    Ref<DecorateRoomSceneVisualItem> visualItem;
    Callback<> onEnd;
  };

  Ref<Transform> star;
  Ref<PriceIcon> priceIcon;  // shows a coin if the thing costs coins
  Ref<Group> mainGroup;
  Ref<Image> whiteOutImage;
  Ref<Transform> originStarTransform;  // where it was let go

  void Show(InitParams params);

  FIELDS(star, priceIcon, mainGroup, whiteOutImage, originStarTransform)

 private:
  InitParams initParams;
  Runner animationEnumerator{*this};

  Steps DoAnimation();
};
