// Turns the fingers on a board into moves. A finger that goes down takes hold of a piece. A drag along a row
// or a column tries a swap with the neighbour. Lifting the finger from a powerup sets it off.
//
// The effect of a move is shown before the move is made: the two pieces have already changed places on
// the board, and a preview is running (CompositeAffector.h). After the finger is lifted, the move waits
// until the preview has been visible for a moment. The player doesn't have to wait: the next press makes
// the move at once.
//
// Only one finger at a time can make a move; another finger that goes down waits for its turn. But if the
// first finger holds no piece, or has rested on its piece for a while, the new one replaces it, since the
// first one probably just holds the phone.
//
// Fingers are read once a frame, even if the frame has several steps.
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
      SwapActivated,           // a swap shows what it will do
      SwapToNothingActivated,  // the drag leads to no possible swap
      CancelSwap,              // the same, but the drag started from a powerup
    };

    State state = State::Touch;
    Vector3 mouseDownPositon{0};
    float sizeToSwitch = 0;        // a longer drag is a swap; in cells
    int64_t pressedPiece = 0;      // number of the piece that was seen there; 0 if there was none
    Slot* firstHitSlot = nullptr;  // null if the touch holds nothing
    Chip* chip = nullptr;          // its piece
    float timeHeld = 0;            // since the press, in seconds

    Slot* slotToSwitchWith = nullptr;
    Slot* lastTestedSlotToSwitchWith = nullptr;
    Chip* otherChip = nullptr;    // of the slot to switch with
    bool isSlotSwitched = false;  // the move need not exchange the pieces
    bool isExchanged = false;     // the preview has exchanged them; never for a disco ball

    bool isMouseUpPending = false;
  };
  using State = MouseParams::State;

  Match3Game& game_;
  const PlayerInputSettings& settings_;
  FindMatches findMatches_;
  CompositeAffector compositeAffector_;
  CompositeAffector* activeAffector_ = nullptr;  // &compositeAffector_ while it is shown
  TouchDisplacement displacement_;
  LockContainer lockContainer_;
  Lock& mainLock_;  // on the touched slot and on the one to switch with
  FingerTrack track_;
  std::optional<Finger> nextFinger_;  // waits for its turn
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
  void Reset();    // removes previews and locks; exchanged pieces stay exchanged
  void Cancel();   // ends the touch
  void Abandon();  // when the game has stopped accepting moves
};

}  // namespace QvMatch3
