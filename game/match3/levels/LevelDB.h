// A level database: levels in their authored order, found by name.
//
// In content, it names a folder that has one file for each level. The name of the file is the name of the
// level, and the levels are sorted by it. Get returns the authored level itself, which is shared. To play
// it, make a Clone.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class LevelDB : public Asset {
 public:
  std::string currentLevelName;  // the level that is open in the level editor
  std::string folder;            // a folder of content
  std::vector<LevelDefinition> levels;

  FIELDS(currentLevelName, folder)

  // The default database; null if content has none.
  static LevelDB* instance();

  // The database of that name, or the default one if there is none.
  static LevelDB* NamedInstance(const std::string& name);

  LevelDefinition* Get(const std::optional<std::string>& name);  // the first of that name, or null
  int currentLevelIndex() const;                                 // 0 if there is no such level

  // Reads the levels. A level that can't be read is left out, and the log says why.
  void OnLoaded() override;
};

}  // namespace QvMatch3
