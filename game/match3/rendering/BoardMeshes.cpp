#include "game/match3/rendering/BoardMeshes.h"

#include "engine/scene/Object.h"
#include "game/match3/rendering/BoardOverlays.h"
#include "game/match3/rendering/ClothDemo.h"
#include "game/match3/rendering/SlotsRendererPool.h"
#include "game/match3/rendering/SolidPieceRenderer.h"
#include "game/match3/rendering/SquareClothRenderer.h"

namespace QvMatch3 {

void RegisterBoardMeshes() {
  Register<BorderTilemap>();
  Register<BorderTilemapRenderer>();
  Register<BubbleSlotsBorderRenderer>();
  Register<ClothDemo>();
  Register<HiddenElementBorderRenderer>();
  Register<HintFrame>();
  Register<SlotsRendererPool>();
  Register<SnowCoverBorderRenderer>();
  Register<SoftBodies>();
  Register<SolidPieceRenderer>();
  Register<SquareClothRenderer>();
  Register<TilesBorderRenderer>();
  Register<TilesFrame>();
  Register<TutorialSlotHighlighter>();
}

}  // namespace QvMatch3
