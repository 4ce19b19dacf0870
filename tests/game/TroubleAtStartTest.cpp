// What people are told when the game can't start, or can't save.
#include <fcntl.h>
#include <sys/file.h>

#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Content.h"
#include "engine/store/OpenFile.h"
#include "game/shell/FolderNotice.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using TroubleAtStart = WholeGame;

TEST_F(TroubleAtStart, ABrokenMainSceneEndsTheGameWithAMessage) {
  std::string scene = *Content::Read("scenes/MainUI.json");
  Content::AddFile("scenes/MainUI.json", scene.erase(scene.rfind(','), 1));
  Person person("Splash");
  EXPECT_TRUE(person.WaitUntil(Application::quitting, 1)) << "the game quits without waiting for Play";
  try {
    person.app().Run();
    ADD_FAILURE() << "the game ended without an error";
  } catch (const std::runtime_error& why) {
    EXPECT_STREQ(why.what(), "its scene MainUI is missing or damaged");
  }
  EXPECT_TRUE(Log::Has("scenes/MainUI.json: ")) << "with the place in the file";
}

TEST_F(TroubleAtStart, ASecondGameOnTheSameFolderSaysWhyItDoesNotStart) {
  TemporaryFolder folder;
  OpenFile other(folder.path, O_RDONLY);  // to the system, a lock of another program
  ASSERT_EQ(flock(*other, LOCK_EX), 0);
  Files::UseFolder(folder.path);
  ASSERT_TRUE(FolderNotice::IsNeeded());

  Person person("FolderNotice");
  person.Frame();
  EXPECT_TRUE(Shows("Notice/OpenElsewhere"));
  EXPECT_FALSE(Shows("Notice/CantBeWritten"));
  person.TakePicture("open-elsewhere");
  person.Tap(*World::Find("Notice/OpenElsewhere/Close"));
  EXPECT_TRUE(Application::quitting());
}

TEST_F(TroubleAtStart, AGameThatIsAboutToEndIsWaitedFor) {
  TemporaryFolder folder;
  OpenFile other(folder.path, O_RDONLY);
  ASSERT_EQ(flock(*other, LOCK_EX), 0);
  Files::UseFolder(folder.path);
  std::jthread farewell([&] {
    usleep(100'000);
    flock(*other, LOCK_UN);
  });
  EXPECT_FALSE(FolderNotice::IsNeeded());
  EXPECT_EQ(Log::Count(Log::Level::Warning), 0);
}

TEST_F(TroubleAtStart, AFolderThatCannotBeWrittenIsToldBeforeAnybodyPlays) {
  Files::UseFolder("/proc/nowhere");
  ASSERT_TRUE(FolderNotice::IsNeeded());
  Person person("FolderNotice");
  person.Frame();
  EXPECT_TRUE(Shows("Notice/CantBeWritten"));
  EXPECT_FALSE(Shows("Notice/OpenElsewhere"));
  person.TakePicture("folder-cant-be-written");
  person.Tap(*World::Find("Notice/CantBeWritten/Play"));
  EXPECT_TRUE(person.WaitUntil([] { return Shows("Splash"); }, 1));
}

}  // namespace
