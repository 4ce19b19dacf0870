#include "game/match3/play/GameFrame.h"

namespace QvMatch3 {

void PanelRequest::ApplyTo(Match3Game& game) const {
  switch (kind) {
    case Kind::Hammer:
    case Kind::PowerHammer:
      if (Slot* slot = game.GetSlot(cell)) game.PlaceHammer(kind == Kind::PowerHammer, *slot);
      return;
    case Kind::AimPowerup:
    case Kind::StopAiming:
      return game.SetPowerupSelectionActive(kind == Kind::AimPowerup);
    case Kind::Continue:
      return game.ContinueGameAfterOffer(offer);
    case Kind::Suspend:
      return game.SuspendGame();
    case Kind::Resume:
      return game.ResumeGame();
    case Kind::WinAnimation:
      return game.StartWinAnimation(coins);
    case Kind::TapDuringWinAnimation:
      return game.TapDuringWinAnimation();
  }
}

}  // namespace QvMatch3
