// Creates the effects of a board. A list in content says which template is used on which occasion. An effect
// is a fresh copy, which removes itself (Match3ParticleSystem.h).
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

    // An object with "_itemcolor_" in its name is shown only if this colour's name follows. Objects whose
    // names end with "ignore" keep their colours. Upper and lower case are the same.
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

  // Each returns the new effect, which is active, or null if there is no template for it or effects are
  // disabled. localPosition is in the board's space.
  Object* CreateParticles(Vector3 localPosition, const ParticlesKind& kind);
  Object* CreateParticles(Vector3 localPosition, PositionType positionType, const Quaternion& rotation);
  Object* CreateParticlesWorld(Vector3 worldPosition, const ParticlesKind& kind);

  // Shows what the rules ask for. If the effect travels with something, Follow moves it along.
  Object* Show(const EffectNews& news);

  // Call it once a frame, after all pieces have been moved. placeOf returns where in the world the thing with
  // that number is shown. Once the thing is gone it returns nothing, and the effects fade out.
  void Follow(const std::function<std::optional<Vector3>(int64_t number)>& placeOf);

  // Returns the pools for an occasion, the preferred one first: those for the running variant in reverse
  // order, then those for no variant. The list is valid until the next call.
  const std::vector<const PieceCreatorPool*>& GetPoolsForPositionType(PositionType positionType);
  const PieceCreatorPool* GetPool(PositionType positionType);
  const PieceCreatorPool* GetPool(PositionType positionType, ChipType chipType);
  const PieceCreatorPool* GetPool(PositionType positionType, ChipType chipType, int level);

  // Sets the function that tells which variant of an experiment runs. Without one it is Normal.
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
