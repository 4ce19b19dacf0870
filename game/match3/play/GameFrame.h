// Everything that reaches a stage from outside in one frame, as plain values.
#pragma once

#include "game/match3/input/Finger.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

// A request from a panel to the board in play. Its price has been paid already.
struct PanelRequest {
  enum class Kind {
    Hammer,  // on a cell
    PowerHammer,
    AimPowerup,  // the player is choosing a place for a powerup
    StopAiming,
    Continue,    // after an offer
    AddMoves,    // only the count of the offer is used; for free moves
    StartBoard,  // the board has arrived on the screen
    Suspend,
    Resume,
    Leave,  // the stage is lost
    WinAnimation,
    TapDuringWinAnimation,
    WellDoneShown,  // the board's own banner for a win has appeared
    WellDoneShownDone,
    TakeAsWon,  // an author holds down the key that wins the board
    StopTakingAsWon,
  };
  Kind kind = Kind::Hammer;
  IntVector2 cell = {};
  MovesOffer offer = {};
  int64_t coins = 0;  // that the stage pays, for the animation of a win

  FIELDS(kind, cell, offer, coins)
};

struct GameFrame {
  float time = 0;
  Fingers fingers = {};
  std::vector<PanelRequest> requests = {};  // handled before the frame begins

  FIELDS(time, fingers, requests)
};

}  // namespace QvMatch3
