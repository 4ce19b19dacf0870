// The functions that the win screen calls for the stage behind it.
#pragma once

namespace QvMatch3 {

class IWonStage {
 public:
  virtual ~IWonStage() = default;

  virtual void StartWinScreenBoardAnimation() = 0;  // the board slides off the screen
  virtual void HideVisibleObjects() = 0;            // hides the panels around the board
  virtual void SuspendGameSounds() = 0;
};

}  // namespace QvMatch3
