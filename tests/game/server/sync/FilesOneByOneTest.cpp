// The player's documents on a server that knows each by itself.
#include "game/server/sync/QvCloudSyncFileIOSync.h"
#include "tests/game/server/sync/Devices.h"

namespace {

const std::string things = "playerInventory.bytes";

// Keeps the newest revision of each file, and answers with all of them.
class ServerOfFiles : public TestServer {
 public:
  using File = ProtoModels::CloudSyncData::CloudSyncFile;

  ProtoModels::CloudSyncData stored;
  bool losesAnswers = false;

  void Ask(const WebRequest::Order& order, Callback<WebReply> answer) override {
    if (order.address.find("/cs/") == order.address.npos) return TestServer::Ask(order, answer);
    asked.push_back("cs");
    std::shared_ptr<ProtoModels::CloudSyncData> sent;
    if (order.body && ProtoIO::LoadFromBase64String(order.body, sent)) {
      for (const auto& file : sent->files) Take(*file);
    }
    answer(losesAnswers ? WebReply{"status 503", ""} : WebReply{"", *ProtoIO::SerializeToByteArray(stored)});
  }

  void Take(const File& file) {
    const auto known = Find(*file.key);
    if (file.revision != (known ? known->revision + 1 : 0)) return;
    known ? void(*known = file) : void(stored.files.Add(file));
  }
  void TakeFromElsewhere(const std::string& name, const std::string& guid, const std::string& bytes) {
    const auto known = Find(name);
    Take({.key = name, .revision = known ? known->revision + 1 : 0, .guid = guid, .data = ToBase64(bytes)});
  }
  std::shared_ptr<File> Find(const std::string& name) const {
    return ProtoModelExtensions::GetFile(&stored, name);
  }
  std::string BytesOf(const std::string& name) const { return *FromBase64(*Find(name)->data); }
  auto CountRequests() const { return std::ranges::count(asked, "cs"); }
};

class FilesOneByOne : public Devices {
 protected:
  ServerOfFiles* files = nullptr;

  void SetUp() override {
    Devices::SetUp();
    server.reset();  // it ends the other's way to the game, too
    server = std::make_unique<ServerOfFiles>();
    files = static_cast<ServerOfFiles*>(server.get());
    scheme = ConfigBase::QvFileIOCloudSyncTypes::QvCloudSync;
    Switch(phone);
  }

  void BeginWithAllSent() {
    Player().SetCanCloudSync(true);
    Take("ours");
    Wait(32);
    ASSERT_EQ(files->stored.files.size(), 4u);
  }
  void ComeBack() {
    World::TellPaused(true);
    World::TellPaused(false);
    Wait(32);
  }

  static std::string Here(const std::string& name) { return QvFileIO::instance()->Read(name).value_or(""); }
  static QvCloudSyncFileIOSync& Sync() {
    return *dynamic_cast<QvCloudSyncFileIOSync*>(QvFileIOCloudSync::instance());
  }
};

TEST_F(FilesOneByOne, WhatTheServerLacksIsSentWithTheNextRevision) {
  Take("ours");
  Wait(40);
  EXPECT_EQ(files->CountRequests(), 0) << "the player has not allowed it";

  Player().SetCanCloudSync(true);
  Wait(29);
  EXPECT_EQ(files->CountRequests(), 0);
  Wait(2);
  EXPECT_EQ(files->stored.files.size(), 4u);
  EXPECT_EQ(files->BytesOf(things), Here(things));

  Take("more");
  Wait(32);
  EXPECT_EQ(files->Find(things)->revision, 1);
  EXPECT_EQ(files->BytesOf(things), Here(things));
  EXPECT_EQ(files->Find("st.bytes")->revision, 0) << "nothing has changed there";
  EXPECT_FALSE(Sync().IsInConflict(things));
}

TEST_F(FilesOneByOne, WhatAnotherDeviceSavedIsNotReplacedBeforeSomebodyDecides) {
  BeginWithAllSent();
  const std::string ours = Here(things);
  files->TakeFromElsewhere(things, "theirs", "");
  ComeBack();
  EXPECT_TRUE(Sync().IsInConflict(things));
  EXPECT_EQ(Sync().GetServerBytes(things), "");
  EXPECT_EQ(Sync().GetPreviousServerBytes(things), ours);
  EXPECT_EQ(Here(things), ours);

  Take("more");
  Wait(32);
  ComeBack();
  EXPECT_EQ(files->Find(things)->guid, "theirs");
  EXPECT_TRUE(Sync().IsInConflict(things)) << "the server has only said the same again";

  Sync().MarkResolved(things);
  ComeBack();
  EXPECT_EQ(files->BytesOf(things), Here(things));
  EXPECT_FALSE(Sync().IsInConflict(things));
}

// Else whoever has the server reads whatever lies on the device.
TEST_F(FilesOneByOne, TheServerCannotAskForAFileByItsName) {
  BeginWithAllSent();
  const std::string secret = "backendStorage.bytes";
  ASSERT_FALSE(Here(secret).empty());
  for (const char* guid : {"first", "second"}) {
    files->TakeFromElsewhere(secret, guid, "bait");
    ComeBack();
    EXPECT_TRUE(Sync().IsInConflict(secret));
    Sync().MarkResolved(secret);
  }
  ComeBack();
  EXPECT_EQ(files->BytesOf(secret), "bait");
  EXPECT_NE(Here(secret), "bait");
}

TEST_F(FilesOneByOne, WhatArrivedWithoutAnAnswerIsNoConflict) {
  BeginWithAllSent();
  files->losesAnswers = true;
  Take("more");
  Wait(32);
  files->losesAnswers = false;
  Take("still more");
  Wait(32);
  EXPECT_FALSE(Sync().IsInConflict(things));
  ComeBack();
  EXPECT_EQ(files->BytesOf(things), Here(things));
}

TEST_F(FilesOneByOne, ADamagedAnswerIsAFailedRequest) {
  BeginWithAllSent();
  const std::string before = Sync().GetServerFileGuid(things);
  int timesTold = 0;
  Sync().onNewCloudData.Add({home, [&](QvCloudSyncFileIOSync&) { ++timesTold; }});
  files->TakeFromElsewhere("r.bytes", "sound", "");
  files->TakeFromElsewhere(things, "damaged", std::string(3, '\0'));
  ComeBack();
  EXPECT_EQ(timesTold, 1);
  EXPECT_EQ(Sync().GetServerFileGuid(things), before);
  EXPECT_FALSE(Sync().IsInConflict("r.bytes")) << "it came with the damaged one";
}

TEST_F(FilesOneByOne, TooManyRequestsWaitForTheNextMinute) {
  ConfigBase::instance()->cloudSyncTimeDelay = 0.5f;
  Player().SetCanCloudSync(true);
  for (int second = 0; second < 55; ++second) {
    Take(std::to_string(second));
    Wait(1);
  }
  EXPECT_EQ(files->CountRequests(), 9);
  Wait(6);
  EXPECT_EQ(files->CountRequests(), 10);
  EXPECT_EQ(files->BytesOf(things), Here(things));
}

}  // namespace
