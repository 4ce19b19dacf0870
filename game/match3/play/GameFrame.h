// All that reaches a stage from outside in one frame, as plain values.
#pragma once

#include "game/match3/input/Finger.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

// What a panel asks of the board that is played. What it costs has been paid.
struct PanelRequest {
  enum class Kind {
    Hammer,  // on a cell
    PowerHammer,
    AimPowerup,  // the player chooses a place for one, or has stopped to
    StopAiming,
    Continue,    // after an offer
    AddMoves,    // as many as the offer has; none was taken
    StartBoard,  // it stands on the screen
    Suspend,
    Resume,
    Leave,  // the stage is lost
    WinAnimation,
    TapDuringWinAnimation,
    WellDoneShown,  // by a banner that the board brings itself
    WellDoneShownDone,
    TakeAsWon,  // an author holds the key for it
    StopTakingAsWon,
  };
  Kind kind = Kind::Hammer;
  IntVector2 cell = {};
  MovesOffer offer = {};
  int64_t coins = 0;  // that the stage is worth, for the animation of a win

  FIELDS(kind, cell, offer, coins)
};

struct GameFrame {
  float time = 0;
  Fingers fingers = {};
  std::vector<PanelRequest> requests = {};  // met before the frame begins

  FIELDS(time, fingers, requests)
};

}  // namespace QvMatch3
