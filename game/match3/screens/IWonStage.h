// What the win screen needs from the stage behind it.
#pragma once

namespace QvMatch3 {

class IWonStage {
 public:
  virtual ~IWonStage() = default;

  virtual void StartWinScreenBoardAnimation() = 0;  // the board leaves the screen
  virtual void HideVisibleObjects() = 0;            // and so do the panels around it
  virtual void SuspendGameSounds() = 0;
};

}  // namespace QvMatch3
