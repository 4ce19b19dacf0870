#include "engine/draw/Draw.h"

#include "engine/draw/Camera.h"
#include "engine/draw/CameraShaker.h"
#include "engine/draw/Lightning.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/PicturesAhead.h"
#include "engine/draw/SortingLayers.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Trail.h"

namespace engine {

void RegisterDraw() {
  Register<Camera>();
  Register<CameraShaker>();
  Register<Lightning>();
  Register<Material>();
  Register<MeshFilter>();
  Register<MeshRenderer>();
  Register<ParticleSystem>();
  Register<PicturesAhead>();
  Register<SortingLayers>();
  Register<SpriteRenderer>();
  Register<Trail>();
}

}  // namespace engine
