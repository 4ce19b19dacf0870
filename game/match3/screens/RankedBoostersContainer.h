// What the player gets for stages that he won one after the other: a look for each level of the gift.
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

  void Init(int rankLevel);  // 0: there are none

  FIELDS(boosters, mainContainer)
};

}  // namespace QvMatch3
