#include "game/match3/rendering/BoardOverlays.h"

#include "engine/base/Clock.h"
#include "game/match3/actions/ShowPotentialMatchAction.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/LayeredBlockers.h"

namespace QvMatch3 {
namespace {

// Turns a test for slots into one for cells.
template <class Test>
auto WhereSlot(const Match3Board& board, Test test) {
  return [&board, test](IntVector2 cell) {
    const Slot* slot = board.GetSlot(cell);
    return slot && test(*slot);
  };
}

template <class Blocker>
bool Holds(const Slot& slot) {
  return slot.GetSlotComponent<Blocker>();
}

// Finds a running hint or tutorial. The board doesn't wait for these actions.
template <class Action>
const Action* Running(const Match3Board& board) {
  for (const BoardAction* action : board.nonChangeStateActionMenager.actions) {
    auto* found = dynamic_cast<const Action*>(action);
    if (found && found->isAlive) return found;
  }
  return nullptr;
}

}  // namespace

void FramedOverlay::Render(const Match3Board& board) {
  auto isCovered = [this](const Slot& slot) { return IsCovered(slot); };
  if (frame && slots_.Update(board, WhereSlot(board, isCovered))) ShowOver(slots_);
}

void FramedOverlay::ShowOver(CoveredSlots& slots) {
  frame->Show(slots);
  frame->object().SetActive(slots.count() > 0);
}

bool TutorialSlotHighlighter::IsCovered(const Slot& slot) const {
  auto* tutorial = Running<ShowTutorialMaskAction>(*slot.board);
  return tutorial ? Contains(tutorial->cells(), slot.position) : slot.board->isPowerupSelectionActive;
}

// While the sheet fades out, its opening stays as it was.
void TutorialSlotHighlighter::ShowOver(CoveredSlots& slots) {
  isWanted_ = slots.count() > 0;
  if (isWanted_ || !sheet) FramedOverlay::ShowOver(slots);
}

void TutorialSlotHighlighter::Render(const Match3Board& board) {
  FramedOverlay::Render(board);
  if (!frame || !sheet || !frame->object().activeSelf()) return;
  const float step = fadeDuration > 0 ? Clock::FrameTime() / fadeDuration : 1;
  sheet->alpha = Clamp01(sheet->alpha + (isWanted_ ? step : -step));
  if (!isWanted_ && sheet->alpha == 0) frame->object().SetActive(false);
}

void HintFrame::Render(const Match3Board& board) {
  auto* hint = Running<ShowPotentialMatchAction>(board);
  auto isFramed = [&](IntVector2 cell) { return hint && Contains(hint->framedCells(), cell); };
  if (!slotsRendererPool || !slots_.Update(board, isFramed)) return;
  slotsRendererPool->ReturnRenderer(border_);
  border_ = slots_.count() ? slotsRendererPool->Next() : nullptr;
  if (border_) border_->ShowBorderOnLevel(slots_);
}

void BubbleSlotsBorderRenderer::Render(const Match3Board& board) {
  bool changed = slots_.Update(board, WhereSlot(board, Holds<BubblesPieceBlocker>));
  if (changed && tilemapRenderer) tilemapRenderer->ShowBorder(slots_);
}

void SnowCoverBorderRenderer::Render(const Match3Board& board) {
  snow_.Render(levelRenderer, board, WhereSlot(board, Holds<SnowCover>));
}

void HiddenElementBorderRenderer::Render(const Match3Board& board) {
  auto hasSlate = [&](int minLevel) {
    return WhereSlot(board, [minLevel](const Slot& slot) {
      auto* slate = slot.GetSlotComponent<SlotColorSlate>();
      return slate && slate->blockerLevel() >= minLevel;
    });
  };
  auto isHole = [&](IntVector2 cell) { return board.burriedElements->ContainsPosition(cell); };
  if (useHole) hole_.Render(holeRenderer, board, isHole);
  level1_.Render(level1Renderer, board, hasSlate(1));
  level2_.Render(level2Renderer, board, hasSlate(2));
}

}  // namespace QvMatch3
