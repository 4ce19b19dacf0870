// What the board shows of a part of a move before it is made: lightning, shaking, swelling. A preview holds
// the slots that it shows something on with locks of its own, and leaves everything as it was when it is
// cleared. Previews go by the frame's time.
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

  // On the way to the move: what it can go on with.
  virtual void AddToInputAffectorExport(InputAffectorExport&) {}

  // On every way out without one.
  virtual void Cancel() { Clear(); }

  // Lifts the locks for a moment, while somebody asks what the slots allow.
  void ReleaseLocks() { lockContainer.UnlockAllAndSaveToTemporaryList(); }
  void ApplyLocks() { lockContainer.LockTemporaryListAndClear(); }

 protected:
  Match3Game& game;
  Match3Board& board;
  const Match3Settings& tuning;
  LockContainer lockContainer;

  // Nothing may fall into the slots, or be made there.
  Lock& StillLock() {
    Lock& lock = lockContainer.NewLock();
    lock.isSlotGravitySuspended = lock.isChipGeneratorSuspended = true;
    return lock;
  }

  // How far a slot is pushed away from a centre at this moment, or drawn to it. The further away, the later
  // in the same swing. (The phase is no angle: a speed of 1 gives nine swings a second.)
  template <class Settings>
  static Vector3 Shake(const Slot& slot, Vector3 centre, const Settings& settings, float angle) {
    Vector3 way = slot.localPositionOfCenter() - centre;
    if (way == Vector3(0)) way = {1, 0, 0};
    const float phase = settings.phaseOffsetMult * glm::dot(way, way) + angle;
    return glm::normalize(way) * std::sin(phase * 57.29578f) * settings.amplitude;
  }
};

}  // namespace QvMatch3
