// Implemented by screens that allow the player's progress to be replaced by that of another device. While
// none of them can be seen, for example during a stage, the server's answer waits.
#pragma once

class TakesProgress {
 public:
  static TakesProgress* Ready();    // the front screen, if it may take progress now; otherwise null
  static TakesProgress* Visible();  // the uppermost one, in front or below dialogs; may be null

  virtual ~TakesProgress() = default;

  // False while something is being bought or said. Newer progress doesn't wait for that, but the decision
  // between two devices that have both changed something does.
  virtual bool MayTakeProgress() const { return true; }

  virtual void OnProgressTaken() {}  // the documents were replaced: show the new ones
};
