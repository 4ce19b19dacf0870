#include "game/match3/rendering/BoardMeshes.h"

#include "engine/scene/Object.h"
#include "game/match3/rendering/BoardOverlays.h"
#include "game/match3/rendering/ClothDemo.h"
#include "game/match3/rendering/MeshRendererDemo.h"
#include "game/match3/rendering/SlotsRendererPool.h"
#include "game/match3/rendering/SolidPieceRenderer.h"
#include "game/match3/rendering/SquareClothRenderer.h"
#include "game/match3/rendering/TiledSpriteRenderer.h"
#include "game/match3/rendering/TilesRenderer.h"

namespace QvMatch3 {

void RegisterBoardMeshes() {
  Register<BorderTilemap>();
  Register<BorderTilemapRenderer>();
  Register<BubbleSlotsBorderRenderer>();
  Register<BubblesBoxFloorRenderer>();
  Register<ChocolateBorderRenderer>();
  Register<ClothDemo>();
  Register<ColorSlotsBorderRenderer>();
  Register<HiddenElementBorderRenderer>();
  Register<HintFrame>();
  Register<MeshRendererDemo>();
  Register<SlotsRendererPool>();
  Register<SnowCoverBorderRenderer>();
  Register<SoftBodies>();
  Register<SolidPieceRenderer>();
  Register<SquareClothRenderer>();
  Register<TiledSpriteRenderer>();
  Register<TilesBorderRenderer>();
  Register<TilesFrame>();
  Register<TilesRenderer>();
  Register<TutorialSlotHighlighter>();
}

}  // namespace QvMatch3
