#include "game/match3/input/DiscoPowerupBlast.h"

#include <algorithm>

#include "game/match3/actions/DestroyActions.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

void DiscoPowerupBlast::Execute() {
  if (std::exchange(isDone_, true)) return;
  auto& [originSlot, powerupSlot, slots] = params_;
  Chip* disco = originSlot->chip();
  if (disco) disco->RemoveFromSlot();  // stays visible until it has vanished

  auto& hit = *game_.board.arena.NewUntilRest<SlotDestroyParams>();
  hit.isHavingCarpet = originSlot->canCarpetSpreadFromHere() || powerupSlot->canCarpetSpreadFromHere();
  hit.isHitByBomb = hit.isBombAllowingNeighbourDestroy = true;
  hit.bombType = ChipType::DiscoBall;
  powerupSlot->OnDestroySlot(hit);
  for (size_t i = 0; i < slots.size(); ++i) {
    hit.activationDelay = game_.tuning.discoBallAffectorSettings.activationDelay * static_cast<float>(i);
    slots[i]->OnDestroySlot(hit);
  }
  if (disco) game_.Start<DestroyChipActionGrow>({disco, originSlot});
}

void DiscoPowerupBlast::OnCancel() {
  if (isDone_) return;
  if (!game_.board.isGameEnded) game_.OnUserMadeMove();
  Execute();
}

DiscoPowerupBlastAction::DiscoPowerupBlastAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), globalLock_(lockContainer.NewLock()) {
  globalLock_.SuspendAllButArrivals();
  globalLock_.LockSlots({params.blast.originSlot, params.blast.powerupSlot});
  globalLock_.LockSlots(params.blast.slots);
}

Steps DiscoPowerupBlastAction::Run() {
  while (std::ranges::any_of(params.creations, &BoardAction::isAlive)) co_await NextFrame{};
  globalLock_.UnlockAll();
  DiscoPowerupBlast(game, params.blast).OnCancel();
}

}  // namespace QvMatch3
