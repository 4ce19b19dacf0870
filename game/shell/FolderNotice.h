// Replaces the splash if the player's progress can't be saved: another running game uses the folder, or the
// folder isn't writable.
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class FolderNotice : public Component {
 public:
  Ref<Object> openElsewhere, cantBeWritten;  // one of them is shown, depending on the reason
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
