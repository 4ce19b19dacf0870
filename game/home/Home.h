// What a home has of its own. All that homes do alike, from the question for boosters to the coins of a win,
// is the hub's (StageHub.h), which stands on the same object.
#pragma once

#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/match3/screens/StageParams.h"

class Home {
 public:
  virtual ~Home() = default;

  // Something is about to open in front: what belongs to the home alone goes out of sight.
  virtual void StepAside() = 0;

  // The player is here again, and nothing is in front any more.
  virtual void Enter() = 0;

  virtual void ChangeStage(QvMatch3::StageParams&) {}                // before it starts
  virtual void OnStageEnded(const QvMatch3::GameCompleteParams&) {}  // it is saved already

  // Where stars and coins of a win fly to.
  virtual CurrencyPanel* currencyPanel() const = 0;
  virtual RectTransform* starRect() const = 0;
  virtual RectTransform* coinRect() const = 0;
};
