// A solid thing as its file has it: a tree of named nodes, the meshes that hang on them, and moves. Plain
// data, which nobody changes once it is there, so that any number of figures share it. It needs no screen.
//
// content/models/NAME.glb is a binary glTF file. Its x is mirrored here, since our axes are left-handed: a
// thing looks along +z in both.
#pragma once

#include <memory>
#include <optional>

#include "engine/draw/Material.h"
#include "engine/draw/Solid.h"

namespace engine {

class Model : public Asset {
 public:
  // How a node stands on the one above it.
  struct Stance {
    Vector3 place{0};
    Quaternion turn{1, 0, 0, 0};
    Vector3 size{1};

    Matrix4 ToParent() const;
  };
  using Pose = std::vector<Stance>;  // of all nodes

  struct Node {
    std::string name;
    int parent = -1;  // always before its children
    int mesh = -1, skin = -1;
    Stance rest;
    std::string extras;  // whatever else its maker noted, as JSON
  };

  // The nodes that a mesh hangs on, in place of its own.
  struct Skin {
    std::vector<int> bones;
    std::vector<Matrix4> toBone;  // from the mesh
  };

  struct Part {  // of one material
    int material = 0;
    size_t first = 0, count = 0;  // in the mesh's triangles
  };
  struct Box {
    Vector3 low{0}, high{0};
  };
  struct Mesh {
    std::string name;
    Solid solid;
    std::vector<Part> parts;
    std::vector<std::optional<Box>> boxes;  // around all that each bone moves

    const DeviceObject& OnDevice(Device& device) const;
    // Without bones, with the first or the second uv of each vertex.
    const DeviceObject& ShapeOnDevice(Device& device, int uvIndex = 0) const;

   private:
    mutable DeviceObject object_, shape_, otherShape_;
  };

  // Its picture and colour, and what else its maker noted as properties of the shader.
  struct Look {
    std::string name;
    std::unique_ptr<Material> material;
    std::unique_ptr<Texture> picture;
    bool oneSided = true;  // not seen from behind
  };

  struct Track {
    enum class What : uint8_t { Place, Turn, Size };

    int node = 0;
    What what = What::Place;
    bool jumps = false;  // from one value to the next
    std::vector<float> times;
    std::vector<Vector4> values;  // one for each time
  };
  struct Move {
    std::string name;
    float duration = 0;
    std::vector<Track> tracks;  // a node without one stands as at rest
    float speed = 0;            // metres a second that it carries its figure forward
    Vector2 leap{0};            // the seconds between which somebody carries it elsewhere
  };

  std::vector<Node> nodes;
  std::vector<Skin> skins;
  std::vector<Mesh> meshes;
  std::vector<Look> looks;
  std::vector<Move> moves;

  // None when there is no such file; an empty model, and a line in the log, when it is damaged.
  static std::unique_ptr<Model> FromFile(const std::string& name);

  // Large files take longer than a frame. Who can wait asks until it is true: the file is read beside the
  // game meanwhile, and then Assets::Load finds the model at once.
  static bool IsReady(const std::string& name);

  bool isDamaged() const override { return nodes.empty(); }

  int FindNode(std::string_view name) const;  // -1 for none
  const Move* FindMove(std::string_view name) const;

  Pose Rest() const;

  // Lays what a move does over a pose, so much of it; the seconds are held inside the move.
  static void Lay(const Move& move, float seconds, float share, Pose& pose);

  // From one pose to another.
  static void Blend(const Pose& to, float share, Pose& pose);
};

}  // namespace engine
