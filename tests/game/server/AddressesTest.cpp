// How requests are written, parameter by parameter. The form is fixed, because it was agreed on with the
// server's side long ago.
#include <fstream>

#include "game/core/ConfigBase.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/CompetitionRequests.h"
#include "game/server/FriendRequests.h"
#include "game/server/PlayerRequests.h"
#include "game/server/UrlBuilder.h"
#include "tests/game/server/ServerTest.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Backend = QvServerRequestsBackend;

class Addresses : public ServerTest {
 protected:
  // Returns the part in which requests differ. The common beginning and end are checked here.
  static std::string Own(ServerRequest& request) {
    const std::string address = request.GetUrl();
    const std::string start = "?timestamp=2024-01-01%2000%3A00%3A00&run_platform=android";
    const size_t at = address.find(start), end = address.rfind("&sig=");
    EXPECT_TRUE(address.starts_with("http://game.test/") && at != address.npos) << address;
    return address.substr(17, at - 17) + address.substr(at + start.size(), end - at - start.size());
  }
};

TEST_F(Addresses, AreSignedFromTheirPathOn) {
  for (auto [data, signature] : {std::pair{"", "Ki%2FB75oBFCpqvbqZA3DoAhjBuZzzLQ4v%2FWV7wxdoxVo%3D"},
                                 {"QUJD", "uooIUIjqV5eGfmjDK3CAiMHked2sh1ZhT0UJ7uTtjhk%3D"}}) {
    UrlBuilder url("https://game.test:81/v1/");
    url.addPath("cs/get").addParams("a", 1).addParams("b", "a /ž~").addParams("none", std::nullopt);
    url.addParams("n", -7).addParams("file", {"x", std::nullopt, "y"}).addData(data);
    EXPECT_EQ(url.SignAndToString("open", "secret"),
              Concat("https://game.test:81/v1/cs/get?timestamp=2024-01-01%2000%3A00%3A00&run_platform=android"
                     "&a=1&b=a%20%2F%C5%BE~&n=-7&ap=open&file=x&file=y&sig=",
                     signature));
    EXPECT_TRUE(Log::Has("Problem with key = none value: \"\""));
  }
}

TEST_F(Addresses, TellWhoAsks) {
  ConfigBase::instance()->facebookAppPlayerSuffix = "-x";
  const std::string start = "users/getId&installId=me&app=domivo";
  struct Case {
    ProtoModels::Text facebook, apple;
    std::string added;
  };
  for (const Case& player : {Case{{}, {}, ""},
                             {"", " ", ""},
                             {{}, "A", "&fbIdForApp=A-apl--x"},
                             {"F", "", "&fbIdForApp=F-x"},
                             {"F", "A", "&fbIdForApp=F-x"}}) {
    QvPlayerSettings::instance()->Model()->facebookPlayerId = player.facebook;
    QvPlayerSettings::instance()->Model()->applePlayerId = player.apple;
    Backend::IdRequest request;
    request.installId = "me";
    EXPECT_EQ(Own(request), Concat(start, player.added, "&ap=public"));
  }
}

TEST_F(Addresses, OfSnapshots) {
  using Schemes = ConfigBase::QvFileIOCloudSyncTypes;
  ConfigBase::instance()->cloudSyncType = Schemes::QvCloudSync;
  const std::string who = "&app=domivo&pid=7&nonce=n";
  Backend::GetCloudSyncDataRequest get;
  get.SetPid("7");
  get.nonce = "n";
  EXPECT_EQ(Own(get), "cs/get" + who + "&ap=public");
  ConfigBase::instance()->cloudSyncType = Schemes::QvSnapshotCloudSync;
  EXPECT_EQ(Own(get), "cs/get" + who + "&addSnapshotInfo=true&ap=public");

  Backend::UpdateCloudSyncDataRequest update;
  update.SetPid("7");
  update.nonce = "n";
  EXPECT_EQ(Own(update), "cs/update" + who + "&ap=public");
  update.SetVersionInfo(0, "");
  EXPECT_EQ(Own(update), "cs/update" + who + "&snapshotId=0&snapshotGUID=&ap=public");
  const std::string empty = update.GetUrl();
  update.AddData({.snapshotId = 7});
  EXPECT_NE(update.GetUrl(), empty) << "what is posted is signed, too";
  EXPECT_EQ(update.GetRequestData()->snapshotId, 7);

  EXPECT_EQ(Backend::NonceRequest().GetUrl(),
            "http://game.test/client/nonce?timestamp=2024-01-01%2000%3A00%3A00&run_platform=android");
}

TEST_F(Addresses, OfWhatTheGameItselfNeverAsks) {
  auto expect = [&](auto request, const std::string& address) {
    request.pid = "7";
    if constexpr (requires { request.app; }) request.app = "domivo";
    EXPECT_EQ(Own(request), address);
  };
  const std::string who = "&app=domivo&pid=7", empty = "&sR=0&country=x", end = "&ap=public";
  auto list = [](auto request) {
    request.country = request.distAroundPlayer = request.leadTotalEntries = "x";
    return request;
  };
  auto lead = list(Backend::LeaderboardsRequest());
  const std::string first = "&res=protobuf&distAroundPlayer=x&topEntries=0";
  expect(lead, Concat("comp/lead", who, empty, first, "&leadTotalEntries=x&lv=0&comp=0&e=0", end));
  lead.comp = lead.e = -1;
  expect(lead, Concat("comp/lead", who, empty, first, "&leadTotalEntries=x&lv=0", end));
  expect(list(Backend::SegmentedLeaderboardsRequest()),
         Concat("comp/segmentedLead", who, empty, first,
                "&maxEntriesPerLead=5&leadTotalEntries=x&lv=0&comp=0&e=0", end));

  auto prizes = list(Backend::GetPrizesRequest());
  prizes.leadType = "t";
  expect(prizes, Concat("comp/getPrizes", who, empty,
                        "&distAroundPlayer=x&topEntries=0&leadTotalEntries=x&leadType=t", end));
  auto combination = list(Backend::GetPrizesRequestCombinationLead());
  combination.leadType = "t";
  expect(combination,
         Concat("comp/getPrizes", who, empty,
                "&distAroundPlayer=x&topEntries=0&leadTotalEntries=x&maxEntriesPerLead=5&leadType=t", end));
  expect(Backend::AckPrizesRequest(), Concat("comp/ackPrizes", who, end));

  Backend::UpdateRequest score(3, "", "cz");
  score.nonce = "n";
  expect(score, Concat("comp/update", who, "&sR=3&c=cz&nonce=n&rank2=0&lv=1&s=0", end));
  score.n = "Mia";
  score.imageUrl = "i";
  score.room = "r";
  score.SetScore(-1);
  expect(score, Concat("comp/update", who, "&sR=3&c=cz&nonce=n&rank2=0&lv=1&n=Mia&image=i&room=r", end));
  Backend::ActiveCompetitionRequest active;
  EXPECT_EQ(Own(active), "comp/active&app=domivo" + end);
  expect(Backend::GetPlayerPositionsRequest(), Concat("comp/getPositions", who, "&res=protobuf", end));

  Backend::EventLeadRequest event;
  event.appName = "domivo";
  event.eventId = "e";
  expect(event, Concat("geteventslead&app=domivo&res=proto&PlayerId=7&Eventid=e", end));
  Backend::EventScoreUpdateRequest points;
  points.eventId = "e";
  points.s2 = 100000;
  points.name = points.countryFlag = points.imageUrl = points.nonce = "x";
  expect(points,
         Concat("updatechallengescore&app=domivo&res=proto&PlayerId=7&Eventid=e&Score1=0&Score2=100000"
                "&player_name=x&player_rank=0&player_flag=x&imageUrl=x&nonce=x",
                end));
  Backend::UploadLeadDataRequest upload;
  upload.eventId = upload.dataId = upload.nonce = "x";
  expect(upload, Concat("savedata&gameName=domivo&eventId=x&playerId=7&DataId=x&nonce=x", end));

  expect(Backend::FacebookInviteFriends(), Concat("facebook/getInvitableFriends", who, "&pages=0", end));
  expect(Backend::FacebookPlayingFriends(), Concat("facebook/getPlayingFriends", who, end));
  Backend::QvServerGetFriendProfiles profiles;
  profiles.files = {"a", "b"};
  expect(profiles, Concat("cs/getProfiles", who, end, "&filename=a&filename=b"));
  expect(Backend::QvServerPlayerMessages(), Concat("messages/getMessages", who, end));
  Backend::QvServerMarkMessagesAsRead read;
  read.requestIds = "1,2";
  expect(read, Concat("messages/markAsRead", who, "&requestIds=1%2C2", end));
  expect(Backend::AppMessagesRequest(), Concat("getMessage&app=domivo&playerID=7", end));
  expect(Backend::UpdateAppMessageRead(), Concat("updateMessage&pid=7", end));
}

TEST_F(Addresses, ASettingsFileIsLaidOverTheGamesOwn) {
  TemporaryFolder folder;
  const std::string file = folder.path + "/game.json";
  setenv("DOMIVO_SERVER", file.c_str(), 1);
  auto read = [&](const char* text) {
    std::ofstream(file) << text;
    Statics::NextProgram();
    Log::Forget();
    const QvServerConstants& constants = *QvServerConstants::instance();
    return Concat(constants.urlBase, " ", constants.appName, " ", Log::Count(Log::Level::Error));
  };
  EXPECT_EQ(read(R"({"urlBase": "http://a/"})"), "http://a/ domivo 0");
  EXPECT_EQ(read(R"({"urlBse": "http://a/"})"), " domivo 1");
  EXPECT_EQ(read(""), " domivo 1") << "who misspells its name is told";
  unsetenv("DOMIVO_SERVER");
}

TEST_F(Addresses, WithoutWhatChangesAreTheKeyOfACache) {
  ServerRequest request;
  for (auto [address, key] : {std::pair{"http://signal.example/timestamps?timestamp=1&a=2&sig=3",
                                        "http://signal.example/timestamps?timestamp&a=2&sig"},
                              {"http://a/b?sig=3&a=2", "http://a/b?sig&a=2"},
                              {"http://a/b?a=2&signed=1", "http://a/b?a=2&signed=1"}})
    EXPECT_EQ(request.GetCacheKey(address), key);
}

}  // namespace
