#include "game/match3/play/SwapRequest.h"

#include <algorithm>

#include "game/match3/board/Slot.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

LightingBolt* InputAffectorExport::InputAffectorForSlot::GetLigtingBoltForSlots(IntVector2 start,
                                                                                IntVector2 end) {
  auto found = std::ranges::find_if(bolts, [&](LightingBolt* bolt) {
    return bolt->startSlotPosition == start && bolt->endSlotPosition == end;
  });
  if (found == bolts.end()) return nullptr;
  LightingBolt* bolt = *found;
  bolts.erase(found);
  return bolt;
}

void InputAffectorExport::AddAction(std::shared_ptr<IAffectorExportAction> action) {
  if (!Contains(actions, action)) actions.push_back(std::move(action));
}

void InputAffectorExport::ExecuteActions() {
  for (auto& action : std::exchange(actions, {})) action->Execute();
}

InputAffectorExport::InputAffectorForSlot* InputAffectorExport::GetInputAffectorForSlot(const Slot* slot) {
  auto found = std::ranges::find(affectorExports, slot, &InputAffectorForSlot::slot);
  return found == affectorExports.end() ? nullptr : &*found;
}

LightingBolt* InputAffectorExport::GetLigtingBoltForSlots(IntVector2 start, IntVector2 end) {
  for (InputAffectorForSlot& of : affectorExports) {
    if (LightingBolt* bolt = of.GetLigtingBoltForSlots(start, end)) return bolt;
  }
  return nullptr;
}

void InputAffectorExport::Clear(Match3Game& game) {
  for (InputAffectorForSlot& of : affectorExports) {
    for (LightingBolt* bolt : std::exchange(of.bolts, {})) game.RemoveFromGame(bolt);
  }
  for (auto& action : actions) action->OnCancel();
}

LightingBolt* BoltCollection::GetBoltEndingOnSlot(const Slot* slot) const {
  auto found = std::ranges::find(bolts, slot, &LightingBolt::endSlot);
  return found == bolts.end() ? nullptr : *found;
}

void BoltCollection::AddUsedBolt(const LightingBolt* bolt) {
  std::erase(bolts, bolt);
}

void BoltCollection::Clear(Match3Game& game) {
  for (LightingBolt* bolt : std::exchange(bolts, {})) game.RemoveFromGame(bolt);
}

}  // namespace QvMatch3
