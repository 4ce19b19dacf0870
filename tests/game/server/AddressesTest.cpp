// How requests are written, parameter by parameter. The form is fixed, because it was agreed on with the
// server's side long ago.
#include <fstream>

#include "game/core/ConfigBase.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/PlayerRequests.h"
#include "game/server/UrlBuilder.h"
#include "tests/game/server/ServerTest.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using Backend = QvServerRequestsBackend;

using Addresses = ServerTest;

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
  EXPECT_EQ(read(""), " domivo 1") << "an unreadable file is reported";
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
