// A finger on a board. The code that displays the board passes all fingers to the game in each frame. They
// are plain values, so that a game can run without a screen, and be replayed.
#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

// A finger is in the list in each frame while it is down, and once more, with isDown off, when it was lifted.
// If it is missing instead, the system has taken it away, and no tap was meant.
struct Finger {
  int32_t number = 0;  // the same from the press to its end
  Vector2 place{0};    // in the board's space: in cells, from its centre
  Vector2 pressPlace{0};
  int32_t framesDown = 0;  // since it went down; 0 in that very frame
  bool isDown = true;
  float cellSize = 1;  // in units of the interface if the tuning uses uiSizeToSwitch, otherwise 1

  // In a record, a finger is a short list. The place of the press and the size of a cell matter only while it
  // is new, so they are stored only then.
  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;
  FIELDS()
};

using Fingers = std::vector<Finger>;

// Follows one finger, from its press to its end.
struct FingerTrack {
  bool isMouseDown = false;
  int32_t touchId = 0;

  // Call this first in each frame. Returns a finger that went down in this frame or the one before, or null.
  // Fingers that are or were followed already are left out.
  const Finger* PressedFinger(const Fingers& fingers) {
    ++frame_;
    for (const Finger& finger : fingers) {
      const bool isNew = finger.framesDown == 0 || (finger.framesDown == 1 && finger.isDown);
      const bool isKnown = finger.number == touchId && frame_ - finger.framesDown == pressFrame_;
      if (isNew && !isKnown) return &finger;
    }
    return nullptr;
  }

  // The same, but returns null while a finger is being followed.
  const Finger* NewFinger(const Fingers& fingers) {
    const Finger* pressed = PressedFinger(fingers);
    return isMouseDown ? nullptr : pressed;
  }

  void Follow(const Finger& finger) {
    isMouseDown = true;
    touchId = finger.number;
    pressFrame_ = frame_ - finger.framesDown;
  }

  // The finger that is being followed. Null if it was taken away, or if its number belongs to a
  // later press now.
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
