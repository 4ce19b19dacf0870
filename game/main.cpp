// Starts the game. With --picture FILE it shows itself for some seconds (--after, 5 at first), saves what is
// to be seen, and ends.
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <stdexcept>

#include "engine/app/App.h"
#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "game/Game.h"

int main(int count, char** words) {
  const char* picture = nullptr;
  double after = 5;
  for (int i = 1; i + 1 < count; i += 2) {
    if (std::strcmp(words[i], "--picture") == 0) picture = words[i + 1];
    if (std::strcmp(words[i], "--after") == 0) after = std::atof(words[i + 1]);
  }
  try {
    if (engine::Content::List("scenes", ".json").empty()) {
      throw std::runtime_error("its folder \"content\" is missing");
    }
    RegisterGame();
    engine::App app({.title = "Domivo", .icon = "pictures/title/icon_128.png", .scene = "Splash"});
    if (!picture) {
      app.Run();
      return 0;
    }
    do {
      app.Frame();
    } while (engine::Clock::RealTime() < after && !engine::Application::quitting());
    return app.SavePicture(picture) ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "Domivo can't start: %s\n", error.what());
    return 1;
  }
}
