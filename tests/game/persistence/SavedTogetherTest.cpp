// Documents that belong together never contradict each other.
#include "game/persistence/SavedTogether.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Preferences.h"
#include "game/Engine.h"
#include "game/models/AppRateDAO.h"
#include "game/persistence/ProtoIO.h"
#include "tests/support/KilledWriter.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using ProtoModels::AppRateDAO;

class Together : public testing::Test {
 protected:
  void SetUp() override { StartAgain(); }
  void TearDown() override { Statics::Reset(); }

  void StartAgain() {
    Statics::Reset();
    Log::Keep();
    Files::UseFolder(folder.path);
  }

  static bool Save(const char* name, int value) {
    AppRateDAO document;
    document.playerGamesSinceLastRate = value;
    return ProtoIO::SaveToFile(name, &document);
  }
  static int Load(const char* name) {
    std::shared_ptr<AppRateDAO> document;
    return ProtoIO::LoadFromFile(name, document) ? document->playerGamesSinceLastRate : -1;
  }

  TemporaryFolder folder;
};

TEST_F(Together, AKilledProgramLeavesAllOfThemOrNone) {
  auto write = [](int i) {
    SavedTogether both;
    Save("lives.bytes", i);
    Save("boosters.bytes", i);
  };
  int last = -1;
  KillWhileWriting(300, write, [&] {
    StartAgain();
    int lives = Load("lives.bytes");
    EXPECT_EQ(Load("boosters.bytes"), lives);
    EXPECT_GT(lives, last);
    last = lives;
    EXPECT_EQ(Log::Lines().size(), 0u);
  });
}

TEST_F(Together, NothingIsWrittenBeforeTheOutermostGroupEnds) {
  Save("a.bytes", 1);
  std::string before = *Files::Read("preferences");
  {
    SavedTogether outer;
    {
      SavedTogether inner;
      EXPECT_TRUE(Save("a.bytes", 2));
      EXPECT_EQ(Load("a.bytes"), 2) << "the new state can be read before it is written";
    }
    Preferences::SetInt("gift taken", 1);
    EXPECT_TRUE(Preferences::Save());
    EXPECT_TRUE(Save("b.bytes", 2));
    EXPECT_TRUE(Save("b.bytes", 3));
    EXPECT_EQ(*Files::Read("preferences"), before);
    EXPECT_FALSE(Files::Exists("b.bytes"));
  }
  EXPECT_EQ(Files::Read("b.bytes"), "\x10\x03") << "only the last save is written";
  std::string after = *Files::Read("preferences");
  for (size_t size = before.size(); size <= after.size(); ++size) {  // however much of it a power cut leaves
    Files::Write("preferences", after.substr(0, size));
    Files::Write("preferences.copy", before);  // the copy is written after the file
    StartAgain();
    bool saved = size == after.size();
    EXPECT_EQ(Load("a.bytes"), saved ? 2 : 1) << size;
    EXPECT_EQ(Preferences::GetInt("gift taken"), saved) << size;
    EXPECT_EQ(Preferences::Has("b.bytes"), saved) << size;
  }
}

TEST_F(Together, AFailureNamesEveryDocument) {
  Files::UseFolder("/proc/nowhere");
  {
    SavedTogether both;
    Save("a.bytes", 1);
    Save("b.bytes", 1);
  }
  EXPECT_TRUE(Log::Has("could not save a.bytes"));
  EXPECT_TRUE(Log::Has("could not save b.bytes"));
  EXPECT_EQ(Log::Count(Log::Level::Error), 2);
}

// Otherwise a group that waits for something would keep the game from saving anything.
TEST_F(Together, AGroupThatOutlivesItsFrameIsAnError) {
  SavedTogether group;
  Save("a.bytes", 1);
  Preferences::SaveIfChanged();
  EXPECT_EQ(Log::Count(Log::Level::Error), 1);
}

}  // namespace
