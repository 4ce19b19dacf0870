// Turns the fingers on a board into moves. A finger that goes down takes hold of a piece; a drag along a row
// or a column tries a swap with the neighbour, and letting go of a powerup sets it off. What the move will do
// is shown at once: the two pieces have changed places on the board before it is made, and its preview is
// running (CompositeAffector.h). A release waits until that has been seen for a moment, but nobody has to
// wait for it: the next press makes the move at once.
//
// One finger moves at a time. Another one that goes down waits for its turn, unless the first holds nothing,
// or has rested on its piece: then it only holds the phone, and is forgotten.
//
// Fingers are read once a frame, however many steps it has.
#pragma once

#include "game/match3/input/CompositeAffector.h"
#include "game/match3/input/Finger.h"
#include "game/match3/input/TouchDisplacement.h"

namespace QvMatch3 {

class PlayerInput {
 public:
  explicit PlayerInput(Match3Game& game);
  PlayerInput(const PlayerInput&) = delete;

  void DoUpdate(const Fingers& fingers);

  // A finger holds a piece, or its move is about to be made.
  bool isActive() const { return mouse_.isMouseUpPending || (track_.isMouseDown && mouse_.firstHitSlot); }

  Slot* GetSlot(Vector2 place) const;  // in the board's space

 private:
  // One touch.
  struct MouseParams {
    enum class State {
      Touch,
      TapActivated,            // a powerup shows what it will do
      SwapActivated,           // a swap does
      SwapToNothingActivated,  // the drag leads nowhere
      CancelSwap,              // the same, from a powerup
    };

    State state = State::Touch;
    Vector3 mouseDownPositon{0};
    float sizeToSwitch = 0;        // a longer drag is a swap; in cells
    int64_t pressedPiece = 0;      // the number of what was seen there; 0 when it was nothing
    Slot* firstHitSlot = nullptr;  // none for a touch that holds nothing
    Chip* chip = nullptr;          // its piece
    float timeHeld = 0;            // since the press, in seconds

    Slot* slotToSwitchWith = nullptr;
    Slot* lastTestedSlotToSwitchWith = nullptr;
    Chip* otherChip = nullptr;    // of the slot to switch with
    bool isSlotSwitched = false;  // the move need not exchange the pieces
    bool isExchanged = false;     // because they have been; a disco ball stays where it is

    bool isMouseUpPending = false;
  };
  using State = MouseParams::State;

  Match3Game& game_;
  const PlayerInputSettings& settings_;
  FindMatches findMatches_;
  CompositeAffector compositeAffector_;
  CompositeAffector* activeAffector_ = nullptr;  // that one, while it is shown
  TouchDisplacement displacement_;
  LockContainer lockContainer_;
  Lock& mainLock_;  // on the touched slot and on the one to switch with
  FingerTrack track_;
  std::optional<Finger> nextFinger_;  // the one that waits
  MouseParams mouse_;

  struct {
    const Chip* chip = nullptr;
    float height = 0;  // from 0 to 1
    bool isInFront = false;
  } lifted_;  // the piece that was touched last, until it is back at rest

  void UpdateSimple(const Fingers& fingers);
  const Finger* NextFinger(const Fingers& fingers);
  void OnMouseDown(const Finger& finger);
  void Destroy(Slot& slot);
  void TryHold(const Finger& finger);
  void OnMouseMove(const Finger& finger);
  void OnMouseUpStart();
  void OnMouseUp();

  void TryActivateTap();
  void TrySwitchSlotsSimple(IntVector2 targetPosition);
  bool TryStartSwap(Slot* target);
  void ShowLifted();
  Chip* LiftedChip() const;
  void Raise(Chip& chip, float height);
  void PutInFront(Chip& chip, bool isInFront);
  void DoSwipeParticlesBetweenSlots(IntVector2 from, IntVector2 to);

  void Switch(SwitchSlotsArguments& arguments, const MouseParams& move);
  void Reset();    // no preview and no lock is left; exchanged pieces stay exchanged
  void Cancel();   // the touch is over
  void Abandon();  // the game has stopped listening
};

}  // namespace QvMatch3
