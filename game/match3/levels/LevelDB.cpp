#include "game/match3/levels/LevelDB.h"

#include <algorithm>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "game/match3/levels/LevelText.h"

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

void LevelDB::OnLoaded() {
  if (folder.empty()) return;
  for (const std::string& file : Content::List(folder, ".json")) {
    std::string levelName = file.substr(folder.size() + 1, file.size() - folder.size() - 6);
    bool isInFolderBelow = levelName.find('/') != levelName.npos;
    if (isInFolderBelow || levelName == "signs") continue;
    auto level = LevelFromText(Content::Read(file).value_or(""), file);
    if (!level) {
      Log::Error(name(), " leaves out the damaged level ", levelName);
      continue;
    }
    level->name = levelName;
    levels.push_back(std::move(*level));
  }
}

}  // namespace QvMatch3
