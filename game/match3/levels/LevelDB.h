// A level database: levels in their authored order, found by name.
//
// In content it names a folder with a file for each level, which is called like the level; their order is
// that of the names. What is found here is the authored level itself, shared by all who ask; whoever plays it
// takes a Clone.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class LevelDB : public Asset {
 public:
  std::string currentLevelName;  // the one that the level editor works on
  std::string folder;            // of content
  std::vector<LevelDefinition> levels;

  FIELDS(currentLevelName, folder)

  // The default database; none when content has none.
  static LevelDB* instance();

  // The database of that name, or the default one when there is no such.
  static LevelDB* NamedInstance(const std::string& name);

  LevelDefinition* Get(const std::optional<std::string>& name);  // the first of that name, or none
  int currentLevelIndex() const;                                 // 0 when there is no such level

  // Reads the levels. One that can't be read is not there; the log says why.
  void OnLoaded() override;
};

}  // namespace QvMatch3
