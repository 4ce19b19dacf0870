// Fingers on a board. They press, move and lift between two frames. Their positions are in cells, as the
// level counts them.
//
//   Hand hand(game);
//   hand.Press({1, 0});
//   hand.MoveTo({1, 0.8f});
//   hand.Frames(10);  // the game sees it
#pragma once

#include "game/match3/input/PlayerInput.h"
#include "game/match3/play/StagePlay.h"

namespace QvMatch3 {

class Hand {
 public:
  static constexpr float frameTime = 1 / 60.0f;

  explicit Hand(StagePlay& stage) : stage_(stage) {}

  void Press(Vector2 cell, int number = 0) {
    const Vector2 place = PlaceOf(cell);
    std::erase_if(fingers_, [&](const Finger& finger) { return finger.number == number; });
    fingers_.push_back({.number = number, .place = place, .pressPlace = place});
  }
  void MoveTo(Vector2 cell, int number = 0) { Find(number).place = PlaceOf(cell); }
  void Lift(int number = 0) { Find(number).isDown = false; }
  void TakeAway(int number = 0) {
    std::erase_if(fingers_, [&](const Finger& finger) { return finger.number == number; });
  }
  bool IsDown() const { return !fingers_.empty(); }

  void Frame() {
    stage_.OnFrame(frameTime, fingers_);
    std::erase_if(fingers_, [](const Finger& finger) { return !finger.isDown; });
    for (Finger& finger : fingers_) ++finger.framesDown;
  }
  void Frames(int count) {
    while (count-- > 0) Frame();
  }

  // Swipes like a person: the finger takes a few frames for the way, and lifts one frame later.
  void Swipe(Vector2 from, Vector2 to, int frames = 5) {
    Press(from);
    for (int i = 1; i <= frames; ++i) {
      Frame();
      MoveTo(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
    }
    Frame();
    Lift();
    Frame();
  }
  void Tap(Vector2 cell) {
    Press(cell);
    Frames(4);
    Lift();
    Frame();
  }

  const Fingers& fingers() const { return fingers_; }

 private:
  StagePlay& stage_;
  Fingers fingers_;

  Vector2 PlaceOf(Vector2 cell) const { return Vector2(stage_.game().LocalPositionOfCenter({0, 0})) + cell; }
  Finger& Find(int number) { return *std::ranges::find(fingers_, number, &Finger::number); }
};

}  // namespace QvMatch3
