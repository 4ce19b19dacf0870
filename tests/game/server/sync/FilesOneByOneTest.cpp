// The player's documents on a server that stores each of them separately.
#include "game/server/sync/QvCloudSyncFileIOSync.h"
#include "tests/game/server/sync/Devices.h"

namespace {

const std::string things = "playerInventory.bytes";

using File = ProtoModels::CloudSyncData::CloudSyncFile;

class FilesOneByOne : public Devices {
 protected:
  void SetUp() override {
    Devices::SetUp();
    scheme = ConfigBase::QvFileIOCloudSyncTypes::QvCloudSync;
    Switch(phone);
  }

  void BeginWithAllSent() {
    SignInAs("Ann");
    Take("ours");
    Wait(32);
    ASSERT_EQ(Stored()->files.size(), 4u);
  }
  void ComeBack() {
    World::TellPaused(true);
    World::TellPaused(false);
    Wait(32);
  }

  // What the server has stored for the only account.
  std::shared_ptr<ProtoModels::CloudSyncData> Stored() const {
    auto stored = std::make_shared<ProtoModels::CloudSyncData>();
    if (!server->accounts.empty()) ProtoIO::LoadFromByteStream(server->accounts.begin()->second, stored);
    return stored;
  }
  File Find(const std::string& name) const {
    const auto stored = Stored();
    const auto found = ProtoModelExtensions::GetFile(stored.get(), name);
    return found ? *found : File();
  }
  std::string BytesOf(const std::string& name) const { return *FromBase64(Find(name).data.value_or("")); }
  void TakeFromElsewhere(const std::string& name, const std::string& guid, const std::string& bytes) {
    const auto stored = Stored();
    const auto known = ProtoModelExtensions::GetFile(stored.get(), name);
    const File file{
        .key = name, .revision = known ? known->revision + 1 : 0, .guid = guid, .data = ToBase64(bytes)};
    known ? void(*known = file) : void(stored->files.Add(file));
    server->accounts.begin()->second = *ProtoIO::SerializeToByteArray(*stored);
  }
  auto CountRequests() const {
    return std::ranges::count_if(server->asked, [](const auto& path) { return path.starts_with("cs/"); });
  }

  static std::string Here(const std::string& name) { return QvFileIO::instance()->Read(name).value_or(""); }
  static QvCloudSyncFileIOSync& Sync() {
    return *dynamic_cast<QvCloudSyncFileIOSync*>(QvFileIOCloudSync::instance());
  }
};

TEST_F(FilesOneByOne, WhatTheServerLacksIsSentWithTheNextRevision) {
  Take("ours");
  Wait(40);
  EXPECT_EQ(CountRequests(), 0) << "nobody has signed in";

  SignInAs("Ann");
  Wait(29);
  EXPECT_EQ(CountRequests(), 0);
  Wait(2);
  EXPECT_EQ(Stored()->files.size(), 4u);
  EXPECT_EQ(BytesOf(things), Here(things));

  Take("more");
  Wait(32);
  EXPECT_EQ(Find(things).revision, 1);
  EXPECT_EQ(BytesOf(things), Here(things));
  EXPECT_EQ(Find("st.bytes").revision, 0) << "nothing has changed there";
  EXPECT_FALSE(Sync().IsInConflict(things));
}

TEST_F(FilesOneByOne, EachDeviceSeesWhatTheOtherHasChanged) {
  BeginWithAllSent();
  Switch(tablet);
  Take("another thing");
  SignInAs("ann");
  Wait(32);
  EXPECT_TRUE(Sync().IsInConflict(things));
  EXPECT_EQ(ThingsIn(*Sync().GetServerBytes(things)), Things{"ours"});
  EXPECT_EQ(Done(), Things{"another thing"}) << "nothing is written here";

  Sync().MarkResolved(things);
  ComeBack();
  Switch(phone);
  Sync();  // a start asks the server for its files
  Wait(32);
  EXPECT_TRUE(Sync().IsInConflict(things));
  EXPECT_EQ(Done(), Things{"ours"});
}

TEST_F(FilesOneByOne, AnotherAccountBeginsWithWhatIsHere) {
  BeginWithAllSent();
  server->wayBack = 5;  // the answer for Ann's account arrives after Ben has signed in
  Take("more");
  Wait(31);
  server->wayBack = 0;
  SignInAs("Ben");
  Wait(40);
  ASSERT_EQ(server->accounts.size(), 2u);
  for (const auto& [name, record] : server->accounts) {
    std::shared_ptr<ProtoModels::CloudSyncData> stored;
    ProtoIO::LoadFromByteStream(record, stored);
    EXPECT_EQ(ThingsIn(*FromBase64(*ProtoModelExtensions::GetFile(stored.get(), things)->data)),
              (Things{"ours", "more"}));
  }
  EXPECT_FALSE(Sync().IsInConflict(things));
}

TEST_F(FilesOneByOne, WhatAnotherDeviceSavedIsNotReplacedBeforeSomebodyDecides) {
  BeginWithAllSent();
  const std::string ours = Here(things);
  TakeFromElsewhere(things, "theirs", "");
  ComeBack();
  EXPECT_TRUE(Sync().IsInConflict(things));
  EXPECT_EQ(Sync().GetServerBytes(things), "");
  EXPECT_EQ(Sync().GetPreviousServerBytes(things), ours);
  EXPECT_EQ(Here(things), ours);

  Take("more");
  Wait(32);
  ComeBack();
  EXPECT_EQ(Find(things).guid, "theirs");
  EXPECT_TRUE(Sync().IsInConflict(things)) << "the server has only said the same again";

  Sync().MarkResolved(things);
  ComeBack();
  EXPECT_EQ(BytesOf(things), Here(things));
  EXPECT_FALSE(Sync().IsInConflict(things));
}

// Otherwise anybody who controls the server could read any file on the device.
TEST_F(FilesOneByOne, TheServerCannotAskForAFileByItsName) {
  BeginWithAllSent();
  const std::string secret = "backendStorage.bytes";
  ASSERT_FALSE(Here(secret).empty());
  for (const char* guid : {"first", "second"}) {
    TakeFromElsewhere(secret, guid, "bait");
    ComeBack();
    EXPECT_TRUE(Sync().IsInConflict(secret));
    Sync().MarkResolved(secret);
  }
  ComeBack();
  EXPECT_EQ(BytesOf(secret), "bait");
  EXPECT_NE(Here(secret), "bait");
}

TEST_F(FilesOneByOne, WhatArrivedWithoutAnAnswerIsNoConflict) {
  BeginWithAllSent();
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  Take("more");
  Wait(32);
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  Take("still more");
  Wait(32);
  EXPECT_FALSE(Sync().IsInConflict(things));
  ComeBack();
  EXPECT_EQ(BytesOf(things), Here(things));
}

// The game is killed before the answer arrives. The player may have played on until then.
TEST_F(FilesOneByOne, WhatAKilledDeviceHadSentIsNoConflict) {
  BeginWithAllSent();
  for (const bool arrives : {false, true}) {
    for (const bool goesOn : {false, true}) {
      server->fate = [=](const std::string& path) {
        return path != "cs/update" ? TestServer::Arrives
               : arrives           ? TestServer::AnswerLost
                                   : TestServer::RequestLost;
      };
      Take(Concat("sent ", arrives, goesOn));
      Wait(31);
      if (goesOn) Take(Concat("not sent ", arrives));
      Kill();

      server->fate = [](const std::string&) { return TestServer::Arrives; };
      Switch(phone);
      Sync();
      Wait(32);
      EXPECT_FALSE(Sync().IsInConflict(things)) << arrives << goesOn;
      ComeBack();
      EXPECT_EQ(BytesOf(things), Here(things)) << arrives << goesOn;
    }
  }
}

// The device is offline for a long time. Changes that wait to be sent must not make it forget what it had
// sent before.
TEST_F(FilesOneByOne, NobodyForgetsWhatHeSentHoweverLongHeIsOffline) {
  BeginWithAllSent();
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  Take("sent");
  Wait(47);
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  server->hasNetwork = false;
  for (int i = 0; i < 50; ++i) {
    Take(std::to_string(i));
    Wait(31);
  }
  server->hasNetwork = true;
  ComeBack();
  EXPECT_FALSE(Sync().IsInConflict(things));
  ComeBack();
  EXPECT_EQ(BytesOf(things), Here(things));
}

TEST_F(FilesOneByOne, ADamagedAnswerIsAFailedRequest) {
  BeginWithAllSent();
  const std::string before = Sync().GetServerFileGuid(things);
  int timesTold = 0;
  Sync().onNewCloudData.Add({home, [&](QvCloudSyncFileIOSync&) { ++timesTold; }});
  TakeFromElsewhere("r.bytes", "sound", "");
  TakeFromElsewhere(things, "damaged", std::string(3, '\0'));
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
  EXPECT_EQ(CountRequests(), 9);
  Wait(6);
  EXPECT_EQ(CountRequests(), 10);
  EXPECT_EQ(BytesOf(things), Here(things));
}

}  // namespace
