// A scene that the people of a room play, and the condition for it. It is made from beats (AnimationBeats.h).
// What those leave open, such as the time for reading or when a head turns, is the same for all scenes.
#pragma once

#include "game/rooms/character/AnimationBeats.h"
#include "game/rooms/character/CharacterAnimation.h"

class DecoratingScene;
struct RoomFile;

struct CharacterAnimationLine {
  float pauseDuration = 0;  // seconds before the animation
  CharacterAnimation animation;
};

struct CharacterAnimationSequence {
  std::string characterName;
  std::vector<CharacterAnimationLine> animationLines;  // one after the other
};

struct AnimationSequence {
  struct Beat {
    std::vector<CharacterAnimationSequence> characters;  // play at the same time
  };

  std::string name;              // in its room
  std::string expressionString;  // see Condition.h; empty: plays after a purchase, or when asked for by name
  std::string openAnimationFor;  // the thing whose purchase it follows; may be empty
  bool leaveAfterInit = false;   // guests stay in the room after the scene
  std::vector<Beat> beats;       // each begins when all of the previous one is over

  bool isAvailable(const DecoratingScene& scene) const;

  // Puts the given thing in place of "thing" in the beats, and the given line in place of "words".
  static AnimationSequence FromBeats(const AnimationBeats::Sequence& beats, const std::string& thing = "",
                                     const std::string& words = "");
};

// All scenes that can play in a room: its own, those that follow a purchase, and a wish for each thing.
std::vector<AnimationSequence> SequencesOf(const RoomFile& room);
