// Settings that all rooms share: how things arrive in them, and how the people there live. A thing without
// settings of its own takes the usual ones.
#pragma once

#include "game/core/Singletons.h"
#include "game/rooms/character/AnimationBeats.h"

class DecoratingSceneConfig : public AssetSingleton<DecoratingSceneConfig> {
 public:
  struct ScaleAnimationSettings {
    std::string name;  // a thing's name; or "people", for guests
    Vector3 scaleFrom{1};
    Curve scaleCurve;
    float duration = 0;
    Vector3 localPositionFrom{0};  // pixels of the room's picture
    Curve localPositionCurve;

    FIELDS(name, scaleFrom, scaleCurve, duration, localPositionFrom, localPositionCurve)
  };

  ScaleAnimationSettings scaleAnimationSettings;
  std::vector<ScaleAnimationSettings> scaleAnimationSettingsList;

  bool animationsEnabled = false;     // off: rooms have no characters
  Curve headAnimationCurve;           // of how a head turns
  Vector3 speachBubbleHeadOffset{0};  // metres, from a head to the point of its bubble
  std::vector<std::string> seats;     // the best one first
  AnimationBeats::Sequence greeting;  // played when the player comes home
  AnimationBeats::Sequence wish;      // about "thing", which can be bought; "words" is its wish (RoomFile.h)
  std::vector<AnimationBeats::Sequence> beatsSequences;  // scenes that follow a purchase

  FIELDS(scaleAnimationSettings, scaleAnimationSettingsList, animationsEnabled, headAnimationCurve,
         speachBubbleHeadOffset, seats, greeting, wish, beatsSequences)

  const ScaleAnimationSettings& GetScaleAnimationSettingsOrDefault(const std::string& name) const;
};
