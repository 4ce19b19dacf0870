#include "game/rooms/character/CharacterShadow.h"

#include "engine/scene/Object.h"

Model* CharacterShadow::Shape() {
  static constexpr const char* name = "a character's shadow";
  if (Model* known = Assets::Load<Model>(name)) return known;
  auto model = std::make_unique<Model>();
  model->nodes.emplace_back().mesh = 0;
  Model::Look& look = model->looks.emplace_back();
  look.material = std::make_unique<Material>();
  look.material->shader = "Blot";
  look.material->color = {0.165f, 0.059f, 0.18f, 0.62f};
  look.material->depth = true;
  Model::Mesh& mesh = model->meshes.emplace_back();
  mesh.parts.push_back({0, 0, 6});
  mesh.boxes.push_back(Model::Box{{-1, 0, -1}, {1, 0, 1}});
  for (const Vector2 corner : {Vector2(-1, -1), {1, -1}, {1, 1}, {-1, 1}}) {
    mesh.solid.vertices.push_back({.position = {corner.x, 0, corner.y}, .normal = {0, 1, 0}, .uv = corner});
  }
  mesh.solid.triangles = {0, 1, 2, 0, 2, 3};
  return Assets::Add(name, std::move(model));
}

void CharacterShadow::OnLateFrame() {
  const Transform& character = object().parent()->transform();
  const Vector3 place = character.Position();
  const bool sits = place.y > leastSeat;
  transform().SetLocalScale(Vector3(sits ? onSeat : onFloor));
  transform().SetPosition(sits ? character.ToWorld(belowSeated) : Vector3(place.x, 0, place.z) + besideFeet);
}
