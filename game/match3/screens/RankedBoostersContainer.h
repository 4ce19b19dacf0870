// Shows the boosters that the player gets for a win streak. Each level of the gift has its own look.
#pragma once

#include "engine/ui/Image.h"
#include "game/Engine.h"

namespace QvMatch3 {

class RankedBoostersContainer : public Component {
 public:
  struct Booster {
    Ref<Object> container;
    std::vector<Ref<Image>> images;  // of the boosters, in their order

    FIELDS(container, images)
  };

  std::vector<Booster> boosters;  // of the levels, from 1 on
  Ref<Object> mainContainer;

  void Init(int rankLevel);  // 0: no gift

  FIELDS(boosters, mainContainer)
};

}  // namespace QvMatch3
