// The game's requests to its server, and what it does with the answers.
#include <deque>

#include "game/core/ConfigBase.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/PlayerRequests.h"
#include "tests/game/server/ServerTest.h"

namespace {

using Status = ServerRequest::RequestStatus;
using GetRequest = QvServerRequestsBackend::GetCloudSyncDataRequest;
using UpdateRequest = QvServerRequestsBackend::UpdateCloudSyncDataRequest;
using Strings = std::vector<std::string>;

class Requests : public ServerTest {
 protected:
  // Runs the request to its end. The callback must be called once, and not within the call itself.
  template <class Request>
  std::shared_ptr<Request> Run(std::shared_ptr<Request> request) {
    int heard = 0;
    backend().GetCSData(request, [&](std::shared_ptr<ServerRequest> finished) {
      EXPECT_EQ(finished, request);
      ++heard;
    });
    EXPECT_EQ(heard, 0);
    EXPECT_TRUE(FramesUntil([&] { return heard > 0; }));
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_EQ(heard, 1);
    return request;
  }

  std::shared_ptr<UpdateRequest> Upload(int id, const std::string& guid, const std::string& text = "AAAA") {
    auto request = std::make_shared<UpdateRequest>();
    ProtoModels::CloudSyncData snapshot;
    auto file = snapshot.files.Add();
    file->key = "player.bytes";
    file->data = text;
    request->AddData(snapshot);
    request->SetVersionInfo(id, guid);
    return Run(request);
  }

  static std::string Stored(const ProtoModels::CloudSyncData& snapshot) {
    const auto file = ProtoModelExtensions::GetFile(&snapshot, "player.bytes");
    return Concat(snapshot.snapshotId, " ", *snapshot.snapshotGUID, " ", file ? *file->data : "no file");
  }
};

TEST_F(Requests, ASnapshotGoesToTheServerAndComesBack) {
  EXPECT_EQ(Stored(*Run(std::make_shared<GetRequest>())->response()), "0  no file");
  EXPECT_EQ(Stored(*Upload(0, "a", "b25l")->response()), "0 a no file");
  EXPECT_EQ(Stored(*Run(std::make_shared<GetRequest>())->response()), "0 a b25l");
  EXPECT_EQ(Stored(*Upload(1, "b", "dHdv")->response()), "1 b no file");
  EXPECT_EQ(Stored(*Upload(2, "b", "none")->response()), "1 b no file") << "sent again after a lost answer";
  EXPECT_EQ(Stored(*Upload(1, "c", "none")->response()), "1 b dHdv") << "another device was first";
  EXPECT_EQ(std::count(server->asked.begin(), server->asked.end(), "users/getId"), 1);
  EXPECT_EQ(std::count(server->asked.begin(), server->asked.end(), "client/nonce"), 6);
}

TEST_F(Requests, WithoutAnIdOrANonceNothingIsSent) {
  server->hasNetwork = false;
  EXPECT_EQ(Run(std::make_shared<GetRequest>())->status, Status::NotSent);
  EXPECT_EQ(server->asked, Strings{});
  server->hasNetwork = true;
  for (const char* missing : {"users/getId", "client/nonce"}) {
    server->fate = [=](const std::string& path) {
      return path == missing ? TestServer::Refused : TestServer::Arrives;
    };
    EXPECT_EQ(Run(std::make_shared<GetRequest>())->status, Status::NotSent) << missing;
  }
}

TEST_F(Requests, WhatGetsLostOrComesLateDoesNoHarm) {
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  EXPECT_EQ(Upload(0, "a", "b25l")->status, Status::Error);
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  EXPECT_EQ(Stored(*Upload(0, "a", "b25l")->response()), "0 a no file") << "the same answer once more";

  server->fate = [&](const std::string& path) {
    server->wayThere = path == "cs/update" ? 30 : 0;
    return TestServer::Arrives;
  };
  EXPECT_EQ(Upload(1, "late", "none")->status, Status::Error);
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  server->wayThere = 0;
  EXPECT_EQ(Stored(*Upload(1, "b", "dHdv")->response()), "1 b no file");
  Frame(60);
  EXPECT_EQ(Stored(*Run(std::make_shared<GetRequest>())->response()), "1 b dHdv");
}

// Requests to a server of the test's own, which can send any reply.
class Answers : public ServerTest {
 protected:
  struct Web : WebRequest::FarEnd {
    WebReply reply{.error = ""};
    std::deque<Callback<WebReply>> waiting;  // empty while the server answers at once
    bool isSlow = false;
    int asked = 0;

    void Ask(const WebRequest::Order&, Callback<WebReply> answer) override {
      ++asked;
      isSlow ? waiting.push_back(answer) : answer(reply);
    }
  } web;

  // A request that keeps its answer, and can be sent twice.
  struct Kept : ProtoRequest<ProtoModels::StatusMessage> {
    std::string GetUrl() override { return Signed(To("kept").addParams("a", 1)); }
  };

  void SetUp() override {
    ServerTest::SetUp();
    WebRequest::Use(&web);
  }

  template <class Request>
  std::string Run(Request request) {
    auto held = std::make_shared<Request>(std::move(request));
    bool isOver = false;
    backend().ExecuteRequest(held, [&](std::shared_ptr<ServerRequest>) { isOver = true; });
    EXPECT_TRUE(FramesUntil([&] { return isOver; }));
    error = held->errorMessage;
    if (held->status != Status::Success) return held->status == Status::Error ? "error" : "not sent";
    if constexpr (requires { held->response()->message; }) return *held->response()->message;
    return "success";
  }

  std::string error;
};

const std::string yes = "\x08\x01\x12\x03yes", no = "\x08\x01\x12\x02no";

TEST_F(Answers, ThatMakeNoSenseAreErrors) {
  const std::string page = "<html>\nPlease sign in</html>";
  for (const WebReply& reply :
       {WebReply{"", page}, WebReply{"", yes.substr(0, 4)}, WebReply{"status 503", "busy\nfor long"},
        WebReply{"no connection", ""}, WebReply{"status 302", yes}}) {
    web.reply = reply;
    EXPECT_EQ(Run(Kept()), "error") << reply.body;
    EXPECT_EQ(error, reply.worked() ? "failed to load" : reply.body);
  }
  EXPECT_TRUE(Log::Has("ERROR: busy"));
  EXPECT_FALSE(Log::Has("for long")) << "one line is enough";

  for (const char* id : {"", "\x0a\x00", "Moved"}) {
    web.reply = {"", std::string(id, *id == '\x0a' ? 2 : strlen(id))};
    EXPECT_EQ(Run(QvServerRequestsBackend::IdRequest()), "error") << "an id needs a text";
  }
}

TEST_F(Answers, AreGivenUpAfterTheirTime) {
  web.isSlow = true;
  const double start = clock.seconds;
  EXPECT_EQ(Run(Kept()), "error");
  EXPECT_NEAR(clock.seconds - start, 15, 0.2);
  EXPECT_EQ(error, "");
  EXPECT_FALSE(web.waiting[0]) << "the callback is gone";

  auto late = std::make_shared<Kept>();
  backend().ExecuteRequest(late, nullptr);
  Frame();
  World::TellPaused(true);
  clock.seconds += 3600;
  World::TellPaused(false);
  Frame();
  EXPECT_EQ(late->status, Status::NotSent) << "time in the background does not count";
  web.waiting[1]({"", yes});
  Frame(15);
  Frame();
  EXPECT_EQ(late->status, Status::Error) << "it came in the very frame in which its time was over";
}

TEST_F(Answers, ThatWereKeptStandInForNewOnes) {
  using When = CacheGetStrategy;
  Kept kept;
  for (auto where : {CacheStategy::GetFromCache, CacheStategy::CacheToFile}) {
    kept.cache = where;
    kept.cacheGetStrategy = When::GetFromCache;
    web.reply = {"", "<html>"};
    EXPECT_EQ(Run(kept), "error");
    web.reply = {"", yes};
    EXPECT_EQ(Run(kept), "yes") << "an unreadable answer isn't cached";
    web.reply = {"", no};
    clock.seconds += 60;
    const int asked = web.asked;
    EXPECT_EQ(Run(kept), "yes");
    EXPECT_EQ(web.asked, asked);

    kept.cacheGetStrategy = When::GetFromCacheOnlyIfRequestFails;
    EXPECT_EQ(Run(kept), "no");
    web.reply = {"status 500", ""};
    EXPECT_EQ(Run(kept), "no");
    kept.cache = CacheStategy::DontCache;
    EXPECT_EQ(Run(kept), "error");
  }
}

TEST_F(Answers, WithoutANetworkOrAServer) {
  struct : Web {
    bool HasNetwork() override { return false; }
  } nothing;
  WebRequest::Use(&nothing);
  nothing.reply = {"", yes};
  EXPECT_EQ(Run(Kept()), "error");
  EXPECT_EQ(error, "Not Connected to internet! Please connect and try again");
  QvServerConstants::instance()->urlBase = "http://127.0.0.1:8/";
  EXPECT_EQ(Run(Kept()), "yes") << "a server on this machine needs no network";
  QvServerConstants::instance()->urlBase = "";
  for (int i = 0; i < 2; ++i) EXPECT_EQ(Run(Kept()), "error");
  EXPECT_EQ(nothing.asked, 1);
  EXPECT_EQ(std::count_if(Log::Lines().begin(), Log::Lines().end(),
                          [](const Log::Line& line) { return line.text.starts_with("No game server"); }),
            1);
}

// The player's id.

class PlayerIds : public ServerTest {
 protected:
  std::string Ask() {
    std::string pid = "nothing";
    backend().ExecuteGetPlayerId([&](std::shared_ptr<ServerRequest> request) {
      auto id = request->GetResponse<ProtoModels::Pid>();
      pid = id ? *id->pid : "none";
    });
    FramesUntil([&] { return pid != "nothing"; });
    return pid;
  }
  static std::string Kept() {
    std::shared_ptr<ProtoModels::RequestsBackendStorage> storage;
    ProtoIO::LoadFromFile("backendStorage.bytes", storage);
    return storage->lastKnownPid.value_or("none");
  }
};

TEST_F(PlayerIds, AreKeptForWhenTheServerIsAway) {
  server->hasNetwork = false;
  EXPECT_EQ(Ask(), "none");
  server->hasNetwork = true;
  const std::string pid = Ask();
  EXPECT_EQ(pid.size(), 32u);
  EXPECT_EQ(Kept(), pid);
  Statics::NextProgram();
  server->Join();
  server->hasNetwork = false;
  EXPECT_EQ(Ask(), pid);
  server->hasNetwork = true;
  EXPECT_EQ(Ask(), pid);
  EXPECT_EQ(server->asked.size(), 2u) << "the stored one did not count as the server's answer";
}

TEST_F(PlayerIds, AreForgottenBySomebodyNew) {
  server->wayBack = 1;
  std::string old;
  backend().ExecuteGetPlayerId(
      [&](std::shared_ptr<ServerRequest> request) { old = *request->GetResponse<ProtoModels::Pid>()->pid; });
  Frame();
  backend().ResetCache();
  EXPECT_TRUE(FramesUntil([&] { return !old.empty(); }));
  EXPECT_EQ(Kept(), "") << "this answer was for the previous player";

  QvPlayerSettings::instance()->Model()->facebookPlayerId = "Mia";
  const std::string pid = Ask();
  EXPECT_NE(pid, old);
  EXPECT_EQ(Kept(), pid);
}

TEST_F(PlayerIds, OfAuthorsAreMadeUp) {
  ConfigBase& config = *ConfigBase::instance();
  config.fakePlayerId = true;
  config.playerId = "12";
  QvServerRequestsBackend& asked = backend();
  QvPlayerSettings::instance();
  World::SetAuthoring(true);
  asked.ExecuteGetPlayerId(nullptr);
  EXPECT_EQ(asked.cachedPlayerId(), "12");
  EXPECT_TRUE(server->asked.empty());
  EXPECT_EQ(Kept(), "none");
}

}  // namespace
