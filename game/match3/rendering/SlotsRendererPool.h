// Frames for whoever wants to show some cells for a while, such as hints. They are used again.
#pragma once

#include "game/match3/rendering/TilesBorderRenderer.h"

namespace QvMatch3 {

class SlotsRendererPool : public Component {
 public:
  Ref<Object> parent;  // of new ones; none: where the template is
  Ref<Object> prefab;  // the template, hidden, with a TilesBorderRenderer
  bool resetScale = true, resetPosition = true;

  TilesBorderRenderer* Next();  // shown; none without a template
  void ReturnRenderer(TilesBorderRenderer* renderer);

  FIELDS(parent, prefab, resetScale, resetPosition)

 private:
  std::vector<Ref<TilesBorderRenderer>> availableBorderRenderers_;

  TilesBorderRenderer* Create() const;
};

}  // namespace QvMatch3
