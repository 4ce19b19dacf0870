#include "engine/model/Shape.h"

#include "engine/base/Static.h"
#include "engine/scene/Object.h"

namespace engine {
namespace {

Static<std::vector<Shape*>> active;

}  // namespace

const std::vector<Shape*>& Shape::All() {
  return *active;
}

void Shape::OnEnabled() {
  active->push_back(this);
}
void Shape::OnDisabled() {
  std::erase(*active, this);
}

const Model::Mesh* Shape::Mesh() const {
  const auto place = static_cast<size_t>(mesh);
  return model && place < model->meshes.size() ? &model->meshes[place] : nullptr;
}

size_t Shape::Parts() const {
  const Model::Mesh* shown = Mesh();
  return shown ? shown->parts.size() : 0;
}

const Model::Look& Shape::LookOf(size_t part) const {
  return model->looks[static_cast<size_t>(Mesh()->parts[part].material)];
}

Material& Shape::MaterialOf(size_t part) const {
  if (part < own_.size() && own_[part]) return *own_[part];
  if (part < materials.size() && materials[part]) return *materials[part];
  return *LookOf(part).material;
}

void Shape::SetMaterial(size_t part, Material* material) {
  if (part < own_.size()) own_[part].reset();
  if (part >= materials.size()) materials.resize(part + 1);
  materials[part] = material;
}

bool Shape::IsGlass(size_t part) const {
  return MaterialOf(part).GetFloat("clear") > 0;
}

Material& Shape::OwnMaterial(size_t part) {
  if (part >= own_.size()) own_.resize(part + 1);
  if (!own_[part]) own_[part] = MaterialOf(part).Copy();
  return *own_[part];
}

Shape::Ball Shape::Around() const {
  const Model::Mesh* shown = Mesh();
  if (!shown || shown->boxes.empty() || !shown->boxes.front()) return {};
  const Model::Box& box = *shown->boxes.front();
  const Matrix4& toWorld = transform().LocalToWorld();
  float largest = 0;
  for (int axis : {0, 1, 2}) largest = std::max(largest, glm::length(Vector3(toWorld[axis])));
  return {transform().ToWorld((box.low + box.high) / 2.0f), glm::length(box.high - box.low) / 2 * largest};
}

bool Shape::IsThereFor(Vector3 eye) const {
  const Vector3 place = transform().Position();
  return !isScenery || place.x * eye.x + place.z * eye.z <= 0;
}

}  // namespace engine
