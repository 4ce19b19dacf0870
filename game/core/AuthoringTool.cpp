#include "game/core/AuthoringTool.h"

#include "engine/base/Static.h"
#include "engine/net/WebAddress.h"
#include "engine/scene/World.h"
#include "engine/store/Files.h"
#include "game/core/ConfigBase.h"

namespace {

enum class Opened { Nothing, Part, Game };
Static<Opened> opened;

}  // namespace

bool AuthoringTool::isOpen() {
  return *opened != Opened::Nothing || World::authoring();
}

bool AuthoringTool::isPart() {
  return *opened == Opened::Part;
}

void AuthoringTool::OpenPart() {
  *opened = Opened::Part;
}

void AuthoringTool::Open() {
  *opened = Opened::Game;
  const ConfigBase& config = *ConfigBase::instance();
  if (!config.isFakePlayerIdOn()) return;
  const std::string folder = Files::PathOf("as " + UrlEncoded(config.playerId));
  if (!folder.empty()) Files::UseFolder(folder);
}
