// The room that is seen: a picture with things in it, which fills the screen behind the home's buttons.
//
// "root" below this object carries the way towards a thing that is looked at, and the way that the room
// drifts when a phone is tilted. The space of "offset" below that is the picture's own
// (GraphicsSceneConfig.h), and holds the things. The object bears the room's name, which its progress is
// saved under.
#pragma once

#include "engine/draw/PictureSet.h"
#include "engine/steps/Runner.h"
#include "engine/ui/Group.h"
#include "game/home/progress/ProgressState.h"
#include "game/rooms/scene/VisualObjectBehaviour.h"

struct RoomFile;

class DecoratingScene : public Component {
 public:
  struct GroupDefinition {
    int groupIndex = 0;
    std::string title;
    std::vector<std::string> toSayAfterGroupCompletes;
  };

  using RoomProgressState = ProgressState;

  Ref<Transform> rootTransform, offsetTransform;
  Ref<Group> look;           // of all of it
  Ref<Object> marker;        // the template of a thing's thread
  Ref<SpriteRenderer> veil;  // over all that is not looked at
  float veilAlpha = 0.5f, veilDuration = 0.25f;

  Vector3 rootTransformOffset{0}, rootTransformOffsetAcceleration{0};  // those two ways
  Color backgroundColor;                                               // where nothing of it is seen

  GraphicsSceneConfig config;
  PictureSet pictures;                            // stay as long as the room
  std::vector<GroupDefinition> groupDefinitions;  // in the order in which they open
  std::vector<Ref<VisualObjectBehaviour>> visualObjectBehaviours;

  // Fills the empty scene with a room.
  void Build(const std::string& roomName, const RoomFile& file, GraphicsSceneConfig plan);

  // Binds it to the player's progress; so many pixels more of the picture's edge may be cut off.
  void Init(float additionalMargin);

  // What the maker of the room settles while it is shown: the places of its buttons, as they are written now.
  void InitRuntimeData();

  const std::string& roomName() const { return object().name; }
  std::shared_ptr<RoomsBackend::RoomAccessor> roomBackend() const {
    return RoomsBackend::instance()->GetRoom(roomName());
  }

  RoomProgressState GetRoomProgressState() const;  // of what can be bought
  const GroupDefinition* GetGroupForIndex(int index) const;
  bool IsAllElementsPickedUpInGroup(int index) const;
  const GroupDefinition* CurrentGroup() const;  // the first that is not complete; or none
  VisualObjectBehaviour* GetBehaviour(const std::string& name) const;  // in lower case, as conditions have it

  Vector3 PSDToWorldPoint(Vector3 point) const;
  Vector3 WorldToPSDPoint(Vector3 point) const;

  // By 1 at most each way, for as far as the margin allows.
  void Drift(Vector2 tilt);

  // So much of the screen is covered from below: the thing stays above that, as far as the picture reaches.
  void ZoomIn(VisualObjectBehaviour& towards, float coveredHeight = 0);
  void ZoomOut();
  bool isZooming() const { return static_cast<bool>(animationEnum); }

  // Somebody is about to see all looks of a thing. They are there when pictures is done.
  void LoadLooks(const VisualObjectBehaviour& thing);

  // All else is dimmed; none: nothing is.
  void LookAt(VisualObjectBehaviour* thing);

  void OnEnabled() override { OnScreenChanged(); }
  void OnFrame() override;  // fades the veil
  void OnScreenChanged() override;

  FIELDS(rootTransform, offsetTransform, look, marker, veil, veilAlpha, veilDuration)

 private:
  // Where the root stands.
  struct View {
    Vector3 offset{0}, scale{1};
  };

  float additionalMargin_ = 0;
  Runner animationEnum{*this};
  Ref<VisualObjectBehaviour> zoomedTo_;  // or on the way there; none: all of the room is seen
  float coveredHeight_ = 0;
  bool isLookedAt_ = false;
  Ref<VisualObjectBehaviour> inFront_;  // of the veil, for as long as that is seen

  void ScaleToFitInCamera();
  void SetRootTransform();
  View WantedView() const;
  void SetView(const View& view);
  Steps Zoom(float duration, const Curve& curve);
};
