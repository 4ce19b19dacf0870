// A small program with the desktop's publisher in it.
#pragma once

#include "engine/audio/Audio.h"
#include "engine/base/Content.h"
#include "engine/draw/Draw.h"
#include "engine/store/Files.h"
#include "engine/ui/Ui.h"
#include "game/sdk/Sdk.h"
#include "game/sdk/desktop/DesktopPublisher.h"
#include "game/shell/Shell.h"

// Prepares the scene "Test", which has these objects beside the publisher's.
inline void PreparePublisherProgram(const std::string& folder, const std::string& application = "iap = true",
                                    const std::string& objects = "") {
  Files::UseFolder(folder);
  RegisterScene();
  RegisterDraw();
  RegisterUi();
  RegisterAudio();
  RegisterCore();
  Orvane::Utils::RegisterSdk();
  Orvane::Desktop::RegisterDesktop();
  Content::AddFile("publisher/application.txt", application);
  Content::AddFile("scenes/Test.json",
                   Concat(R"({"objects": [)", objects, R"({"name": "Camera", "Camera": {}},
      {"place": "Publisher"}, {"place": "ui/Toast"}]})"));
  Orvane::Desktop::DesktopPublisher::LetStart();
}
