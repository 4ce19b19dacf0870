// The coins of a win: how many, and their way to the home's panel, which counts up as they arrive.
#pragma once

#include "engine/draw/Between.h"
#include "engine/ui/Label.h"
#include "game/core/ComponentPool.h"
#include "game/match3/screens/RewardFlight.h"

namespace QvMatch3 {

class WinScreenCoins : public Component {
 public:
  ComponentPool coinsPool;  // of the flying coins
  Ref<Label> coinsLabel;
  Between bend;  // of the flights; random for each coin
  Curve way;

  void Init(int64_t wonCoins);
  void SetLabels(int64_t wonCoins);

  // The display counts from startCoins, when the first coin arrives, to endCoins, when the last one does.
  Steps DoMoveCoins(int count, Ref<Transform> target, Ref<CurrencyDisplay> display, int64_t startCoins,
                    int64_t endCoins);

  void OnLateFrame() override { shown_.Refresh(); }

  FIELDS(coinsPool, coinsLabel, bend, way)

 private:
  RewardDisplay shown_;

  Steps DoMoveCoin(Ref<Object> coin, Ref<Transform> target, float delay, int64_t coinCount, bool isGreeted);
};

}  // namespace QvMatch3
