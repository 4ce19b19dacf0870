// The characters of a room: solid figures, seen from where its flat picture was taken. What stands nearer to
// the eye than they do hides them, in the look that it has just now.
//
// Characters stand below "spaceRoot", which is the world's origin, in metres; RoomSpace.h tells how a room's
// measures are read there. This component sits on the room (DecoratingScene.h) and can be added at any time
// after that was built; Init() makes the rest.
#pragma once

#include "engine/model/ModelPicture.h"
#include "game/rooms/character/AnimationBeats.h"
#include "game/rooms/character/CharacterVisualObjectBehaviour.h"
#include "game/rooms/character/DecoratingScene3DSetup.h"
#include "game/rooms/scene/DecoratingScene.h"

class RoomCharacterScene : public Component {
 public:
  Ref<DecoratingScene> scene;
  Ref<Transform> spaceRoot;
  Ref<Camera> worldCamera;    // never draws by itself
  Ref<ModelPicture> picture;  // its alpha is the characters'
  std::vector<Ref<Figure>> characters;
  std::vector<Ref<CharacterVisualObjectBehaviour>>
      visualObjectBehaviours;  // in the order of the room's things

  std::optional<RoomPlaces> places;
  std::vector<AnimationBeats::Marker> markers;
  bool isPaused = false;  // the characters stay where they are, and go on later

  // False when the room has no measures; then nobody can live there.
  bool Init(DecoratingScene& room);
  void Init(const DecoratingScene3DSetup& scene3dSetup, DecoratingScene& room);

  // A figure with its shadow, at the origin. It may be switched off, moved and turned like any object.
  Figure* AddCharacter(const std::string& name, Model* model);

  // Characters are seen, or not; slowly, unless at once.
  void ShowCharacters(bool shown, bool atOnce = false);
  float characterAlpha() const { return picture->color.a; }

  Figure* FindCharacter(const std::string& name) const;

  // Places and what stands there go by the names of things, people and markers. "you" is who plays, and the
  // place where he sees best.
  std::optional<RoomPlaces::Spot> SpotBefore(const std::string& thing) const;
  const RoomPlaces::Spot* SeatOn(const std::string& thing) const;  // in the look that it has just now
  Vector3 LookAtPoint(const std::string& thing) const;

  // Pixels of the room's whole picture from its lower left, and the distance in z.
  Vector3 WorldToScreenPoint(Vector3 worldPoint) const;

  CharacterVisualObjectBehaviour* GetVisualObjectBehaviourByName(std::string_view name) const;

  void OnFrame() override;
  void OnLateFrame() override;

  FIELDS()

 private:
  RoomPlaces::Spot beforeYou_;
  float wantedAlpha_ = 1;

  RoomPlaces::Spot FacingYou(Vector3 place) const;  // as near as one can stand
};
