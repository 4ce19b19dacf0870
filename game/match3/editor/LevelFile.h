// The file of the level that is being edited. A text editor may write it, too, so HasChanged is called again
// and again.
#pragma once

#include <optional>
#include <string>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {

class LevelFile {
 public:
  LevelFile() = default;
  // The folder is in content; the file may not exist yet.
  LevelFile(const std::string& folder, const std::string& level);

  // Whether the name has only letters, digits, "-" and "_". Then the file stays in its folder.
  static bool CanBeCalled(std::string_view level);

  const std::string& name() const { return name_; }  // of the file
  bool exists() const { return !text_.empty(); }

  // Reads the file again. Returns true if its text has changed.
  bool HasChanged();

  // The level in the file. Empty if the file can't be read, or doesn't exist.
  std::optional<LevelDefinition> Read() const;
  LevelSigns Signs() const;  // the common ones, and its own

  // Saving.
  bool Says(const LevelDefinition& level) const;  // saving it wouldn't change the text
  bool HasRemarks() const;                        // comments, which a change would remove
  bool Save(const LevelDefinition& level);

 private:
  std::string name_, level_, text_;
};

}  // namespace QvMatch3
