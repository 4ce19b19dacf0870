// A scene that the people of a room play, and when they can. It is written as beats; what those leave open,
// how long one reads or when a head turns, is the same for all.
#pragma once

#include "game/rooms/character/AnimationBeats.h"
#include "game/rooms/character/CharacterAnimation.h"

class DecoratingScene;
struct RoomFile;

struct CharacterAnimationLine {
  float pauseDuration = 0;  // seconds, before it
  CharacterAnimation animation;
};

struct CharacterAnimationSequence {
  std::string characterName;
  std::vector<CharacterAnimationLine> animationLines;  // one after the other
};

struct AnimationSequence {
  struct Beat {
    std::vector<CharacterAnimationSequence> characters;  // side by side
  };

  std::string name;              // in its room
  std::string expressionString;  // Condition.h; none: it only plays for whoever asks for it
  std::string openAnimationFor;  // the thing whose purchase it follows; or none
  bool leaveAfterInit = false;   // who came for it stays there afterwards
  std::vector<Beat> beats;       // each begins when all of the one before is over

  bool isAvailable(const DecoratingScene& scene) const;

  // "thing" in the beats stands for that thing, and "words" for that line.
  static AnimationSequence FromBeats(const AnimationBeats::Sequence& beats, const std::string& thing = "",
                                     const std::string& words = "");
};

// All that can happen in a room: its own scenes, what follows on each purchase, and a wish for each thing.
std::vector<AnimationSequence> SequencesOf(const RoomFile& room);
