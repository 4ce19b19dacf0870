// Starts the game, or opens a part of it alone: "./play --help" says what there is.
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>

#include "engine/app/App.h"
#include "engine/base/Beside.h"
#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/base/Locale.h"
#include "engine/base/Options.h"
#include "engine/store/Files.h"
#include "game/AnyScreen.h"
#include "game/Game.h"
#include "game/cars/screens/CarPreview.h"
#include "game/core/AuthoringTool.h"
#include "game/match3/editor/LevelEditor.h"
#include "game/match3/screens/LevelScene.h"
#include "game/rooms/screens/RoomPreview.h"
#include "game/sdk/desktop/DesktopPublisher.h"
#include "game/shell/FolderNotice.h"

namespace {

// However long a picture takes, a frame of the game is a sixtieth of a second.
void Film(engine::App& app, engine::SteppedClock& clock, const std::string& folder, double seconds,
          int every) {
  std::filesystem::create_directories(folder);
  for (int frame = 0; clock.seconds < seconds; ++frame) {
    clock.seconds += 1.0 / 60;
    engine::Beside::WaitForAll();
    app.Frame();
    char name[32];
    std::snprintf(name, sizeof name, "/%05d.png", frame / every);
    if (frame % every == 0 && !app.SavePicture(folder + name))
      throw std::runtime_error("the film can't be saved");
  }
}

struct Wishes {
  int width = 0, height = 0;
  std::string picture, film;
  double after = 5;
  int every = 3;

  // A part of the game to be opened alone. At most one of these is set.
  std::string screen, editedLevel;
  QvMatch3::LevelScene::Choice level;
  std::string room, furnished, scene;
  std::string car, built;

  bool isAuthor = false;  // for the whole game; a part that is opened alone always has it

  bool isScreen() const { return !screen.empty(); }
  bool isEdited() const { return !editedLevel.empty(); }
  bool isLevel() const { return !level.level.empty() || !level.replay.empty(); }
  bool isRoom() const { return !room.empty(); }
  bool isCar() const { return !car.empty(); }
  int countParts() const { return isScreen() + isEdited() + isLevel() + isRoom() + isCar(); }
};

std::optional<int> Read(int count, char** words, Wishes& wishes) {
  auto readSize = [&](const std::string& text) {
    char end;
    return std::sscanf(text.c_str(), "%dx%d%c", &wishes.width, &wishes.height, &end) == 2 &&
           wishes.width > 0 && wishes.height > 0;
  };
  auto readPlayer = [&](const std::string& player) { return wishes.level.playsItself = player == "ai"; };
  auto readFurnished = [&](const std::string& furnished) {
    wishes.furnished = furnished;
    return furnished == "empty" || furnished == "half" || furnished == "all";
  };
  auto readBuilt = [&](const std::string& built) {
    wishes.built = built;
    return built == "bare" || built == "half" || built == "all";
  };

  engine::Options options("Starts the game.");
  options.Add("--screen NAME", wishes.screen, "opens a screen or dialog, with a made-up player");
  options.Add("--level NAME", wishes.level.level, "opens a level on its own");
  options.Add("--seed NUMBER", wishes.level.randomSeed, "  which starts the same way each time");
  options.Add("--player ai", readPlayer, "  which the computer plays");
  options.Add("--record FILE", wishes.level.record, "  and saves the game that you play there");
  options.Add("--replay FILE", wishes.level.replay, "replays a saved game");
  options.Add("--edit NAME", wishes.editedLevel, "opens a level in the level editor, or starts a new one");
  options.Add("--room NAME", wishes.room, "opens a room, with everything free");
  options.Add("--furnished empty|half|all", readFurnished, "  with this much in it; normally as you left it");
  options.Add("--scene NAME", wishes.scene, "  and plays one of its scenes at once, with all that it needs");
  options.Add("--car NAME", wishes.car, "opens a car, with everything free");
  options.Add("--built bare|half|all", readBuilt, "  with this much of it built; normally as you left it");
  options.Add("--author", wishes.isAuthor, "starts the whole game, with the settings for its makers");
  options.Add("--size WIDTHxHEIGHT", readSize, "sets the size of the window in pixels");
  options.Add("--picture FILE", wishes.picture, "saves a picture of the window after 5 seconds, and quits");
  options.Add("--film FOLDER", wishes.film, "saves every third frame of the first 5 seconds, and quits");
  options.AddCount("--every FRAMES", wishes.every, "  one frame out of this many, instead of three");
  options.Add("--after SECONDS", wishes.after, "  this many seconds, instead of 5");
  return options.Read(count, words);
}

// Prepares the part that is opened alone, if any, and returns the first scene. Such a part leaves the
// player's progress as it is, so it can also start beside the open game.
const char* Prepare(const Wishes& wishes) {
  if (wishes.countParts() == 0) return FolderNotice::IsNeeded() ? "FolderNotice" : "Splash";
  if (wishes.countParts() > 1) throw std::runtime_error("only one part of it can be opened at a time");
  if (wishes.isRoom()) {
    RoomPreview::Prepare(wishes.room, wishes.furnished, wishes.scene);
    return RoomPreview::scene;
  }
  if (wishes.isCar()) {
    CarPreview::Prepare(wishes.car, wishes.built);
    return CarPreview::scene;
  }
  engine::Files::KeepInMemory();
  if (wishes.isScreen()) {
    AnyScreen::MakeUpPlayer();
    return AnyScreen::scene;
  }
  if (wishes.isEdited()) {
    QvMatch3::LevelEditor::Choose(wishes.editedLevel);
    return QvMatch3::LevelEditor::scene;
  }
  if (!QvMatch3::LevelScene::Choose(wishes.level)) throw std::runtime_error("this level can't be played");
  return "Level";
}

// Checks that the file can be written, before the player waits for it or plays.
void CheckPlaceOf(const std::string& file) {
  if (file.empty()) return;
  const bool wasThere = std::filesystem::exists(file);
  if (!std::ofstream(file, std::ios::app)) throw std::runtime_error("\"" + file + "\" can't be written to");
  if (!wasThere) std::filesystem::remove(file);
}

int Play(const Wishes& wishes) {
  CheckPlaceOf(wishes.picture);
  CheckPlaceOf(wishes.level.record);
  if (engine::Content::List("scenes", ".json").empty())
    throw std::runtime_error("its folder \"content\" is missing");
  RegisterGame();
  if (wishes.countParts() > 0) {
    AuthoringTool::OpenPart();
  } else if (wishes.isAuthor) {
    AuthoringTool::Open();
  }
  const char* scene = Prepare(wishes);
  Orvane::Desktop::DesktopPublisher::LetStart();

  engine::SteppedClock filmClock;
  if (!wishes.film.empty()) engine::Clock::Use(&filmClock);
  engine::App app({.title = "Domivo",
                   .icon = "pictures/title/icon_128.png",
                   .scene = scene,
                   .width = wishes.width,
                   .height = wishes.height,
                   .isWide = wishes.isEdited()});
  if (wishes.isScreen()) AnyScreen::Open(app, wishes.screen);
  if (!wishes.film.empty()) {
    Film(app, filmClock, wishes.film, wishes.after, wishes.every);
    return 0;
  }
  if (wishes.picture.empty()) {
    app.Run();
    return 0;
  }
  app.Run(wishes.after);
  if (!app.SavePicture(wishes.picture)) throw std::runtime_error("the picture can't be saved");
  return 0;
}

}  // namespace

int main(int count, char** words) {
  engine::KeepLocalePlain();
  Wishes wishes;
  if (auto result = Read(count, words, wishes)) return *result;
  try {
    return Play(wishes);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "Domivo can't start: %s\n", error.what());
    return 1;
  }
}
