// Shows one bolt of the board. On the top of its template, which stands in the board's space.
#pragma once

#include "engine/draw/Lightning.h"
#include "game/match3/board/LightingBolt.h"

namespace QvMatch3 {

class LightingBoltVisual : public Component {
 public:
  Ref<Lightning> bolt;  // what hangs on its ends goes along with them
  Ref<Object> particleTransform;

  void Show(const LightingBolt& shown);  // once a frame
  void HideParticle();

  FIELDS(bolt, particleTransform)
};

}  // namespace QvMatch3
