#include "game/rooms/character/DecoratingScene3DSetup.h"

#include <algorithm>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/World.h"
#include "game/rooms/character/RoomSpace.h"

namespace {

using VisualObject = DecoratingScene3DSetup::VisualObject;

std::string Lower(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) {
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  return lower;
}

const Mesh* MeshOf(const Object& node) {
  auto* filter = node.Get<MeshFilter>();
  return filter ? filter->mesh.get() : nullptr;
}

// Reads one thing as the camera sees it.
class Reading {
 public:
  Reading(const Camera* camera, VisualObject& thing) : thing_(thing) {
    if (!camera) return;
    view_ = camera->view();
    eye_ = camera->transform().Position();
    forward_ = Vector3(camera->transform().LocalToWorld()[2]);
  }

  void Fill(Object& node) {
    for (Object* child : node.children()) {
      const std::string name = Lower(child->name);
      if (name.starts_with("data")) Fill(*child);
      if (name.ends_with("_collision")) {
        thing_.collisionRoot = child;
        AddCollision(*child, nullptr);
      }
      if (name.ends_with("_dashbox")) {
        thing_.dashboxRoot = child;
        AddOutlines(*child);
      }
      if (name.ends_with("_pivot")) {
        for (Object* pivot : child->children()) {
          thing_.pivotConfig.pivots.push_back({pivot->name, Seen(pivot->transform().Position())});
        }
      }
    }
  }

 private:
  VisualObject& thing_;
  View view_;
  Vector3 eye_{0}, forward_{0, 0, 1};

  Vector3 Seen(Vector3 place) const {
    const Vector3 seen = view_.ToScreen(place);
    return {seen.x, seen.z < 0 ? -seen.y : seen.y, seen.z};
  }

  // named is the index of the named set that the node belongs to. For the root it is null: each of its
  // children begins a set.
  void AddCollision(const Object& node, const size_t* named) {
    if (const Mesh* mesh = MeshOf(node)) {
      for (size_t corner = 0; corner + 2 < mesh->triangles.size(); corner += 3) {
        const auto triangle = SeenFromFront(*mesh, &mesh->triangles[corner], node.transform());
        if (!triangle) continue;
        thing_.collisionConfig.triangles.push_back(*triangle);
        if (named) thing_.namedCollisionConfigs[*named].collisionConfig.triangles.push_back(*triangle);
      }
    }
    for (const Object* child : node.children()) {
      const size_t own = thing_.namedCollisionConfigs.size();
      if (!named) thing_.namedCollisionConfigs.push_back({child->name, {}});
      AddCollision(*child, named ? named : &own);
    }
  }

  std::optional<DecoratingScene3DSetup::CollisionConfig::Triangle> SeenFromFront(
      const Mesh& mesh, const uint32_t* corners, const Transform& node) const {
    Vector3 places[3], seen[3];
    for (int i : {0, 1, 2}) {
      places[i] = node.ToWorld(mesh.vertices[corners[i]].position);
      seen[i] = Vector3(Vector2(Seen(places[i])), glm::dot(places[i] - eye_, forward_));
    }
    const Vector3 normal = glm::cross(places[1] - places[0], places[2] - places[0]);
    if (normal == Vector3(0) || glm::dot(places[0] - eye_, normal) > 0) return {};
    const Vector3 middle = (places[0] + places[1] + places[2]) / 3.0f;
    return {{glm::dot(middle - eye_, forward_), seen[0], seen[1], seen[2]}};
  }

  void AddOutlines(const Object& node) {
    if (const Mesh* mesh = MeshOf(node)) {
      auto& shape = thing_.dashboxConfig.shapes.emplace_back();
      for (const Vertex& vertex : mesh->vertices) {
        shape.emplace_back(Seen(node.transform().ToWorld(vertex.position)));
      }
    }
    for (const Object* child : node.children()) AddOutlines(*child);
  }
};

// A box from its eight corners, its faces outward.
std::shared_ptr<Mesh> BoxOf(const Json& corners) {
  static constexpr uint32_t faces[][3] = {{0, 1, 2}, {0, 2, 3}, {4, 5, 6}, {4, 6, 7}, {0, 1, 5}, {0, 5, 4},
                                          {2, 3, 7}, {2, 7, 6}, {0, 3, 7}, {0, 7, 4}, {1, 2, 6}, {1, 6, 5}};
  auto mesh = std::make_shared<Mesh>();
  Vector3 middle{0};
  for (size_t i = 0; i < 8; ++i) {
    mesh->vertices.push_back({.position = RoomSpace::Place(corners.at(i))});
    middle += mesh->vertices.back().position / 8.0f;
  }
  for (const auto& face : faces) {
    auto [a, b, c] = std::to_array(face);
    const auto at = [&](uint32_t corner) { return mesh->vertices[corner].position; };
    if (glm::dot(glm::cross(at(b) - at(a), at(c) - at(a)), at(a) - middle) < 0) std::swap(b, c);
    mesh->triangles.insert(mesh->triangles.end(), {a, b, c});
  }
  return mesh;
}

}  // namespace

DecoratingScene3DSetup* DecoratingScene3DSetup::Build(const std::string& room, float pictureHeight,
                                                      Object* parent) {
  const std::string file = Concat("pictures/rooms/", room, "/room.json");
  Object* root = World::Create("Room3D", parent);
  root->SetActive(false);
  auto* setup = root->Add<DecoratingScene3DSetup>();
  try {
    const Json stored = ParseJson(Content::Read(file).value_or(""));
    const Json& taken = stored.at("camera");
    auto* camera = World::Create("camera", root)->Add<Camera>();
    camera->perspective = true;
    camera->nearest = 1;
    camera->farthest = 100;
    const float seen = pictureHeight / stored.at("height").get<float>();  // relative to the camera's picture
    camera->fieldOfView = glm::degrees(2 * std::atan(std::tan(taken.at("angle").get<float>() / 2) * seen));
    camera->transform().SetLocalPosition(RoomSpace::PlaceOf(taken.at("matrix")));
    camera->transform().SetLocalRotation(RoomSpace::TurnOf(taken.at("matrix")));
    setup->lamp = RoomSpace::Place(taken.at("lamp"));
    setup->places.emplace(stored);

    for (const auto& [name, item] : stored.at("items").items()) {
      if (item.at("boxes").empty()) continue;
      Object* shape = World::Create(name + "_collision", World::Create(name, root));
      for (const Json& box : item.at("boxes"))
        World::Create("box", shape)->Add<MeshFilter>()->mesh = BoxOf(box);
    }
  } catch (const std::exception& mistake) {
    Log::Error(file, ": ", mistake.what());
    root->Destroy();
    return nullptr;
  }
  setup->Init();
  return setup;
}

void DecoratingScene3DSetup::Init() {
  visualObjectList.clear();
  for (Object* child : object().children()) {
    if (Lower(child->name).find("camera") != std::string::npos) continue;
    VisualObject& thing = visualObjectList.emplace_back();
    thing.name = child->name;
    thing.rootTransform = child;
    Reading(FindMainCamera(), thing).Fill(*child);
  }
}

const VisualObject* DecoratingScene3DSetup::GetForName(std::string_view name) const {
  const auto found = std::ranges::find_if(
      visualObjectList, [&](const VisualObject& thing) { return Lower(thing.name) == Lower(name); });
  return found == visualObjectList.end() ? nullptr : &*found;
}
