// Messages from a game to the outside. Display, sound and counters read them after the step in which they
// were sent. Nothing in the game depends on whether they are read.
#pragma once

#include <variant>

#include "engine/base/Maths.h"
#include "game/Engine.h"
#include "game/core/SFXType.h"
#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/PositionType.h"
#include "game/match3/tuning/GeneralSettings.h"

namespace QvMatch3 {

class CollectItemsGoal;

struct SoundNews {
  SFXType sound;
  int variationIndex = 0;
};

struct EffectNews {
  ParticlesKind kind;
  Vector3 localPosition{0};  // in the board's space
  int64_t follows = 0;       // number of the thing that it moves with (Shown.h); 0 if it stays
  float rotation = 0;        // in degrees, anticlockwise
};

struct CameraShakeNews {
  GeneralSettings::CameraShakeSettings shake;
};

// A message for the screen around the board, which has texts of its own.
struct ScreenNews {
  enum Kind {
    MovesLeft,           // a warning; count is the number of moves left
    ShuffleBannerShown,  // the banner of a shuffle appears; its times are in the tuning
    ShuffleBannerHidden,
    WellDoneShown,  // the banner of a win, with confetti
    TapToContinueShown,
    TapToContinueHidden,
    GiftBoostersShown,  // count is the gift's level
    BoosterPlaced,      // chipType is the powerup
    PointAtPowerups,    // no single move can win any more
    PowerupsRefreshed,  // stop pointing at them
    HammerKept,         // the player gets a hammer back that hit nothing
    PowerHammerKept,
    TutorialShown,  // see Match3Game::tutorialAction for the cells
    TutorialHidden,
    GoalCollected,  // goal has one item less to collect
    GoalCompleted,
  };
  Kind kind;
  int count = 0;
  ChipType chipType = ChipType::Unknown;
  const CollectItemsGoal* goal = nullptr;
};

// How a board ended. After OutOfMoves the game goes on if moves are added. A game never reports Left:
// StagePlay sets it when the player leaves.
struct GameEndNews {
  enum Outcome { Won, OutOfMoves, NoMovePossible, Left };
  Outcome outcome;
};

using GameNews = std::variant<SoundNews, EffectNews, CameraShakeNews, ScreenNews, GameEndNews>;

}  // namespace QvMatch3
