#include "game/rooms/character/CharacterVisualObjectBehaviour.h"

#include <algorithm>
#include <utility>

#include "engine/draw/MeshRenderer.h"

namespace {

// Adds a mesh to a shape, in world coordinates, and returns its middle.
Vector3 Add(const Mesh& mesh, const Transform& node, Solid& shape) {
  const auto first = static_cast<uint32_t>(shape.vertices.size());
  Vector3 low(INFINITY), high(-INFINITY);
  for (const Vertex& vertex : mesh.vertices) {
    const Vector3 place = node.ToWorld(vertex.position);
    shape.vertices.push_back({.position = place});
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  for (uint32_t corner : mesh.triangles) shape.triangles.push_back(first + corner);
  return (low + high) / 2.0f;
}

}  // namespace

void CharacterVisualObjectBehaviour::Init(VisualObjectBehaviour& thing,
                                          const DecoratingScene3DSetup::VisualObject* shape,
                                          ModelPicture& picture) {
  visualObjectBeh = &thing;
  if (!shape || !shape->collisionRoot) return;
  picture_ = &picture;
  ModelPicture::Occluder& occluder = picture.occluders.emplace_back();
  stencilIndex = static_cast<int>(picture.occluders.size());
  int meshes = 0;
  for (const MeshFilter* part : shape->collisionRoot->GetAllBelow<MeshFilter>()) {
    if (!part->mesh || part->mesh->vertices.empty()) continue;
    lookAtPosition += Add(*part->mesh, part->transform(), occluder.shape.solid);
    ++meshes;
  }
  isLookAtPositionDefined = meshes > 0;
  if (meshes > 0) lookAtPosition /= static_cast<float>(meshes);
}

void CharacterVisualObjectBehaviour::ShowGlobalVariation(int variationIndex) {
  if (std::exchange(shown_, variationIndex) == variationIndex || !picture_ || !visualObjectBeh) return;
  auto& layers = picture_->occluders[static_cast<size_t>(stencilIndex) - 1].layers;
  layers.clear();
  picture_->Redraw();
  const auto& looks = visualObjectBeh->allVariations;
  if (variationIndex < 0 || variationIndex >= std::ssize(looks)) return;
  for (const auto& layer : looks[static_cast<size_t>(variationIndex)]->variation.sprites) {
    if (layer.isShadow || !layer.sprite) continue;
    layers.push_back({layer.sprite,
                      {static_cast<float>(layer.left), static_cast<float>(-layer.top),
                       static_cast<float>(layer.width()), static_cast<float>(layer.height())}});
  }
}

void CharacterVisualObjectBehaviour::Follow() {
  if (!visualObjectBeh) return Hide();
  const auto& looks = visualObjectBeh->allVariations;
  const auto seen = std::ranges::find_if(looks, [](auto& look) { return look->object().activeSelf(); });
  ShowGlobalVariation(seen == looks.end() ? -1 : static_cast<int>(seen - looks.begin()));
}
