// The room that is shown: a picture with things in it, which fills the screen behind the home's buttons.
//
// The object "root" below this one moves when the room zooms to a thing, and when it drifts because a phone
// is tilted. "offset" below that holds the things, and its space is that of the picture
// (GraphicsSceneConfig.h). This object has the name of the room, under which the progress is saved.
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
  Ref<Group> look;           // of the whole room
  Ref<Object> marker;        // the template of the stitched line around a thing
  Ref<SpriteRenderer> veil;  // dims everything that isn't looked at
  float veilAlpha = 0.5f, veilDuration = 0.25f;

  Vector3 rootTransformOffset{0}, rootTransformOffsetAcceleration{0};  // of the root: zoom, and drift
  Color backgroundColor;                                               // seen where the scene draws nothing

  GraphicsSceneConfig config;
  PictureSet pictures;                            // kept loaded as long as the room
  std::vector<GroupDefinition> groupDefinitions;  // in the order in which they open
  std::vector<Ref<VisualObjectBehaviour>> visualObjectBehaviours;

  // Fills the empty scene with a room.
  void Build(const std::string& roomName, const RoomFile& file, GraphicsSceneConfig plan);

  // Connects the room to the player's progress. additionalMargin is how many extra pixels may be cut off at
  // each edge of the picture.
  void Init(float additionalMargin);

  // Reads the places of the buttons from the room's file again, so that an author can change them while the
  // room is shown.
  void InitRuntimeData();

  const std::string& roomName() const { return object().name; }
  std::shared_ptr<RoomsBackend::RoomAccessor> roomBackend() const {
    return RoomsBackend::instance()->GetRoom(roomName());
  }

  RoomProgressState GetRoomProgressState() const;  // of what can be bought
  const GroupDefinition* GetGroupForIndex(int index) const;
  bool IsAllElementsPickedUpInGroup(int index) const;
  const GroupDefinition* CurrentGroup() const;  // the first that isn't complete; may be null
  VisualObjectBehaviour* GetBehaviour(const std::string& name) const;  // name in lower case, as in conditions

  Vector3 PSDToWorldPoint(Vector3 point) const;
  Vector3 WorldToPSDPoint(Vector3 point) const;

  // The tilt is at most 1 in each direction, which moves the room as far as the margin allows. The room rests
  // while it is zoomed to a thing: one at the side of the picture would be cut off by the margin.
  void Drift(Vector2 tilt);

  // Zooms to a thing. If the lower part of the screen is covered, coveredHeight says how much of it. The
  // thing is kept above that and inside the screen's sides, as far as the picture reaches.
  void ZoomIn(VisualObjectBehaviour& towards, float coveredHeight = 0);
  void ZoomOut();
  bool isZooming() const { return static_cast<bool>(animationEnum); }

  // Loads the pictures of all looks of a thing, before they are shown. They are ready when pictures.done() is
  // true.
  void LoadLooks(const VisualObjectBehaviour& thing);

  // Dims everything but the thing; null: dims nothing.
  void LookAt(VisualObjectBehaviour* thing);

  void OnEnabled() override { OnScreenChanged(); }
  void OnFrame() override;  // fades the veil
  void OnScreenChanged() override;

  FIELDS(rootTransform, offsetTransform, look, marker, veil, veilAlpha, veilDuration)

 private:
  // Position and scale of the root.
  struct View {
    Vector3 offset{0}, scale{1};
    float drift = 1;  // how much of the drift moves it, from 0 to 1
  };

  float additionalMargin_ = 0, drift_ = 1;
  Runner animationEnum{*this};
  Ref<VisualObjectBehaviour> zoomedTo_;  // also on the way there; null: the whole room is seen
  float coveredHeight_ = 0;
  bool isLookedAt_ = false;
  Ref<VisualObjectBehaviour> inFront_;  // drawn in front of the veil as long as that is visible

  void ScaleToFitInCamera();
  void SetRootTransform();
  View WantedView() const;
  void SetView(const View& view);
  Steps Zoom(float duration, const Curve& curve);
};
