// Saved documents: two copies of each, and what happens when one of them is damaged.
#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>

#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/core/QvNotificationCenter.h"
#include "game/models/AppRateDAO.h"
#include "game/persistence/FileIOChanges.h"
#include "game/persistence/ProtoIO.h"
#include "game/persistence/QvUID.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using ProtoModels::AppRateDAO;

class Documents : public testing::Test {
 protected:
  void SetUp() override { StartAgain(); }
  void TearDown() override { Statics::Reset(); }

  void StartAgain() {
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
  }

  static bool Save(int times) {
    AppRateDAO document;
    document.playerGamesSinceLastRate = times;
    return ProtoIO::SaveToFile("a.bytes", &document);
  }
  static int Load() {
    std::shared_ptr<AppRateDAO> document;
    return ProtoIO::LoadFromFile("a.bytes", document) ? document->playerGamesSinceLastRate : -1;
  }
};

TEST_F(Documents, AreKeptTwiceAndReadFromEither) {
  EXPECT_EQ(Load(), -1);
  EXPECT_TRUE(Save(7));
  EXPECT_EQ(Preferences::GetText("a.bytes"), ToBase64(*Files::Read("a.bytes")));
  EXPECT_EQ(Load(), 7);
  Preferences::Delete("a.bytes");
  EXPECT_EQ(Load(), 7);
  Save(8);
  Files::Delete("a.bytes");
  EXPECT_EQ(Load(), 8);
}

TEST_F(Documents, ADamagedEntryGivesWayToTheFile) {
  Save(7);
  for (const char* damaged : {"no Base64!", "CA=="}) {  // the second is cut in the middle of a field
    Preferences::SetText("a.bytes", damaged);
    EXPECT_EQ(Load(), 7) << damaged;
  }
  EXPECT_TRUE(Log::Has("PROBLEM WITH LOADING a.bytes"));
}

TEST_F(Documents, WhatCannotBeReadIsKeptBeforeItIsReplaced) {
  QvFileIO::instance()->Write("a.bytes", "\x08");
  EXPECT_EQ(Load(), -1);
  EXPECT_EQ(Load(), -1);
  EXPECT_TRUE(Log::Has("a.bytes can't be read; it is kept as a.bytes.unreadable"));
  Save(1);
  EXPECT_EQ(Files::Read("a.bytes.unreadable"), "\x08");
  EXPECT_FALSE(Files::Exists("a.bytes.unreadable2"));

  QvFileIO::instance()->Write("a.bytes", "\x09");
  Load();
  EXPECT_EQ(Files::Read("a.bytes.unreadable"), "\x08");
  EXPECT_EQ(Files::Read("a.bytes.unreadable2"), "\x09");
}

TEST_F(Documents, BothCopiesAreKeptWhenNeitherCanBeRead) {
  Save(1);
  Preferences::SetText("a.bytes", "no Base64!");
  Files::Write("a.bytes", "\x08");
  EXPECT_EQ(Load(), -1);
  EXPECT_FALSE(QvFileIO::instance()->FileExists("a.bytes"));
  EXPECT_EQ(Preferences::GetText("a.bytes.unreadable"), "no Base64!");
  EXPECT_EQ(Files::Read("a.bytes.unreadable"), "\x08");
}

TEST_F(Documents, ACopyThatCannotBeOpenedMovesAsideToo) {
  TemporaryFolder folder;
  Files::UseFolder(folder.path);
  std::filesystem::create_symlink("/proc/self/mem", folder.path + "/a.bytes");  // exists, but can't be read
  EXPECT_EQ(Load(), -1);
  EXPECT_TRUE(Save(1));
  EXPECT_TRUE(std::filesystem::is_symlink(folder.path + "/a.bytes.unreadable"));
  EXPECT_EQ(Load(), 1);
}

// Otherwise a document might hold coins that the preferences still note as owed.
TEST_F(Documents, AreNotNewerThanThePreferences) {
  TemporaryFolder folder;
  Files::UseFolder(folder.path);
  EXPECT_TRUE(Save(7));
  const auto ignoredBefore = std::signal(SIGXFSZ, SIG_IGN);
  rlimit usual{};
  getrlimit(RLIMIT_FSIZE, &usual);
  const rlimit tight{30, usual.rlim_max};  // enough for the document alone
  setrlimit(RLIMIT_FSIZE, &tight);
  const bool saved = Save(8);
  setrlimit(RLIMIT_FSIZE, &usual);
  std::signal(SIGXFSZ, ignoredBefore);
  EXPECT_FALSE(saved);
  EXPECT_EQ(Files::Read("a.bytes"), "\x10\x07");
  Statics::Reset();
  Files::UseFolder(folder.path);
  EXPECT_EQ(Load(), 7);
  EXPECT_TRUE(Save(9)) << "once there is room";
}

TEST_F(Documents, NoNameLeadsOutOfTheFolderOrToThePreferences) {
  Preferences::SetInt("coins", 1);
  Preferences::Save();
  std::string preferences = *Files::Read("preferences");
  auto* store = QvFileIO::instance();
  for (std::string name : {"", ".", "..", "../a", "/tmp/a", "a/../../b", "preferences", "preferences.new"}) {
    EXPECT_FALSE(store->Write(name, "x")) << name;
    EXPECT_FALSE(store->WriteText(name, "x")) << name;
    EXPECT_FALSE(store->FileExists(name)) << name;
    EXPECT_FALSE(store->Read(name)) << name;
    EXPECT_FALSE(store->ReadText(name)) << name;
  }
  EXPECT_EQ(Files::Read("preferences"), preferences);
  EXPECT_TRUE(store->Write("..a b.bytes", "x")) << "the name is odd, but valid";
}

TEST_F(Documents, AFailedSaveSaysSoOnce) {
  Files::UseFolder("/proc/nowhere");
  EXPECT_FALSE(Save(1));
  EXPECT_EQ(Log::Count(Log::Level::Error), 1);
  EXPECT_TRUE(Log::Has("could not save a.bytes"));
}

TEST_F(Documents, Base64IsStrict) {
  for (std::string bytes : {"", "a", "ab", "abc", "\xff\xfe\x00\x01"})
    EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
  EXPECT_EQ(ToBase64("ab"), "YWI=");
  for (const char* wrong : {"YWI", "YW=I", "=YWI", "YW I", "Y===", "YWI=\n"})
    EXPECT_FALSE(FromBase64(wrong)) << wrong;
}

TEST_F(Documents, AnEmptyFileIsADocumentWithItsDefaults) {
  std::shared_ptr<AppRateDAO> document;
  EXPECT_TRUE(ProtoIO::SaveToFile<AppRateDAO>("a.bytes", nullptr));
  EXPECT_EQ(Files::Read("a.bytes"), "");
  EXPECT_TRUE(ProtoIO::LoadFromFile("a.bytes", document));
  EXPECT_TRUE(document);
}

TEST_F(Documents, ComeFromTextAndAreCopied) {
  AppRateDAO original;
  original.playerGamesSinceLastRate = 7;
  auto copy = ProtoIO::Clone(&original);
  ASSERT_TRUE(copy);
  EXPECT_EQ(ProtoIO::SerializeToByte64(*copy), ProtoIO::SerializeToByte64(original));
  EXPECT_FALSE(ProtoIO::Clone<AppRateDAO>(nullptr));

  for (std::optional<std::string> wrong : {std::optional<std::string>(), {"abc"}, {"CA=="}}) {
    EXPECT_FALSE(ProtoIO::LoadFromBase64String(wrong, copy)) << wrong.value_or("none");
    EXPECT_FALSE(copy) << "the old record is gone";
  }
  EXPECT_TRUE(ProtoIO::LoadFromBase64String<AppRateDAO>("", copy));
}

struct Owner {
  std::string& order;
  char sign;
  void Reload() { order += sign; }
};

TEST_F(Documents, OwnersLoadAgainOnceAConflictIsResolved) {
  std::string order;
  Owner a{order, 'a'}, b{order, 'b'};
  FileIOChanges::instance()->OnChange({&a, &Owner::Reload});
  FileIOChanges::instance()->OnChange({&b, &Owner::Reload});
  FileIOChanges::instance()->OnChange({&a, &Owner::Reload});
  QvNotificationCenter::instance()->Broadcast("messageconflictresolved");
  EXPECT_EQ(order, "");
  QvNotificationCenter::instance()->Broadcast("MessageConflictResolved");
  EXPECT_EQ(order, "ba");
}

TEST_F(Documents, TheInstallationKeepsItsIdentifier) {
  std::string first = QvUID::InstallId(), own = QvUIDPrivate::InstallId();
  EXPECT_EQ(first.size(), 36u);
  EXPECT_EQ(first[14], '4');
  EXPECT_NE(first, own);
  EXPECT_EQ(Files::Read("qvuid.txt"), first);
  QvUIDPrivate::Reset();
  EXPECT_NE(QvUIDPrivate::InstallId(), own);
  EXPECT_EQ(QvUID::InstallId(), first);

  QvFileIO::instance()->WriteText("qvuid.txt", "");  // an empty one counts as missing
  std::string stored = *Files::Read("preferences");
  StartAgain();
  Files::Write("preferences", stored);
  EXPECT_EQ(QvUID::InstallId().size(), 36u);
}

}  // namespace
