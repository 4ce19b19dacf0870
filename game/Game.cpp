#include "game/Game.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Draw.h"
#include "engine/scene/World.h"
#include "engine/ui/Ui.h"
#include "game/core/shell/Shell.h"

void RegisterGame() {
  engine::RegisterScene();
  engine::RegisterDraw();
  engine::RegisterUi();
  engine::RegisterAudio();
  RegisterCore();
}
