// A solid model from a file: a tree of named nodes, the meshes that belong to them, and moves. Plain data
// that never changes after loading, so that any number of figures can share it. It needs no screen.
//
// content/models/NAME.glb is a binary glTF file. Its x is mirrored here, since our axes are left-handed. In
// both systems a model faces +z.
#pragma once

#include <memory>
#include <optional>

#include "engine/draw/Material.h"
#include "engine/draw/Solid.h"

namespace engine {

class Model : public Asset {
 public:
  // The place, rotation and scale of a node, relative to the node above it.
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
    std::string extras;  // further notes from the file, as JSON
  };

  // The nodes that move a mesh, instead of its own node.
  struct Skin {
    std::vector<int> bones;
    std::vector<Matrix4> toBone;  // matrices from the mesh's space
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
    std::vector<std::optional<Box>> boxes;  // by bone: around everything that the bone moves

    const DeviceObject& OnDevice(Device& device) const;
    // Without bones, with the first or the second uv of each vertex.
    const DeviceObject& ShapeOnDevice(Device& device, int uvIndex = 0) const;

   private:
    mutable DeviceObject object_, shape_, otherShape_;
  };

  // A material from the file: its picture and colour, and its notes as properties of the shader.
  struct Look {
    std::string name;
    std::unique_ptr<Material> material;
    std::unique_ptr<Texture> picture;
    bool oneSided = true;  // invisible from behind
  };

  struct Track {
    enum class What : uint8_t { Place, Turn, Size };

    int node = 0;
    What what = What::Place;
    bool jumps = false;  // to the next value, without blending
    std::vector<float> times;
    std::vector<Vector4> values;  // one for each time
  };
  struct Move {
    std::string name;
    float duration = 0;
    std::vector<Track> tracks;  // a node without a track stays at rest
    float speed = 0;            // metres per second that the figure moves forward in it
    Vector2 leap{0};            // the seconds between which the figure is moved to another place
  };

  std::vector<Node> nodes;
  std::vector<Skin> skins;
  std::vector<Mesh> meshes;
  std::vector<Look> looks;
  std::vector<Move> moves;

  // nullptr if the file is missing. If it is damaged: an empty model, and an error in the log.
  static std::unique_ptr<Model> FromFile(const std::string& name);

  // Large files take longer than a frame to load. Code that can wait calls this until it returns true: the
  // file is read in another thread meanwhile, and then Assets::Load finds the model at once.
  static bool IsReady(const std::string& name);

  bool isDamaged() const override { return nodes.empty(); }

  int FindNode(std::string_view name) const;  // -1 for none
  const Move* FindMove(std::string_view name) const;

  Pose Rest() const;

  // Applies a move to a pose, with a weight of share. The seconds are clamped to the move's length.
  static void Lay(const Move& move, float seconds, float share, Pose& pose);

  // Moves a pose towards another one, by share.
  static void Blend(const Pose& to, float share, Pose& pose);
};

}  // namespace engine
