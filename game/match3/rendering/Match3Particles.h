// Makes the effects of a board: a list in content says which template each occasion gets. An effect is a
// fresh copy, which removes itself (Match3ParticleSystem.h).
#pragma once

#include <functional>
#include <optional>

#include "game/core/ComponentPool.h"
#include "game/match3/play/GameNews.h"

namespace QvMatch3 {

class Match3Particles : public Component {
 public:
  // Gives an effect the colour of the piece that it comes from.
  struct ItemColorModifier {
    ItemColor itemColor = ItemColor::Unknown;
    bool modifyColor = false;
    Color colorMin, colorMax;

    // Of objects whose names have "_itemcolor_" in them, only those with this colour's name behind it are
    // shown; those whose names end with "ignore" keep their colours. Capital letters don't count.
    void Apply(Object& effect) const;

    FIELDS(itemColor, modifyColor, colorMin, colorMax)
  };

  struct PieceCreatorPool {
    enum class AbTestVariant : int32_t { Normal, CandyType, CandyAnimType, BurriedTest, VariantChipTest };

    PositionType type = PositionType::OnDestroyChip;
    AbTestVariant abTestVariant = AbTestVariant::Normal;
    std::vector<AbTestVariant> abTestVariantsList;
    std::vector<ChipType> chipTypeList;
    std::vector<int> levelList;
    std::vector<ItemColorModifier> itemColorModifiers;
    ComponentPool pool;

    bool IsAcceptableForVariant(AbTestVariant variant) const;
    const ItemColorModifier* GetModifier(ItemColor itemColor) const;

    FIELDS(type, abTestVariant, abTestVariantsList, chipTypeList, levelList, itemColorModifiers, pool)
  };
  using AbTestVariant = PieceCreatorPool::AbTestVariant;

  bool disableParticles = false;
  std::vector<PieceCreatorPool> pieceCreatorPools;

  // Each answers the new effect, which is active; none when there is no template for it, or when disabled.
  // Places are the board's.
  Object* CreateParticles(Vector3 localPosition, const ParticlesKind& kind);
  Object* CreateParticles(Vector3 localPosition, PositionType positionType, const Quaternion& rotation);
  Object* CreateParticlesWorld(Vector3 worldPosition, const ParticlesKind& kind);

  // What the rules ask for. If it travels with something, Follow takes it along.
  Object* Show(const EffectNews& news);

  // Once a frame, when all pieces stand where they are drawn. placeOf: where in the world the thing with that
  // number is shown; none once it has gone, and then its effects fade.
  void Follow(const std::function<std::optional<Vector3>(int64_t number)>& placeOf);

  // The pools for an occasion, the one to take first. The list holds until the next question.
  //
  // Those made for the running variant come first, the last of them in front; then those for no variant.
  const std::vector<const PieceCreatorPool*>& GetPoolsForPositionType(PositionType positionType);
  const PieceCreatorPool* GetPool(PositionType positionType);
  const PieceCreatorPool* GetPool(PositionType positionType, ChipType chipType);
  const PieceCreatorPool* GetPool(PositionType positionType, ChipType chipType, int level);

  // Which variant runs: an experiment's answer. Without a choice it is Normal.
  static void LetChooseVariant(int (*variant)());

  FIELDS(disableParticles, pieceCreatorPools)

 private:
  struct Travelling {
    Ref<Object> effect;
    int64_t follows;
  };

  std::vector<const PieceCreatorPool*> positionTypeFilteredPools_;
  std::vector<Travelling> travelling_;

  const PieceCreatorPool* PoolFor(const ParticlesKind& kind);
  Object* Create(const PieceCreatorPool* pool, Vector3 localPosition, const ParticlesKind& kind);
};

}  // namespace QvMatch3
