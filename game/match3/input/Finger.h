// A finger on a board, as whoever shows the board hands it over in each frame: plain values, so that a game
// can be played without a screen, and played again.
#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

// It is in the list of each frame while it is down, and once more, with isDown off, when it was lifted. One
// that is missing was taken away by the system: nobody meant to tap.
struct Finger {
  int32_t number = 0;  // the same from the press to its end
  Vector2 place{0};    // in the board's space: in cells, from its centre
  Vector2 pressPlace{0};
  int32_t framesDown = 0;  // since it went down; 0 in that very frame
  bool isDown = true;
  float cellSize = 1;  // in units of the interface, if the tuning asks for that

  // In a record it is a short list. Where it was pressed, and the size of a cell there, matter while it is
  // new, and only then are told.
  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;
  FIELDS()
};

using Fingers = std::vector<Finger>;

// Who follows one finger, from its press to its end.
struct FingerTrack {
  bool isMouseDown = false;
  int32_t touchId = 0;

  // Called first in each frame. Answers a finger that went down in this frame or the last, unless it is, or
  // has been, followed already.
  const Finger* PressedFinger(const Fingers& fingers) {
    ++frame_;
    for (const Finger& finger : fingers) {
      const bool isNew = finger.framesDown == 0 || (finger.framesDown == 1 && finger.isDown);
      const bool isKnown = finger.number == touchId && frame_ - finger.framesDown == pressFrame_;
      if (isNew && !isKnown) return &finger;
    }
    return nullptr;
  }

  // The same for who follows one finger at a time, and has no use for others meanwhile.
  const Finger* NewFinger(const Fingers& fingers) {
    const Finger* pressed = PressedFinger(fingers);
    return isMouseDown ? nullptr : pressed;
  }

  void Follow(const Finger& finger) {
    isMouseDown = true;
    touchId = finger.number;
    pressFrame_ = frame_ - finger.framesDown;
  }

  // None once it was taken away, or has its number from a press that came later.
  const Finger* Find(const Fingers& fingers) const {
    if (!isMouseDown) return nullptr;
    auto found = std::ranges::find(fingers, touchId, &Finger::number);
    const bool isStill = found != fingers.end() && frame_ - found->framesDown <= pressFrame_;
    return isStill ? &*found : nullptr;
  }

 private:
  int64_t frame_ = 0;
  int64_t pressFrame_ = -2;  // of the finger that was followed last
};

}  // namespace QvMatch3
