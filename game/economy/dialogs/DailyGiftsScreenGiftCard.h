// The card of one day on the screen of daily gifts.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class DailyGiftsScreenGiftCard : public Component {
 public:
  Ref<Label> label;
  std::vector<Ref<Transform>> widgetsToHide;
  std::vector<Ref<Sprite>> sprites;  // for the small cards, from the first day on
  Ref<Image> image;
  std::vector<Ref<Transform>> stateImages;  // for another day, for today, and on top of either: taken

  void Init(int giftIndex, bool isSelected, bool isGot);

  FIELDS(label, widgetsToHide, sprites, image, stateImages)
};
