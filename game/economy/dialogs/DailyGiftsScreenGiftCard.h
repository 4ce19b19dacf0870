// One day among the daily gifts.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class DailyGiftsScreenGiftCard : public Component {
 public:
  Ref<Label> label;
  std::vector<Ref<Transform>> widgetsToHide;
  std::vector<Ref<Sprite>> sprites;  // of the small cards, from the first day on
  Ref<Image> image;
  std::vector<Ref<Transform>> stateImages;  // of another day, of today, and above either: taken

  void Init(int giftIndex, bool isSelected, bool isGot);

  FIELDS(label, widgetsToHide, sprites, image, stateImages)
};
