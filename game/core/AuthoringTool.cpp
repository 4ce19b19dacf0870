#include "game/core/AuthoringTool.h"

#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace {

engine::Static<bool> opened;

}  // namespace

bool AuthoringTool::isOpen() {
  return *opened || engine::World::authoring();
}

void AuthoringTool::Open() {
  *opened = true;
}
