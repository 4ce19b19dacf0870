#include "game/rooms/scene/VisualObjectParticles.h"

#include <algorithm>

#include "game/match3/rendering/Match3ParticleSystem.h"

void VisualObjectParticles::CreateParticles(PositionType positionType, Object& parent,
                                            VisualObjectBehaviour& thing) {
  const auto* look = thing.activeVariation();
  const auto found = std::ranges::find(pieceCreatorPools, positionType, &PieceCreatorPool::type);
  if (!look || found == pieceCreatorPools.end()) return;
  for (VisualSprite* layer : look->sprites) {
    if (layer->visualSprite.isShadow || !layer->spriteRenderer) continue;
    Object* effect = found->pool.templateObject ? found->pool.templateObject->Copy(&parent, false) : nullptr;
    auto* systems = effect ? effect->Get<QvMatch3::Match3ParticleSystem>() : nullptr;
    if (!systems) continue;
    const SpriteRenderer& shape = *layer->spriteRenderer;
    const Transform& room = thing.transform();  // not the layer, which may still be growing to its size
    effect->transform().SetPosition(room.ToWorld(layer->visualSprite.spritePosition()));
    for (ParticleSystem* system : systems->GetAllParticleSystems()) {
      const Vector3 scale = room.WorldScale() / system->transform().WorldScale();
      system->area = Vector2(layer->visualSprite.width(), layer->visualSprite.height()) * Vector2(scale);
      system->shape = shape.texture();
      system->sortingLayer = shape.sortingLayer;
      system->sortingOrder = shape.sortingOrder + 1;
    }
    systems->StartParticleSystems();
    effect->SetActive(true);
  }
}
