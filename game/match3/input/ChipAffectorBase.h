// The base of all previews. A preview shows what one part of a move will do before the move is made:
// lightning, shaking, swelling. It places its own locks on the slots that it animates, and restores
// everything when it is cleared. Previews measure the frame's time.
#pragma once

#include <cmath>
#include <memory>
#include <vector>

#include "game/match3/board/Lock.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

class ChipAffectorBase {
 public:
  explicit ChipAffectorBase(Match3Game& game) : game(game), board(game.board), tuning(game.tuning) {}
  ChipAffectorBase(const ChipAffectorBase&) = delete;
  virtual ~ChipAffectorBase() = default;

  virtual bool canFinish() const { return true; }  // whether the move may be made
  virtual void Update() = 0;                       // once a frame
  virtual void Clear() = 0;                        // the last call

  // Passes on what the move can reuse. Called just before the move is made.
  virtual void AddToInputAffectorExport(InputAffectorExport&) {}

  // Called instead of Clear when the game stops accepting moves during the preview.
  virtual void Cancel() { Clear(); }

  // These lift the locks for a moment, so that the slots can be asked what they allow.
  void ReleaseLocks() { lockContainer.UnlockAllAndSaveToTemporaryList(); }
  void ApplyLocks() { lockContainer.LockTemporaryListAndClear(); }

 protected:
  Match3Game& game;
  Match3Board& board;
  const Match3Settings& tuning;
  LockContainer lockContainer;

  // A new lock. Nothing falls into its slots, and no piece is generated there.
  Lock& StillLock() {
    Lock& lock = lockContainer.NewLock();
    lock.isSlotGravitySuspended = lock.isChipGeneratorSuspended = true;
    return lock;
  }

  // How far a slot is displaced at this moment, away from a centre or towards it. The further away a
  // slot is, the further ahead it is in the swing. (The phase is not an angle: a speed of 1 gives nine
  // swings a second.)
  template <class Settings>
  static Vector3 Shake(const Slot& slot, Vector3 centre, const Settings& settings, float angle) {
    Vector3 way = slot.localPositionOfCenter() - centre;
    if (way == Vector3(0)) way = {1, 0, 0};
    const float phase = settings.phaseOffsetMult * glm::dot(way, way) + angle;
    return glm::normalize(way) * std::sin(phase * 57.29578f) * settings.amplitude;
  }
};

}  // namespace QvMatch3
