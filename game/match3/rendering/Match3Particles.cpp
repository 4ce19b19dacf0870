#include "game/match3/rendering/Match3Particles.h"

#include <algorithm>

#include "engine/base/Static.h"
#include "game/match3/rendering/Match3ParticleSystem.h"

namespace QvMatch3 {
namespace {

struct Choice {
  int (*variant)() = nullptr;
};
Static<Choice> choice;

std::string InLowerCase(std::string_view text) {
  std::string lower(text);
  for (char& letter : lower) {
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  return lower;
}

template <class T>
bool Has(const std::vector<T>& list, const T& value) {
  return std::ranges::find(list, value) != list.end();
}

}  // namespace

void Match3Particles::LetChooseVariant(int (*variant)()) {
  choice->variant = variant;
}

// Pools.

bool Match3Particles::PieceCreatorPool::IsAcceptableForVariant(AbTestVariant variant) const {
  return abTestVariant == variant || Has(abTestVariantsList, variant);
}

const Match3Particles::ItemColorModifier* Match3Particles::PieceCreatorPool::GetModifier(
    ItemColor itemColor) const {
  auto found = std::ranges::find(itemColorModifiers, itemColor, &ItemColorModifier::itemColor);
  return found == itemColorModifiers.end() ? nullptr : &*found;
}

const std::vector<const Match3Particles::PieceCreatorPool*>& Match3Particles::GetPoolsForPositionType(
    PositionType positionType) {
  auto variant = static_cast<AbTestVariant>(choice->variant ? choice->variant() : 0);
  auto& pools = positionTypeFilteredPools_;
  pools.clear();
  for (const PieceCreatorPool& pool : pieceCreatorPools) {
    if (pool.type != positionType) continue;
    if (pool.IsAcceptableForVariant(variant)) {
      pools.insert(pools.begin(), &pool);
    } else if (pool.abTestVariant == AbTestVariant::Normal) {
      pools.push_back(&pool);
    }
  }
  return pools;
}

const Match3Particles::PieceCreatorPool* Match3Particles::GetPool(PositionType positionType) {
  auto& pools = GetPoolsForPositionType(positionType);
  return pools.empty() ? nullptr : pools.front();
}

const Match3Particles::PieceCreatorPool* Match3Particles::GetPool(PositionType positionType,
                                                                  ChipType chipType) {
  for (auto* pool : GetPoolsForPositionType(positionType)) {
    if (Has(pool->chipTypeList, chipType)) return pool;
  }
  return nullptr;
}

const Match3Particles::PieceCreatorPool* Match3Particles::GetPool(PositionType positionType,
                                                                  ChipType chipType, int level) {
  for (auto* pool : GetPoolsForPositionType(positionType)) {
    if (Has(pool->chipTypeList, chipType) && Has(pool->levelList, level)) return pool;
  }
  return nullptr;
}

const Match3Particles::PieceCreatorPool* Match3Particles::PoolFor(const ParticlesKind& kind) {
  if (!kind.chipType) return GetPool(kind.positionType);
  const PieceCreatorPool* pool = nullptr;
  if (kind.level) pool = GetPool(kind.positionType, *kind.chipType, *kind.level);
  return pool ? pool : GetPool(kind.positionType, *kind.chipType);
}

// Effects.

Object* Match3Particles::CreateParticles(Vector3 localPosition, const ParticlesKind& kind) {
  return disableParticles ? nullptr : Create(PoolFor(kind), localPosition, kind);
}

Object* Match3Particles::CreateParticles(Vector3 localPosition, PositionType positionType,
                                         const Quaternion& rotation) {
  Object* effect = CreateParticles(localPosition, {positionType});
  if (effect) effect->transform().SetRotation(rotation);
  return effect;
}

Object* Match3Particles::CreateParticlesWorld(Vector3 worldPosition, const ParticlesKind& kind) {
  const PieceCreatorPool* pool = PoolFor(kind);
  if (!pool || disableParticles) return nullptr;
  Vector3 local = pool->pool.parent ? pool->pool.parent->ToLocal(worldPosition) : worldPosition;
  return Create(pool, {local.x, local.y, 0}, kind);
}

Object* Match3Particles::Show(const EffectNews& news) {
  Object* effect = CreateParticles(news.localPosition, news.kind);
  if (effect && news.rotation != 0) effect->transform().Rotate({0, 0, news.rotation});
  if (effect && news.follows) travelling_.push_back({effect, news.follows});
  return effect;
}

void Match3Particles::Follow(const std::function<std::optional<Vector3>(int64_t number)>& placeOf) {
  std::erase_if(travelling_, [&](const Travelling& travelling) {
    if (!travelling.effect) return true;
    auto place = placeOf(travelling.follows);
    if (place) {
      travelling.effect->transform().SetPosition(*place);
      return false;
    }
    if (auto* particles = travelling.effect->Get<Match3ParticleSystem>()) particles->LetFade();
    return true;
  });
}

Object* Match3Particles::Create(const PieceCreatorPool* pool, Vector3 localPosition,
                                const ParticlesKind& kind) {
  Object* effect = pool ? pool->pool.Instantiate() : nullptr;
  if (!effect) return nullptr;
  effect->transform().SetLocalPosition(localPosition);
  if (auto* particles = effect->Get<Match3ParticleSystem>()) particles->StartParticleSystems();
  if (kind.chipType && !kind.level) {
    if (auto* modifier = pool->GetModifier(kind.itemColor)) modifier->Apply(*effect);
  }
  effect->SetActive(true);
  return effect;
}

void Match3Particles::ItemColorModifier::Apply(Object& effect) const {
  auto* all = effect.Get<Match3ParticleSystem>();
  if (!modifyColor || !all) return;
  const std::string marker = "_itemcolor_", own = marker + InLowerCase(engine::ToText(itemColor));
  for (auto& particles : all->GetAllParticleSystems()) {
    std::string name = InLowerCase(particles->object().name);
    if (name.find(marker) != std::string::npos) {
      particles->object().SetActive(name.find(own) != std::string::npos);
    }
    if (name.ends_with("ignore")) continue;
    particles->startColor.min = colorMin;
    particles->startColor.max = colorMax;
  }
}

}  // namespace QvMatch3
