// The characters of a room: solid figures, seen from where its flat picture was taken. Things that are nearer
// to the camera hide them. Each thing hides them with the shape of its current look.
//
// Characters are below spaceRoot, which is at the world's origin and in metres; RoomSpace.h converts a room's
// measures to that space. This component is on the room's object (DecoratingScene.h), and can be added at any
// time after the room was built. Init() creates the rest.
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
  Ref<ModelPicture> picture;  // its alpha is that of the characters
  std::vector<Ref<Figure>> characters;
  // In the order of the room's things.
  std::vector<Ref<CharacterVisualObjectBehaviour>> visualObjectBehaviours;

  std::optional<RoomPlaces> places;
  std::vector<AnimationBeats::Marker> markers;
  bool isPaused = false;  // the characters stay where they are, and go on later

  // Returns false if the room has no measures. Then there can be no characters.
  bool Init(DecoratingScene& room);
  void Init(const DecoratingScene3DSetup& scene3dSetup, DecoratingScene& room);

  // Adds a figure with its shadow, at the origin. It may be deactivated, moved and turned like any object.
  Figure* AddCharacter(const std::string& name, Model* model);

  // Fades the characters in or out, or shows and hides them at once.
  void ShowCharacters(bool shown, bool atOnce = false);
  float characterAlpha() const { return picture->color.a; }

  Figure* FindCharacter(const std::string& name) const;

  // Things, people and markers are found by their names. "you" is the player; as a place, it is the spot that
  // the player sees best.
  std::optional<RoomPlaces::Spot> SpotBefore(const std::string& thing) const;
  const RoomPlaces::Spot* SeatOn(const std::string& thing) const;  // of its current look; may be null
  Vector3 LookAtPoint(const std::string& thing) const;

  // Returns pixels from the lower left of the room's whole picture, and the distance from the camera in z.
  Vector3 WorldToScreenPoint(Vector3 worldPoint) const;

  CharacterVisualObjectBehaviour* GetVisualObjectBehaviourByName(std::string_view name) const;

  void OnFrame() override;
  void OnLateFrame() override;

  FIELDS()

 private:
  RoomPlaces::Spot beforeYou_;
  float wantedAlpha_ = 1;

  RoomPlaces::Spot FacingYou(Vector3 place) const;  // the nearest free place, facing the player
};
