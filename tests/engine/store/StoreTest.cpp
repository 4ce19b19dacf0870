#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/store/PreferencesFile.h"
#include "tests/support/KilledWriter.h"
#include "tests/support/SmallDisk.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

class Store : public testing::Test {
 protected:
  void SetUp() override { StartAgain(); }
  void TearDown() override { Statics::Reset(); }

  // Starts as a new run of the program does, in the same folder.
  void StartAgain() {
    Statics::Reset();
    Log::Keep();
    Files::UseFolder(folder.path);
    Files::LetRecognise([](std::string_view name) { return !name.starts_with("another's"); });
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
  EXPECT_EQ(Preferences::GetInt("volume", 3), 3) << "a value of another type counts as missing";
  Preferences::Delete("coins");
  Preferences::SaveIfChanged();

  StartAgain();
  EXPECT_FALSE(Preferences::Has("coins"));
}

// Either file may have a wrong bit, or may be cut off anywhere. The other file still has everything, and
// after the next start both are whole.
TEST_F(Store, DamageToOneOfTwoFilesCostsNothing) {
  Files::KeepInMemory();
  for (int i = 0; i < 5; ++i) {
    Preferences::SetInt("coins", i);
    Preferences::SetInt(Concat("owed", i), i);
    Preferences::Delete(Concat("owed", i - 1));
    Preferences::Save();
  }
  const std::string whole = *Files::Read("preferences");
  for (const char* name : {"preferences", "preferences.copy"}) {
    for (size_t i = 0; i < whole.size(); ++i) {
      std::string damaged = whole;
      damaged[i] = static_cast<char>(damaged[i] ^ (1 << i % 8));
      const std::string zeros(whole.size() - i, '\0');
      for (const std::string& wrong : {damaged, whole.substr(0, i), whole.substr(0, i) + zeros}) {
        StartAgain();
        Files::KeepInMemory();
        Files::Write("preferences", whole);
        Files::Write("preferences.copy", whole);
        Files::Write(name, wrong);
        EXPECT_EQ(Preferences::GetInt("coins"), 4) << name << " at " << i;
        EXPECT_TRUE(Preferences::Has("owed4") && !Preferences::Has("owed3")) << name << " at " << i;
        EXPECT_EQ(Files::Read("preferences"), Files::Read("preferences.copy"));
        EXPECT_FALSE(Files::Exists("preferences.unreadable"));
      }
    }
  }
}

TEST_F(Store, WhatAKilledSaveLeftAtTheEndGoesWithTheNext) {
  Files::Write("document", "saved, and half of");
  EXPECT_TRUE(Files::Extend("document", 5, "!"));
  EXPECT_EQ(Files::Read("document"), "saved!");
}

TEST_F(Store, DamagedPreferencesLoseNothingThatCanStillBeRead) {
  Preferences::SetText("a", "first");
  Preferences::SetText("b", "second");
  Preferences::Save();
  std::string whole = *Files::Read("preferences");
  Files::Write("preferences", whole.substr(0, whole.size() - 3));
  Files::Delete("preferences.copy");

  StartAgain();
  EXPECT_EQ(Preferences::GetText("a"), "first");
  EXPECT_FALSE(Preferences::Has("b"));
  EXPECT_TRUE(Log::Has("the preferences are damaged"));
  EXPECT_EQ(Files::Read("preferences.unreadable"), whole.substr(0, whole.size() - 3));

  StartAgain();
  EXPECT_EQ(Preferences::GetText("a"), "first") << "it was written again at once";
  EXPECT_EQ(Log::Lines().size(), 0u);
}

// If both copies are damaged at the same place, what was saved there is lost, but nothing else.
TEST_F(Store, DamageBetweenSavesTakesNothingBesideIt) {
  Files::Write("document", "its own file");
  for (const char* key : {"a", "document", "b", "c"}) {
    Preferences::SetText(key, "saved");
    Preferences::Save();
  }
  std::string file = *Files::Read("preferences");
  file[file.find("bsaved")] = 'x';
  Files::Write("preferences", file);
  Files::Write("preferences.copy", file);

  StartAgain();
  EXPECT_TRUE(Preferences::Has("a"));
  EXPECT_FALSE(Preferences::Has("document")) << "the document's own file may be newer, so that one counts";
  EXPECT_FALSE(Preferences::Has("x"));
  EXPECT_TRUE(Preferences::Has("c"));
  EXPECT_EQ(Files::Read("preferences.unreadable"), file);
}

TEST_F(Store, AFailedSaveSaysSo) {
  std::ofstream(folder.path + "/file") << "in the way";
  Files::UseFolder(folder.path + "/file/below");
  Preferences::SetInt("a", 1);
  EXPECT_FALSE(Preferences::Save());
  Preferences::SaveIfChanged();
  Preferences::SaveIfChanged();
  EXPECT_EQ(Log::Count(Log::Level::Error), 1) << "reported once, not in every frame";
  EXPECT_TRUE(Log::Has("can't write " + folder.path + "/file/below: Not a directory"));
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

// As after a power cut: any part of the data that was not on the disk yet may be missing.
TEST_F(Store, ASaveCountsAsAWholeOrNotAtAll) {
  Preferences::SetInt("before", 1);
  Preferences::Save();
  size_t before = Files::Read("preferences")->size();
  Preferences::SetText("coins", "10");
  Preferences::SetText("sword", "bought");
  Preferences::Delete("before");
  Preferences::Save();
  std::string whole = *Files::Read("preferences");
  std::string neverWritten = whole.substr(0, before) + std::string(whole.size() - before, '\0');

  auto check = [&](const std::string& file, bool saved) {
    Files::Write("preferences", file);
    Files::Write("preferences.copy", file);
    StartAgain();
    EXPECT_EQ(Preferences::Has("before"), !saved) << file.size();
    EXPECT_EQ(Preferences::Has("coins"), saved) << file.size();
    EXPECT_EQ(Preferences::Has("sword"), saved) << file.size();
    Preferences::SetInt("after", 2);
    Preferences::Save();
    StartAgain();
    EXPECT_EQ(Preferences::GetInt("after"), 2) << "the next save can be read";
    EXPECT_EQ(Preferences::Has("coins"), saved);
  };
  for (size_t size = before; size <= whole.size(); ++size) check(whole.substr(0, size), size == whole.size());
  check(neverWritten, false);
}

// A power cut shortens a file, or fills its end with zeros. Here this happens to both files, at every place.
// A file that was written anew may lie beside the copy of the one before.
TEST_F(Store, OfTwoCutFilesTheNewestWholeSaveCounts) {
  struct Written {
    std::string bytes;
    std::vector<size_t> ends;  // of its saves, which are numbered
    int first;

    int LastWhole(size_t cut) const {
      const auto saves = std::ranges::count_if(ends, [&](size_t end) { return end <= cut; });
      return saves == 0 ? 0 : first + static_cast<int>(saves) - 1;
    }
  };
  auto write = [](int first, int saves) {
    PreferencesFile::Entries entries{{"number", first}, {"document", "as it was"}};
    Written written{.bytes = PreferencesFile::All(entries), .first = first};
    written.ends.push_back(written.bytes.size());
    for (int i = 1; i < saves; ++i) {
      entries["number"] = first + i;
      written.bytes += PreferencesFile::Group(entries, {"number"});
      written.ends.push_back(written.bytes.size());
    }
    return written;
  };
  auto cut = [](const Written& whole, size_t place, bool zeros) {
    return whole.bytes.substr(0, place) + std::string(zeros ? whole.bytes.size() - place : 0, '\0');
  };

  const Written before = write(10, 4);
  for (const Written& file : {before, write(20, 1), write(20, 3)}) {
    for (size_t i = 0; i <= file.bytes.size(); ++i) {
      for (size_t j = 0; j <= before.bytes.size(); ++j) {
        const int saved = file.LastWhole(i), copied = before.LastWhole(j), newest = std::max(saved, copied);
        for (const bool zeros : {false, true}) {
          for (const bool zerosInCopy : {false, true}) {
            const auto read = PreferencesFile::Read(cut(file, i, zeros), cut(before, j, zerosInCopy));
            if (newest == 0) continue;
            ASSERT_EQ(read.entries.at("number"), PreferencesFile::Value(newest)) << i << " " << j;
            ASSERT_FALSE(read.lost) << i << " " << j;
          }
        }
      }
    }
  }
}

TEST_F(Store, ManySavesDoNotFillTheDisk) {
  for (int i = 0; i < 1000; ++i) {
    Preferences::SetText("document", std::string(20'000, static_cast<char>('a' + i % 26)));
    Preferences::Save();
  }
  EXPECT_LT(Files::Read("preferences")->size(), 17'000'000u);
  StartAgain();
  EXPECT_EQ(Preferences::GetText("document"), std::string(20'000, static_cast<char>('a' + 999 % 26)));
  EXPECT_LT(Files::Read("preferences")->size(), 300'000u) << "the file is rewritten at the start";
}

// The text is written over an older version, which may be longer.
TEST_F(Store, AFileIsAsLongAsWhatWasWrittenLast) {
  for (const char* text : {"a long one", "another long one", "short"})
    EXPECT_TRUE(Files::Write("document", text, Files::Flush::Behind));
  EXPECT_EQ(Files::Read("document"), "short");
}

// Other programs take every free byte after each save. The room that was reserved before is enough, and
// KeepRoom says whether there is any. If there was no room for the copy, it is completed by the first save
// that finds some.
TEST_F(Store, AFullDiskTakesNothing) {
  const std::string said = SmallDisk::Try(folder.path, 400, [&] {
    StartAgain();
    auto save = [](int i) {
      Preferences::SetText("document", Concat(i, std::string(5000, 'x')));
      return Preferences::Save();
    };
    auto isCopied = [] { return Files::Read("preferences") == Files::Read("preferences.copy"); };
    int saved = save(0);
    bool hadRoom = Preferences::KeepRoom(), hasRoom = true;
    SmallDisk::Fill(folder.path);
    saved += save(1);
    const bool wasCopied = isCopied();
    std::filesystem::remove(folder.path + "/filler");
    saved += save(2);
    const bool caughtUp = !wasCopied && isCopied();
    for (int i = 3; i < 200; ++i) {
      SmallDisk::Fill(folder.path);
      if (i == 150) hasRoom = Preferences::KeepRoom();
      saved += save(i);
    }
    StartAgain();
    return Concat(saved, " saved, the last is ", std::atoi(Preferences::GetText("document").c_str()),
                  hadRoom ? ", there was room" : "", hasRoom ? ", there is room" : "",
                  caughtUp ? ", the copy caught up" : "");
  });
  if (said == "no disk") GTEST_SKIP() << "this system doesn't allow a test to mount a disk";
  EXPECT_EQ(said, "200 saved, the last is 199, there was room, the copy caught up");
}

// If the player keeps other files in the folder, those stay as they are.
TEST_F(Store, FilesAreForTheirOwnerAlone) {
  namespace fs = std::filesystem;
  TemporaryFolder elsewhere;
  const fs::path here = folder.path, linked = elsewhere.path + "/linked";
  auto put = [](const fs::path& path) {
    std::ofstream(path) << "a name, and what it has paid for";
    fs::permissions(path, fs::perms(0664));
  };
  for (const char* name : {"from a backup", "document.before", "document.new", "document.bytes.unreadable2",
                           "another's", "another's.new", "another's.notes"})
    put(here / name);
  put(linked);
  fs::create_symlink(linked, here / "document");
  Files::Write("first", "a");
  Files::Write("behind", "a", Files::Flush::Behind);
  Files::Extend("extended", 0, "a");
  for (auto& entry : fs::directory_iterator(here)) {
    const bool isOurs = !entry.path().filename().string().starts_with("another's") && !entry.is_symlink();
    EXPECT_EQ(entry.status().permissions(), fs::perms(isOurs ? 0600 : 0664)) << entry;
  }
}

TEST_F(Store, OneProgramAtATimeHasTheFolder) {
  int ready[2];
  ASSERT_EQ(pipe(ready), 0);
  pid_t other = fork();
  if (other == 0) {
    Files::Write("document", "theirs");
    if (write(ready[1], "", 1) != 1) _exit(1);
    for (;;) pause();
  }
  char started;
  ASSERT_EQ(read(ready[0], &started, 1), 1);
  EXPECT_EQ(Files::TakeFolder(), Files::Folder::OfAnother);
  EXPECT_FALSE(Files::Write("document", "ours"));
  EXPECT_EQ(Files::Read("document"), "theirs");

  kill(other, SIGKILL);
  waitpid(other, nullptr, 0);
  EXPECT_EQ(Files::TakeFolder(), Files::Folder::Ours);
  EXPECT_TRUE(Files::Write("document", "ours"));
}

// A user who can read everything gives up this right for as long as the object exists.
struct OneOfMany {
  const uid_t user = geteuid();

  OneOfMany() { EXPECT_TRUE(user != 0 || seteuid(65534) == 0); }
  ~OneOfMany() { EXPECT_EQ(seteuid(user), 0); }
};

// Files of another user are left when the game was once started with that user's rights.
TEST_F(Store, FilesOfAnotherUserAreLeftAlone) {
  Files::Write("document", "theirs");
  StartAgain();
  std::filesystem::permissions(folder.path + "/document", std::filesystem::perms::none);
  std::filesystem::permissions(folder.path, std::filesystem::perms::all);
  {
    const OneOfMany another;
    EXPECT_EQ(Files::TakeFolder(), Files::Folder::CantBeWritten);
    EXPECT_EQ(Files::MoveAside("document"), "");
    EXPECT_FALSE(Files::Delete("document"));
    EXPECT_FALSE(Files::Write("document", "ours"));
    std::filesystem::rename(folder.path + "/document", folder.path + "/another's letter");
    StartAgain();
    EXPECT_TRUE(Files::Write("document", "ours")) << "a file of another program is no obstacle";
  }
  EXPECT_TRUE(Files::Exists("another's letter"));
}

// The player gets back the rights to a file while the game is open. The game has gone on without the file, so
// it must not write over it.
TEST_F(Store, WhatCouldNotBeReadIsNotWrittenOver) {
  namespace fs = std::filesystem;
  Files::Write("document", "5,000 coins");
  for (const std::string& closed : {folder.path + "/document", folder.path}) {
    StartAgain();
    fs::permissions(folder.path, fs::perms::all);
    fs::permissions(closed, fs::perms::none);
    auto write = [] {
      const OneOfMany another;
      return Files::Write("document", "100 coins");
    };
    EXPECT_FALSE(write());
    fs::permissions(closed, fs::perms::all);
    EXPECT_FALSE(write()) << closed;
    EXPECT_EQ(Files::Read("document"), "5,000 coins");
  }
  StartAgain();
  EXPECT_TRUE(Files::Write("document", "5,100 coins"));
}

TEST_F(Store, WhatCameBackReadOnlyIsWrittenAgain) {
  namespace fs = std::filesystem;
  auto save = [](const std::string& text) {
    Preferences::SetText("document", text);
    return Preferences::Save() && Files::Write("document", text, Files::Flush::Behind);
  };
  save("from the backup");
  fs::permissions(folder.path, fs::perms::all);
  for (auto& entry : fs::directory_iterator(folder.path)) fs::permissions(entry, fs::perms(0444));
  const OneOfMany another;
  StartAgain();
  for (const char* text : {"one", "two", "three"}) {
    EXPECT_TRUE(save(text));
    EXPECT_EQ(Files::Read("document"), text);
    EXPECT_EQ(Files::Read("preferences"), Files::Read("preferences.copy"));
  }
  Files::WaitForDisk();
}

TEST_F(Store, AnEmptyVariableNamesNoFolder) {
  std::string own = std::getenv("DOMIVO_DATA") ? std::getenv("DOMIVO_DATA") : "";
  setenv("DOMIVO_DATA", "", 1);
  Statics::Reset();
  EXPECT_NE(Files::PathOf("a"), "/a");
  setenv("DOMIVO_DATA", "/named", 1);
  Statics::Reset();
  EXPECT_EQ(Files::PathOf("a"), "/named/a");
  setenv("DOMIVO_DATA", own.c_str(), 1);
}

// Whenever the program is killed, every entry has its old or its new value.
TEST_F(Store, AKilledProgramLosesNothingThatWasSaved) {
  const std::string filler(20000, 'x');
  auto write = [&](int i) {
    Preferences::SetText("document", Concat(i, filler));
    Preferences::SetInt("number", i);
    Preferences::Save();
    Files::Write("document", Concat(i, filler), Files::Flush::Behind);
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
