#include "game/match3/levels/LevelDB.h"

#include <algorithm>

namespace QvMatch3 {

LevelDB* LevelDB::instance() {
  return Assets::Load<LevelDB>(TypeName<LevelDB>());
}

LevelDB* LevelDB::NamedInstance(const std::string& name) {
  LevelDB* named = Assets::Load<LevelDB>(name);
  return named ? named : instance();
}

LevelDefinition* LevelDB::Get(const std::optional<std::string>& name) {
  auto found = std::ranges::find(levels, name, &LevelDefinition::name);
  return found == levels.end() ? nullptr : &*found;
}

int LevelDB::currentLevelIndex() const {
  auto found = std::ranges::find(levels, currentLevelName, &LevelDefinition::name);
  return found == levels.end() ? 0 : static_cast<int>(found - levels.begin());
}

}  // namespace QvMatch3
