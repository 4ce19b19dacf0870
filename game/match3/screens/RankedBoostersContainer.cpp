#include "game/match3/screens/RankedBoostersContainer.h"

#include "game/core/QvUtil.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/match3/rendering/Icons.h"

namespace QvMatch3 {

void RankedBoostersContainer::Init(int rankLevel) {
  QvUtil::SetActive(mainContainer, rankLevel > 0);
  const auto* gift = GiftsDefinitionDB::instance()->buildupBooster.GetBoosterGiftForLevel(rankLevel);
  int level = 0;
  for (const Booster& booster : boosters) {
    const bool isShown = ++level == rankLevel;
    QvUtil::SetActive(booster.container, isShown);
    if (!isShown || !gift) continue;
    for (size_t i = 0; i < std::min(booster.images.size(), gift->boosterConfig.size()); ++i) {
      const ChipType chip = gift->boosterConfig[i].chipType();
      if (Sprite* icon = IconOf(*Match3Settings::instance(), chip, ItemColor::Uncolored))
        QvUtil::SetSprite(booster.images[i], icon);
    }
  }
}

}  // namespace QvMatch3
