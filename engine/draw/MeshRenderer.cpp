#include "engine/draw/MeshRenderer.h"

#include "engine/scene/Object.h"

namespace engine {

void MeshRenderer::BuildMesh(MeshBuilder& mesh) {
  auto* filter = object().Get<MeshFilter>();
  if (filter && filter->mesh) mesh.Add(*filter->mesh);
}

}  // namespace engine
