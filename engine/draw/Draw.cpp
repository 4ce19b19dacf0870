#include "engine/draw/Draw.h"

#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SortingLayers.h"
#include "engine/draw/SpriteRenderer.h"

namespace engine {

void RegisterDraw() {
  Register<Camera>();
  Register<Material>();
  Register<MeshFilter>();
  Register<MeshRenderer>();
  Register<SortingLayers>();
  Register<SpriteRenderer>();
}

}  // namespace engine
