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

  // A part of the game to be opened alone: one of these, or none.
  std::string screen, editedLevel;
  QvMatch3::LevelScene::Choice level;
  std::string room, furnished, scene;
  std::string car, built;

  bool isAuthor = false;  // of the whole game; who opens a part alone always is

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
  options.Add("--screen NAME", wishes.screen, "opens a screen or dialog, for a player who is made up");
  options.Add("--level NAME", wishes.level.level, "opens a level with its board alone");
  options.Add("--seed NUMBER", wishes.level.randomSeed, "  that starts in the same way each time");
  options.Add("--player ai", readPlayer, "  and plays itself");
  options.Add("--record FILE", wishes.level.record, "  keeps the game that a person plays there");
  options.Add("--replay FILE", wishes.level.replay, "  plays it again");
  options.Add("--edit NAME", wishes.editedLevel, "opens a level in the level editor, or begins a new one");
  options.Add("--room NAME", wishes.room, "opens a room, where everything costs nothing");
  options.Add("--furnished empty|half|all", readFurnished, "  with so much in it; else as it was left");
  options.Add("--scene NAME", wishes.scene, "  and plays one of its scenes at once, with what belongs to it");
  options.Add("--car NAME", wishes.car, "opens a car, where everything costs nothing");
  options.Add("--built bare|half|all", readBuilt, "  with so much of it; else as it was left");
  options.Add("--author", wishes.isAuthor, "with the settings that content has for who makes it");
  options.Add("--size WIDTHxHEIGHT", readSize, "the window's size in pixels");
  options.Add("--picture FILE", wishes.picture, "saves what is to be seen after some seconds, and ends");
  options.Add("--film FOLDER", wishes.film, "saves a picture of every third frame until then");
  options.AddCount("--every FRAMES", wishes.every, "  or of another one");
  options.Add("--after SECONDS", wishes.after, "  how many seconds that are; 5 at first");
  return options.Read(count, words);
}

// The scene to begin with. What a part alone shows is made ready here; the player's progress stays out of it,
// so that it also starts beside the open game.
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

// Before somebody waits for it, or plays.
void CheckPlaceOf(const std::string& file) {
  if (file.empty()) return;
  const bool wasThere = std::filesystem::exists(file);
  if (!std::ofstream(file, std::ios::app)) throw std::runtime_error("\"" + file + "\" can't be written");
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
