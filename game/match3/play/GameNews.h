// What leads out of a game: whoever shows it, or counts what happens, hears of it after the step in which it
// happened. Nothing that a game does follows from who listens.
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
  int64_t follows = 0;       // the number of what it travels with (Shown.h); 0 when it stays
  float rotation = 0;        // in degrees, to the left
};

struct CameraShakeNews {
  GeneralSettings::CameraShakeSettings shake;
};

// Something for the screen around the board. Its texts are its own.
struct ScreenNews {
  enum Kind {
    MovesLeft,           // a warning: so many moves are left
    ShuffleBannerShown,  // the banner of a shuffle enters; its times are in the tuning
    ShuffleBannerHidden,
    WellDoneShown,  // the banner of a win, with confetti
    TapToContinueShown,
    TapToContinueHidden,
    GiftBoostersShown,  // count is the gift's level
    BoosterPlaced,      // chipType is the powerup
    PointAtPowerups,    // no single move can win any more
    PowerupsRefreshed,  // nothing points at them
    HammerKept,         // one that was paid for is the player's again
    PowerHammerKept,
    TutorialShown,  // Match3Game::tutorialAction tells which cells
    TutorialHidden,
    GoalCollected,  // goal has one item less to collect
    GoalCompleted,
  };
  Kind kind;
  int count = 0;
  ChipType chipType = ChipType::Unknown;
  const CollectItemsGoal* goal = nullptr;
};

// How a board ended. After OutOfMoves it goes on when moves are added. No game tells of Left: that is the
// player's doing.
struct GameEndNews {
  enum Outcome { Won, OutOfMoves, NoMovePossible, Left };
  Outcome outcome;
};

using GameNews = std::variant<SoundNews, EffectNews, CameraShakeNews, ScreenNews, GameEndNews>;

}  // namespace QvMatch3
