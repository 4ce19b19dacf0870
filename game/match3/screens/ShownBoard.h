// A board on the screen with all that belongs to it: its pieces, its effects, the light that a finger draws,
// and the look of its difficulty. It plays the sounds and shows the effects that its game reports. The
// banners around the board belong to the screen.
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

  // A board may show its own banner after a win. Then the screen shows none, and the celebration waits until
  // the board's banner has been seen. An animation of the board can set these.
  bool isWellDoneShown = false, isWellDoneShownDone = false;

  void Init(Match3Game& game, DifficultyChanger::Difficulty difficulty);
  void OnPlayed(const Fingers& fingers);  // call it after each frame of its game

  FIELDS(view, particles, follower, difficultyChanger, isWellDoneShown, isWellDoneShownDone)

 private:
  void Hear(const GameNews& news);
};

}  // namespace QvMatch3
