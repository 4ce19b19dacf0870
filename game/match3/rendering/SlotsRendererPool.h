// Lends out frames that mark cells for a while, such as those of a hint. Returned frames are used again.
#pragma once

#include "game/match3/rendering/TilesBorderRenderer.h"

namespace QvMatch3 {

class SlotsRendererPool : public Component {
 public:
  Ref<Object> parent;  // of new frames; null: the template's parent
  Ref<Object> prefab;  // the template, hidden, with a TilesBorderRenderer
  bool resetScale = true, resetPosition = true;

  TilesBorderRenderer* Next();  // active; null without a template
  void ReturnRenderer(TilesBorderRenderer* renderer);

  FIELDS(parent, prefab, resetScale, resetPosition)

 private:
  std::vector<Ref<TilesBorderRenderer>> availableBorderRenderers_;

  TilesBorderRenderer* Create() const;
};

}  // namespace QvMatch3
