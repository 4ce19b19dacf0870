// For a screen under which the player's progress may be replaced by that of his other device. Under all
// others something is played, bought or said, and the server's answer waits.
#pragma once

class TakesProgress {
 public:
  static TakesProgress* InFront();  // none while another screen is

  virtual ~TakesProgress() = default;

  virtual bool MayTakeProgress() const { return true; }  // right now
  virtual void OnProgressTaken() {}                      // the documents are others now: show them
};
