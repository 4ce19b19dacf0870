// The file of a level that is being edited. Others write it too, a person in a text editor for one: so it is
// asked again and again whether it says something new.
#pragma once

#include <optional>
#include <string>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {

class LevelFile {
 public:
  LevelFile() = default;
  LevelFile(const std::string& folder,
            const std::string& level);  // of content; the file may not be there yet

  // Letters, digits, "-" and "_": then it stays in its folder.
  static bool CanBeCalled(std::string_view level);

  const std::string& name() const { return name_; }  // of the file
  bool exists() const { return !text_.empty(); }

  // Looks at it again. True when it says something else than before.
  bool HasChanged();

  // As the file tells it. None when it can't be read, or is not there.
  std::optional<LevelDefinition> Read() const;
  LevelSigns Signs() const;  // the common ones, and its own

  // Saving.
  bool Says(const LevelDefinition& level) const;  // it would not change a letter
  bool HasRemarks() const;                        // which a change would take away
  bool Save(const LevelDefinition& level);

 private:
  std::string name_, level_, text_;
};

}  // namespace QvMatch3
