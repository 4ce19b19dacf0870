// A room in three dimensions: a plain shape for each of its things, and a camera at the place from which the
// room's picture was taken. It is never drawn; it tells what is in front of a character. The whole tree is
// inactive, and its units are metres.
//
// The names of objects say what they are, in upper or lower case. A child with "camera" in its name isn't a
// thing; any other child is the thing of that name. Below a thing, "..._collision" holds its shape,
// "..._dashbox" its outlines, "..._pivot" its pivots; "data..." only groups them.
#pragma once

#include "engine/draw/Camera.h"
#include "engine/draw/Mesh.h"
#include "engine/scene/Object.h"
#include "game/Engine.h"
#include "game/rooms/character/RoomPlaces.h"

class DecoratingScene3DSetup : public Component {
 public:
  // The measures in pixels of the camera's picture are for tools that draw in it; the game doesn't read them.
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
    Ref<Object> rootTransform, collisionRoot, dashboxRoot;  // the last two may be null
    CollisionConfig collisionConfig;
    DashboxConfig dashboxConfig;
    PivotConfig pivotConfig;
    std::vector<NamedCollisionConfig> namedCollisionConfigs;  // for each child of the collision root
  };

  std::vector<VisualObject> visualObjectList;
  Vector3 lamp{0, 1, 0};  // direction of the light in the picture
  std::optional<RoomPlaces> places;

  // Builds it from the measures that were saved beside the room's picture. pictureHeight is the height of
  // that picture, which shows more above and below than the camera's view. Returns null if the measures are
  // missing or damaged; the log says why.
  static DecoratingScene3DSetup* Build(const std::string& room, float pictureHeight, Object* parent);

  void Init();  // reads the tree again

  const VisualObject* GetForName(std::string_view name) const;  // upper and lower case are the same
  Camera* FindMainCamera() const { return object().GetBelow<Camera>(); }

  FIELDS()
};
