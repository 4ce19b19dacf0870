// A room in space: a plain shape for each of its things, seen by a camera that stands where its picture was
// taken from. Nobody sees it; it tells what stands before whom. The whole tree is inactive, and its units are
// metres.
//
// What an object is, its name says, in any case: a child with "camera" in it is none of the things, any other
// is the thing of that name. Below a thing, "..._collision" holds its shape, "..._dashbox" its outlines,
// "..._pivot" its pivots; "data..." only groups them.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Mesh.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"
#include "game/rooms/character/RoomPlaces.h"

class DecoratingScene3DSetup : public Component {
 public:
  // What follows in pixels of the camera's picture is for tools that draw in it; the game doesn't read it.
  struct CollisionConfig {
    struct Triangle {
      float distanceFromCamera = 0;
      Vector3 p1{0}, p2{0}, p3{0};  // z: the distance along the camera's view
    };
    std::vector<Triangle> triangles;
  };
  struct NamedCollisionConfig {
    std::string name;
    CollisionConfig collisionConfig;
  };
  struct DashboxConfig {
    std::vector<std::vector<Vector2>> shapes;
  };
  struct PivotConfig {
    struct Pivot {
      std::string name;
      Vector3 screenPosition{0};
    };
    std::vector<Pivot> pivots;
  };

  struct VisualObject {
    std::string name;
    Ref<Object> rootTransform, collisionRoot, dashboxRoot;  // the last two may be missing
    CollisionConfig collisionConfig;
    DashboxConfig dashboxConfig;
    PivotConfig pivotConfig;
    std::vector<NamedCollisionConfig> namedCollisionConfigs;  // for each child of the collision root
  };

  std::vector<VisualObject> visualObjectList;
  Vector3 lamp{0, 1, 0};  // the way to the light in the picture
  std::optional<RoomPlaces> places;

  // From what the camera noted beside a room's picture, which shows so many pixels more above and below. None
  // when that is missing or damaged: the log says why.
  static DecoratingScene3DSetup* Build(const std::string& room, float pictureHeight, Object* parent);

  void Init();  // reads the tree anew

  const VisualObject* GetForName(std::string_view name) const;  // in any case
  Camera* FindMainCamera() const { return object().GetBelow<Camera>(); }

  FIELDS()
};
