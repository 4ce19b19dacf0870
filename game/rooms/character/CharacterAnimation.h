// What a character does for a while, as three tracks that run at the same time: body, words and eyes. The
// animation is over when all three are.
//
// Each track keeps exact time: if a part ends within a frame, the rest of that frame counts for the next
// part.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "game/Engine.h"

class CharacterAvatar;

enum class LookAt { Position, LocalOffset, ObjectInRoom, Pause, ChangeWeight };

// One part of the body's track: the character goes somewhere, turns, and then plays a move.
struct AnimationPart {
  std::string goTo;  // the name of a place; may be empty
  bool sits = false;
  std::string turnTo, pointAt;
  std::string property;  // the move
  bool leaves = false;
  float duration = 0;  // counted from the arrival

  void Start(CharacterAvatar& avatar) const;
  bool IsOnTheWay(const CharacterAvatar& avatar) const;
  void End(CharacterAvatar& avatar) const;
};

struct TextAnimationPart {
  std::string text;  // empty: no bubble
  float duration = 0;

  void Start(CharacterAvatar& avatar) const;
  bool IsOnTheWay(const CharacterAvatar&) const { return false; }
  void End(CharacterAvatar& avatar) const;
};

struct LookAnimationPart {
  LookAt lookAtType = LookAt::Pause;
  std::string lookAtName;
  float weight = 1;  // 0 to 1: how far the head follows
  Vector3 offset{0};
  float transitionDuration = 0.5f;
  float duration = 0;

  void Start(CharacterAvatar& avatar) const;
  bool IsOnTheWay(const CharacterAvatar&) const { return false; }
  void End(CharacterAvatar&) const {}  // the head stays as it is until another part turns it
};

struct CharacterAnimation {
  std::vector<AnimationPart> animationParts;
  std::vector<TextAnimationPart> textAnimations;
  std::vector<LookAnimationPart> lookAnimations;
};

template <class Part>
class AnimationPartPlayer {
 public:
  void StartAnimation(std::vector<Part> parts, CharacterAvatar& avatar) {
    parts_ = std::move(parts);
    current_ = 0;
    if (isAnimationActive()) StartPart(avatar);
  }

  bool isAnimationActive() const { return current_ < parts_.size(); }

  void UpdateAnimation(float deltaTime, CharacterAvatar& avatar) {
    while (isAnimationActive()) {
      const Part& part = parts_[current_];
      if (part.IsOnTheWay(avatar)) return;
      const float left = part.duration - time_;
      if (deltaTime < left) {
        time_ += deltaTime;
        return;
      }
      deltaTime -= std::max(left, 0.0f);
      part.End(avatar);
      ++current_;
      if (isAnimationActive()) StartPart(avatar);
      if (deltaTime <= 0) return;
    }
  }

 private:
  std::vector<Part> parts_;
  size_t current_ = 0;
  float time_ = 0;  // into the current part

  void StartPart(CharacterAvatar& avatar) {
    time_ = 0;
    parts_[current_].Start(avatar);
  }
};
