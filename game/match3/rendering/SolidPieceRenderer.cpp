#include "game/match3/rendering/SolidPieceRenderer.h"

#include "engine/scene/Object.h"

namespace QvMatch3 {

// Two kinds may share an object. So all objects of other kinds are hidden first; then this kind's object is
// shown and rotated.
void SolidPieceRenderer::Init(ChipType chipType) {
  for (const ChipTypeSettings& look : chipTypeSettings) {
    if (look.obj && look.chipType != chipType) look.obj->SetActive(false);
  }
  for (const ChipTypeSettings& look : chipTypeSettings) {
    if (!look.obj || look.chipType != chipType) continue;
    look.obj->SetActive(true);
    look.obj->transform().SetLocalEuler(look.rotation);
  }
}

void SolidPieceRenderer::UpdateLook(bool hasBoxes) {
  for (Object* box : boxSprites) {
    if (box) box->SetActive(hasBoxes);
  }
}

}  // namespace QvMatch3
