#include "game/match3/rendering/Rendering.h"

#include "game/match3/rendering/BoardEffects.h"
#include "game/match3/rendering/BoardMeshes.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/Flights.h"
#include "game/match3/rendering/MultiLayerItemBehaviour.h"
#include "game/match3/rendering/PieceLooks.h"
#include "game/match3/rendering/PlayerInputFollower.h"
#include "game/match3/rendering/SlotLightBehaviour.h"
#include "game/match3/rendering/Ways.h"

namespace QvMatch3 {

void RegisterRendering() {
  RegisterBoardMeshes();
  RegisterBoardEffects();
  Register<BoardView>();
  Register<BurriedElementBehaviour>();
  Register<CarpetSpreadBehaviour>();
  Register<ChipBehaviour>();
  Register<ConveyorBeltBehaviour>();
  Register<FlyingSaucerBehaviour>();
  Register<FrameCut>();
  Register<GrowingElementBehaviour>();
  Register<HammerAnimationBehaviour>();
  Register<IceBehaviour>();
  Register<JumpRampBehaviour>();
  Register<MagicHatBehaviour>();
  Register<MissileBehaviour>();
  Register<MonsterElementBehaviour>();
  Register<MultiLayerItemBehaviour>();
  Register<PipeBehaviour>();
  Register<PlayerInputFollower>();
  Register<PowerupBehaviour>();
  Register<RocketPieceBehaviour>();
  Register<RunningStrip>();
  Register<SlotLightBehaviour>();
  Register<SpecialGeneratorBehaviour>();
  Register<TransformBehaviour>();
  Register<WallBehaviour>();
}

}  // namespace QvMatch3
