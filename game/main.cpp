// Starts the game. What can be said behind its name:
//
//   --size 800x1780     the window's size in pixels
//   --picture FILE      it shows itself for some seconds (--after, 5 at first), saves what is to be seen, and
//   ends
//   --film FOLDER       the same with a picture of every third frame (or another one: --every 1)
//   --level NAME        a level with its board alone
//   --seed NUMBER       that starts in the same way each time
//   --player ai         and plays itself
//   --record FILE       keeps the game that a person plays there
//   --replay FILE       plays it again
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <stdexcept>
#include <string>

#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "game/Game.h"
#include "game/match3/screens/LevelScene.h"
#include "game/sdk/desktop/DesktopPublisher.h"
#include "game/shell/FolderNotice.h"

namespace {

// However long a picture takes, a frame of the game is a sixtieth of a second.
void Film(engine::App& app, engine::SteppedClock& clock, const std::string& folder, double seconds,
          int every) {
  std::filesystem::create_directories(folder);
  for (int frame = 0; clock.seconds < seconds; ++frame) {
    clock.seconds += 1.0 / 60;
    app.Frame();
    char name[32];
    std::snprintf(name, sizeof name, "/%05d.png", frame / every);
    if (frame % every == 0 && !app.SavePicture(folder + name))
      throw std::runtime_error("the film can't be saved");
  }
}

}  // namespace

int main(int count, char** words) {
  std::map<std::string, std::string> said;
  for (int i = 1; i + 1 < count; i += 2) said[words[i]] = words[i + 1];
  const double after = said.contains("--after") ? std::atof(said["--after"].c_str()) : 5;
  int width = 0, height = 0;
  std::sscanf(said["--size"].c_str(), "%dx%d", &width, &height);
  try {
    if (engine::Content::List("scenes", ".json").empty()) {
      throw std::runtime_error("its folder \"content\" is missing");
    }
    RegisterGame();
    QvMatch3::LevelScene::Choose({.level = said["--level"],
                                  .randomSeed = std::atoi(said["--seed"].c_str()),
                                  .playsItself = said["--player"] == "ai",
                                  .record = said["--record"],
                                  .replay = said["--replay"]});
    Orvane::Desktop::DesktopPublisher::LetStart();
    const bool isLevel = !said["--level"].empty() || !said["--replay"].empty();
    engine::SteppedClock filmClock;
    if (!said["--film"].empty()) engine::Clock::Use(&filmClock);
    engine::App app({.title = "Domivo",
                     .icon = "pictures/title/icon_128.png",
                     .scene = FolderNotice::IsNeeded() ? "FolderNotice"
                              : isLevel                ? "Level"
                                                       : "Splash",
                     .width = width,
                     .height = height});
    if (!said["--film"].empty()) {
      const int every = said.contains("--every") ? std::atoi(said["--every"].c_str()) : 3;
      Film(app, filmClock, said["--film"], after, std::max(every, 1));
      return 0;
    }
    if (said["--picture"].empty()) {
      app.Run();
      return 0;
    }
    app.Run(after);
    return app.SavePicture(said["--picture"]) ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "Domivo can't start: %s\n", error.what());
    return 1;
  }
}
