#include "game/match3/rendering/SlotsRendererPool.h"

#include <algorithm>

#include "engine/scene/Object.h"

namespace QvMatch3 {

TilesBorderRenderer* SlotsRendererPool::Next() {
  TilesBorderRenderer* renderer = nullptr;
  while (!renderer && !availableBorderRenderers_.empty()) {  // one may have been destroyed meanwhile
    renderer = availableBorderRenderers_.back();
    availableBorderRenderers_.pop_back();
  }
  if (!renderer) renderer = Create();
  if (renderer) renderer->object().SetActive(true);
  return renderer;
}

void SlotsRendererPool::ReturnRenderer(TilesBorderRenderer* renderer) {
  if (!renderer || std::ranges::count(availableBorderRenderers_, renderer, &Ref<TilesBorderRenderer>::get))
    return;
  renderer->object().SetActive(false);
  availableBorderRenderers_.push_back(renderer);
}

TilesBorderRenderer* SlotsRendererPool::Create() const {
  if (!prefab) return nullptr;
  Object* copy = prefab->Copy(parent ? parent.get() : prefab->parent(), false);
  if (resetScale) copy->transform().SetLocalScale(Vector3(1));
  if (resetPosition) copy->transform().SetLocalPosition(Vector3(0));
  return copy->Get<TilesBorderRenderer>();
}

}  // namespace QvMatch3
