// Sparks that cover a whole thing after it was bought or got another look.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/rooms/scene/VisualObjectBehaviour.h"

class VisualObjectParticles : public Component {
 public:
  enum class PositionType : int32_t { ChangeSuccess, BuySuccess };

  struct PieceCreatorPool {
    PositionType type = PositionType::ChangeSuccess;
    ComponentPool pool;

    FIELDS(type, pool)
  };

  std::vector<PieceCreatorPool> pieceCreatorPools;

  void CreateParticles(PositionType positionType, Object& parent, VisualObjectBehaviour& thing);

  FIELDS(pieceCreatorPools)
};
