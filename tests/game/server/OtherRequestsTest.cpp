// What the game itself does not use: competitions, queues of requests, pictures, messages.
#include <fstream>

#include "engine/draw/Picture.h"
#include "game/server/CompetitionRequests.h"
#include "game/server/FriendRequests.h"
#include "game/server/PlayerRequests.h"
#include "game/server/QvFetchTextureIncremental.h"
#include "game/server/QvRequestLimitter.h"
#include "game/server/QvServerMessages.h"
#include "game/server/ServerTools.h"
#include "tests/game/server/ServerTest.h"

namespace {

using Backend = QvServerRequestsBackend;

class OtherRequests : public ServerTest {
 protected:
  // The answer to all that is asked from now on.
  struct Web : WebRequest::FarEnd {
    WebReply reply{.error = ""};
    int asked = 0;

    void Ask(const WebRequest::Order&, Callback<WebReply> answer) override {
      ++asked;
      answer(reply);
    }
  };

  static long Asked(const TestServer& server, const char* path) {
    return std::count(server.asked.begin(), server.asked.end(), path);
  }
};

TEST_F(OtherRequests, ACompetitionIsKnownUntilItsEnd) {
  Web web;
  WebRequest::Use(&web);
  web.reply.body = *ProtoIO::SerializeToByteArray(ProtoModels::CompetitionMessage{.compEndTimestamp = 3600});
  std::shared_ptr<Backend::ActiveCompetitionRequest> request;
  auto ask = [&] {
    bool isOver = false;
    request = std::make_shared<Backend::ActiveCompetitionRequest>();
    request->cache = CacheStategy::GetFromCache;
    backend().GetActiveCompetition(request, [&](std::shared_ptr<ServerRequest>) { isOver = true; });
    EXPECT_TRUE(FramesUntil([&] { return isOver; }));
    return static_cast<double>(request->timeSpanTillEndOfCompetition()) / Ticks::perSecond;
  };
  EXPECT_NEAR(ask(), 3600, 1);
  Frame(3000);
  EXPECT_NEAR(ask(), 600, 1);
  EXPECT_EQ(web.asked, 1);
  Frame(700);
  EXPECT_NEAR(ask(), 3600, 1);
  web.reply.body = "<html>";
  Frame(7000);
  ask();
  EXPECT_EQ(request->endTime, 0) << "who does not answer names no end";
}

TEST_F(OtherRequests, CarryWhatTheyNeed) {
  std::string heard;
  auto hear = [&](std::shared_ptr<ServerRequest> request) { heard += Concat(request->status, " "); };
  auto update = std::make_shared<Backend::UpdateRequest>(1, "Mia", "cz");
  backend().CallWhenRequestComplete(update, hear);
  backend().UpdateUser(update, hear);
  auto positions = std::make_shared<Backend::GetPlayerPositionsRequest>();
  backend().GetPlayerPositionList(positions, hear);
  EXPECT_TRUE(FramesUntil([&] { return heard.size() == 24; }));
  EXPECT_EQ(heard, "Success Success Success ");
  EXPECT_EQ(update->pid->size(), 32u);
  EXPECT_EQ(update->nonce->size(), 36u);
  EXPECT_EQ(update->pid, positions->pid);
}

TEST_F(OtherRequests, ToolsAskForOnePlayerAfterTheOther) {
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

TEST_F(OtherRequests, AQueueRunsFourAtOnce) {
  auto& queue = *QvRequestLimitter::instance();
  server->wayBack = 1;
  std::string heard;
  std::vector<std::shared_ptr<ServerRequest>> all;
  for (int i = 0; i < 7; ++i) {
    all.push_back(std::make_shared<Backend::NonceRequest>());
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

TEST_F(OtherRequests, PicturesComeFourByFour) {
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
  EXPECT_EQ(heard, "0 1 2 3 , none 5 | ") << "those that are kept come at once";
  EXPECT_EQ(web.asked, 5);
}

TEST_F(OtherRequests, AttachmentsOfMessagesRunTheirHandlers) {
  struct Handler : QvMessageHandlerConfig::QvServerMessageHandlerBase {
    int runs = 0;
    void Execute(const QvMessageHandlerConfig::Attachment&) override { ++runs; }
  };
  auto handler = std::make_shared<Handler>();
  auto& messages = *QvServerMessages::instance();
  messages.messageHandlers["gift"] = handler;
  int executed = 0;
  messages.onMessageExecuted.Add([&] { ++executed; });
  for (const char* key : {"gift", "Gift", ""}) messages.ExecuteMessageAttachment(key, {});
  EXPECT_EQ(handler->runs, 1);
  EXPECT_EQ(executed, 3);

  Content::AddFile("assets/QvServerAssets/QvMessageConfig.json",
                   R"({"type": "QvMessageConfig", "giftDefinitions": [
    {"objectType": "CoinGift", "coinCost": 1}, {"objectType": "CoinGift", "coinCost": 2}]})");
  using Type = QvMessageConfig::FbObjectType;
  EXPECT_EQ(QvMessageConfig::instance()->GetGiftForType(Type::CoinGift)->coinCost, 1);
  EXPECT_FALSE(QvMessageConfig::instance()->GetGiftForType(Type::CinemaTrip));
}

}  // namespace
