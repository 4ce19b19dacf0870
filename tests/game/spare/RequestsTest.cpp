// Queues of requests, pictures from the web, and tools for people who run a server.
#include "engine/draw/Picture.h"
#include "game/server/PlayerRequests.h"
#include "game/spare/QvFetchTextureIncremental.h"
#include "game/spare/QvRequestLimitter.h"
#include "game/spare/ServerTools.h"
#include "game/spare/SpareParts.h"
#include "tests/game/server/ServerTest.h"

namespace {

class SpareRequests : public ServerTest {
 protected:
  void SetUp() override {
    ServerTest::SetUp();
    RegisterSpareParts();
  }

  static long Asked(const TestServer& server, const char* path) {
    return std::count(server.asked.begin(), server.asked.end(), path);
  }
};

TEST_F(SpareRequests, ToolsAskForOnePlayerAfterTheOther) {
  Load(R"({"name": "Tools", "QvLeaderboardsPopulation": {"startPid": 100, "endPid": 102, "nameBase": "Bot "},
           "PlayerPositionRequestTest": {"startPid": 1, "endPid": 0}})");
  int ended = 0;
  server->fate = [&](const std::string& path) {  // the second has no nonce
    return path == "client/nonce" && Asked(*server, "client/nonce") == 2 ? TestServer::Refused
                                                                         : TestServer::Arrives;
  };
  Get<QvLeaderboardsPopulation>("Tools").UpdateLeaderboards([&] { ++ended; });
  EXPECT_TRUE(FramesUntil([&] { return ended > 0; }));
  EXPECT_EQ(Asked(*server, "client/nonce"), 3);
  EXPECT_EQ(Asked(*server, "comp/update"), 2);
  EXPECT_TRUE(Log::Has("pid: 102, name: Bot , level: 0, score: 0"));
  Get<PlayerPositionRequestTest>("Tools").GetPlayerPositionList([&] { ++ended; });
  EXPECT_TRUE(FramesUntil([&] { return ended > 1; }));
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_EQ(ended, 2);
}

TEST_F(SpareRequests, AQueueRunsFourAtOnce) {
  auto& queue = *QvRequestLimitter::instance();
  server->wayBack = 1;
  std::string heard;
  std::vector<std::shared_ptr<ServerRequest>> all;
  for (int i = 0; i < 7; ++i) {
    all.push_back(std::make_shared<QvServerRequestsBackend::NonceRequest>());
    all[static_cast<size_t>(i)]->groupId = i == 3 || i == 6 ? 1 : 0;
    all[static_cast<size_t>(i)]->onComplete = [&, i](std::shared_ptr<ServerRequest>) { heard += Concat(i); };
    queue.Add(all[static_cast<size_t>(i)]);
  }
  Frame();
  EXPECT_EQ(server->asked.size(), 0u) << "they take their first step in the next frame";
  Frame();
  EXPECT_EQ(server->asked.size(), 4u);
  queue.StopRequest(all[0]);
  queue.StopRequestsWithGroup(1);
  EXPECT_TRUE(FramesUntil([&] { return queue.runningRequests.empty() && queue.pendingRequests.empty(); }));
  EXPECT_EQ(heard, "2154");
  EXPECT_EQ(server->asked.size(), 6u);
}

TEST_F(SpareRequests, PicturesComeFourByFour) {
  Web web;
  WebRequest::Use(&web);
  auto& pictures = *QvFetchTextureIncremental::instance();
  web.reply.body = Picture{2, 1, Pixels(2)}.ToPng();
  std::string heard;
  auto hear = [&](const std::vector<QvFetchTextureIncremental::TextureResult>& came, bool isFinished) {
    for (const auto& one : came) heard += one.texture ? Concat(one.textureSetId, " ") : "none ";
    heard += isFinished ? "| " : ", ";
  };
  std::vector<QvFetchTextureIncremental::TextureRequest> list(6);
  for (int i = 0; i < 6; ++i) list[static_cast<size_t>(i)] = {i, i == 4 ? "" : Concat("http://a/", i)};
  EXPECT_EQ(pictures.GetTicketForFetchTexturesQueue(list, hear), 0);
  EXPECT_EQ(pictures.GetTicketForFetchTexturesQueue(list, hear), 1);
  EXPECT_EQ(pictures.GetTicketForFetchTexturesQueue({}, hear), 2);
  pictures.StopRequest(1);
  EXPECT_TRUE(FramesUntil([&] { return pictures.requests.empty(); }));
  EXPECT_EQ(heard, "0 1 2 3 , none 5 | | ");
  heard.clear();
  pictures.GetTicketForFetchTexturesQueue(list, hear);
  EXPECT_EQ(heard, "0 1 2 3 , none 5 | ") << "cached pictures come at once";
  EXPECT_EQ(web.asked, 5);
}

}  // namespace
