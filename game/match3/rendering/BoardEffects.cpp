#include "game/match3/rendering/BoardEffects.h"

#include "game/match3/rendering/LightingBolts.h"
#include "game/match3/rendering/Match3ParticleSystem.h"
#include "game/match3/rendering/Match3Particles.h"

namespace QvMatch3 {

void RegisterBoardEffects() {
  Register<LightingBolts>();
  Register<LightingBoltVisual>();
  Register<Match3Particles>();
  Register<Match3ParticleSystem>();
}

}  // namespace QvMatch3
