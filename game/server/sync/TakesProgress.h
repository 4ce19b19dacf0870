// Implemented by screens that allow the player's progress to be replaced by that of another device. During
// all other screens something is being played, bought or said, so the server's answer waits.
#pragma once

class TakesProgress {
 public:
  static TakesProgress* InFront();  // null if the front screen isn't one
  static TakesProgress* Visible();  // the uppermost one, in front or below dialogs; may be null

  virtual ~TakesProgress() = default;

  virtual bool MayTakeProgress() const { return true; }  // right now
  virtual void OnProgressTaken() {}                      // the documents were replaced: show the new ones
};
