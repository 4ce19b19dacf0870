// A scene with a navigation manager, without a window and without audible sound.
#pragma once

#include "engine/audio/Audio.h"
#include "engine/draw/Draw.h"
#include "engine/store/Files.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/Shell.h"
#include "tests/engine/ui/UiTest.h"

class ShellTest : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Files::KeepInMemory();
    RegisterScene();
    RegisterDraw();
    RegisterAudio();
    RegisterCore();
  }

  static QvMatch3::NavigationManager& nav() { return *QvMatch3::NavigationManager::instance(); }

  static std::string TopScreen() {
    auto* top = nav().CurrentScreen();
    return top ? top->object->name : "";
  }

  // The names of the objects below "Screens" that are shown.
  static std::string Seen() {
    std::string names;
    for (Object* screen : World::Find("Screens")->children()) {
      if (screen->active()) names += screen->name;
    }
    return names;
  }
};
