// The interface of a home: only what differs between homes. StageHub, a component of the same object, does
// everything that is the same in all of them, from asking for boosters to paying the coins of a win.
#pragma once

#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/match3/screens/StageParams.h"

class Home {
 public:
  virtual ~Home() = default;

  // Called when something is about to open in front. Hides the widgets that belong to the home alone.
  virtual void StepAside() = 0;

  // Called when the player is at the home and nothing is in front of it any more.
  virtual void Enter() = 0;

  // Whether another device's progress has come since the home last entered. Nothing may open in front of it
  // until it has entered again.
  virtual bool IsOutdated() const = 0;

  virtual void ChangeStage(QvMatch3::StageParams&) {}                // before it starts
  virtual void OnStageEnded(const QvMatch3::GameCompleteParams&) {}  // the result is saved already

  // Where stars and coins of a win fly to.
  virtual CurrencyPanel* currencyPanel() const = 0;
  virtual RectTransform* starRect() const = 0;
  virtual RectTransform* coinRect() const = 0;
};
