// Stands in for the splash when the player's progress can't be saved: another game has the folder open, or it
// can't be written.
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class FolderNotice : public Component {
 public:
  Ref<Object> openElsewhere, cantBeWritten;  // what is shown for either
  Ref<Label> folder;
  std::string nextScene = "Splash";

  static bool IsNeeded();

  void ButtonCallback_OnClose();
  void ButtonCallback_OnPlay();  // without saving

  void OnCreated() override;
  void OnFrame() override;

  HANDLERS(ButtonCallback_OnClose, ButtonCallback_OnPlay)
  FIELDS(openElsewhere, cantBeWritten, folder, nextScene)
};
