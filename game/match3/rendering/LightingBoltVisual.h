// Shows one bolt of the board. It is on the top object of its template, which is placed in the board's space.
#pragma once

#include "engine/draw/Lightning.h"
#include "game/match3/board/LightingBolt.h"

namespace QvMatch3 {

class LightingBoltVisual : public Component {
 public:
  Ref<Lightning> bolt;  // whatever is attached to its ends moves with them
  Ref<Object> particleTransform;

  void Show(const LightingBolt& shown);  // once a frame
  void HideParticle();

  FIELDS(bolt, particleTransform)
};

}  // namespace QvMatch3
