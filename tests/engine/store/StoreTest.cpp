#include <gtest/gtest.h>

#include <fstream>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "tests/support/KilledWriter.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

class Store : public testing::Test {
 protected:
  void SetUp() override { StartAgain(); }
  void TearDown() override { Statics::Reset(); }

  // As a new run of the program sees it.
  void StartAgain() {
    Statics::Reset();
    Log::Keep();
    Files::UseFolder(folder.path);
  }

  TemporaryFolder folder;
};

TEST_F(Store, PreferencesComeBackAsTheyWereSet) {
  std::string wild("a\nb\0\xff t 1 1", 11);
  Preferences::SetInt("coins", -7);
  Preferences::SetFloat("volume", 0.1f);
  Preferences::SetText("empty", "");
  Preferences::SetText(wild, wild);
  Preferences::SetInt("zero", 0);
  EXPECT_TRUE(Preferences::Save());

  StartAgain();
  EXPECT_EQ(Preferences::GetInt("coins"), -7);
  EXPECT_EQ(Preferences::GetFloat("volume"), 0.1f);
  EXPECT_EQ(Preferences::GetText("empty", "otherwise"), "");
  EXPECT_EQ(Preferences::GetText(wild), wild);
  EXPECT_TRUE(Preferences::Has("zero"));
  EXPECT_EQ(Preferences::GetInt("volume", 3), 3) << "asked as another kind, it is not there";
  Preferences::Delete("coins");
  Preferences::SaveIfChanged();

  StartAgain();
  EXPECT_FALSE(Preferences::Has("coins"));
}

TEST_F(Store, DamagedPreferencesLoseNothingThatCanStillBeRead) {
  Preferences::SetText("a", "first");
  Preferences::SetText("b", "second");
  Preferences::Save();
  std::string whole = *Files::Read("preferences");
  Files::Write("preferences", whole.substr(0, whole.size() - 3));

  StartAgain();
  EXPECT_EQ(Preferences::GetText("a"), "first");
  EXPECT_FALSE(Preferences::Has("b"));
  EXPECT_TRUE(Log::Has("the preferences are damaged"));
  EXPECT_EQ(Files::Read("preferences.damaged"), whole.substr(0, whole.size() - 3));
}

TEST_F(Store, AFailedSaveSaysSo) {
  std::ofstream(folder.path + "/file") << "in the way";
  Files::UseFolder(folder.path + "/file/below");
  Preferences::SetInt("a", 1);
  EXPECT_FALSE(Preferences::Save());
  Preferences::SaveIfChanged();
  Preferences::SaveIfChanged();
  EXPECT_EQ(Log::Count(Log::Level::Error), 1) << "told once, not in every frame";
  EXPECT_TRUE(Log::Has("can't write " + Files::PathOf("preferences") + ": Not a directory"));
}

TEST_F(Store, PreferencesTakeWhatManyThreadsWrite) {
  std::vector<std::thread> writers;
  for (int writer = 0; writer < 4; ++writer) {
    writers.emplace_back([=] {
      for (int i = 0; i < 100; ++i) {
        Preferences::SetInt(Concat(writer, '/', i), i);
        if (i % 10 == 0) Preferences::Save();
        Preferences::SaveIfChanged();
      }
    });
  }
  for (std::thread& writer : writers) writer.join();
  StartAgain();
  for (int writer = 0; writer < 4; ++writer) {
    for (int i = 0; i < 100; ++i) EXPECT_EQ(Preferences::GetInt(Concat(writer, '/', i), -1), i);
  }
}

TEST_F(Store, RunsThatKeepEverythingInMemoryLeaveNoFile) {
  Files::KeepInMemory();
  Preferences::SetInt("a", 1);
  EXPECT_TRUE(Preferences::Save());
  EXPECT_TRUE(Files::Exists("preferences"));
  EXPECT_TRUE(std::filesystem::is_empty(folder.path));
}

TEST_F(Store, TwoGamesAtOnceDoNotMixTheirFiles) {
  const std::string ours(100'000, 'a'), theirs(300'000, 'b');
  pid_t other = fork();
  while (other == 0) Files::Write("document", theirs);
  for (int i = 0; i < 300 && !HasFailure(); ++i) {
    EXPECT_TRUE(Files::Write("document", ours));
    std::string file = Files::Read("document").value_or("");
    EXPECT_TRUE(file == ours || file == theirs) << i << ": " << file.size() << " bytes";
  }
  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
}

// Every entry reads as its old or its new value, whenever the program was killed.
TEST_F(Store, AKilledProgramLosesNothingThatWasSaved) {
  const std::string filler(20000, 'x');
  auto write = [&](int i) {
    Preferences::SetText("document", Concat(i, filler));
    Preferences::SetInt("number", i);
    Preferences::Save();
    Files::Write("document", Concat(i, filler));
  };
  int last = -1;
  KillWhileWriting(500, write, [&] {
    StartAgain();
    int number = Preferences::GetInt("number", -1);
    EXPECT_GT(number, last);
    last = number;
    EXPECT_EQ(Preferences::GetText("document"), Concat(number, filler));
    std::string file = Files::Read("document").value_or("");
    EXPECT_TRUE(file == Concat(number, filler) || file == Concat(number - 1, filler) || number % 100000 == 0);
    EXPECT_EQ(Log::Lines().size(), 0u);
  });
}

}  // namespace
}  // namespace engine
