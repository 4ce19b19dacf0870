// A board on the screen with all that belongs to it: its pieces, its effects, the light that a finger draws,
// and the look of its difficulty. What its game tells is heard and seen here; the banners around it are the
// screen's.
#pragma once

#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/Match3Particles.h"
#include "game/match3/rendering/PlayerInputFollower.h"
#include "game/match3/screens/DifficultyChanger.h"

namespace QvMatch3 {

class ShownBoard : public Component {
 public:
  Ref<BoardView> view;
  Ref<Match3Particles> particles;
  Ref<PlayerInputFollower> follower;
  Ref<DifficultyChanger> difficultyChanger;

  // A board may bring the banner of its win itself. Then the screen shows none, and the party waits until
  // that one has been seen. The board's own animation can set these.
  bool isWellDoneShown = false, isWellDoneShownDone = false;

  void Init(Match3Game& game, DifficultyChanger::Difficulty difficulty);
  void OnPlayed(const Fingers& fingers);  // after each frame of its game

  FIELDS(view, particles, follower, difficultyChanger, isWellDoneShown, isWellDoneShownDone)

 private:
  void Hear(const GameNews& news);
};

}  // namespace QvMatch3
