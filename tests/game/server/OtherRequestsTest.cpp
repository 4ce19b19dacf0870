// Requests that the game itself does not use: competitions and messages.
#include "game/server/CompetitionRequests.h"
#include "game/server/FriendRequests.h"
#include "game/server/OtherRequests.h"
#include "game/server/PlayerRequests.h"
#include "game/server/QvServerMessages.h"
#include "tests/game/server/ServerTest.h"

namespace {

using Backend = QvServerRequestsBackend;

using BesideTheGame = ServerTest;

TEST_F(BesideTheGame, ACompetitionIsKnownUntilItsEnd) {
  Web web;
  WebRequest::Use(&web);
  web.reply.body = *ProtoIO::SerializeToByteArray(ProtoModels::CompetitionMessage{.compEndTimestamp = 3600});
  std::shared_ptr<Backend::ActiveCompetitionRequest> request;
  auto ask = [&] {
    bool isOver = false;
    request = std::make_shared<Backend::ActiveCompetitionRequest>();
    request->cache = CacheStategy::GetFromCache;
    OtherRequests::GetActiveCompetition(request, [&](std::shared_ptr<ServerRequest>) { isOver = true; });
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

TEST_F(BesideTheGame, CarryWhatTheyNeed) {
  std::string heard;
  auto hear = [&](std::shared_ptr<ServerRequest> request) { heard += Concat(request->status, " "); };
  auto update = std::make_shared<Backend::UpdateRequest>(1, "Mia", "cz");
  backend().CallWhenRequestComplete(update, hear);
  OtherRequests::UpdateUser(update, hear);
  auto positions = std::make_shared<Backend::GetPlayerPositionsRequest>();
  OtherRequests::GetPlayerPositionList(positions, hear);
  EXPECT_TRUE(FramesUntil([&] { return heard.size() == 24; }));
  EXPECT_EQ(heard, "Success Success Success ");
  EXPECT_EQ(update->pid->size(), 32u);
  EXPECT_EQ(update->nonce->size(), 36u);
  EXPECT_EQ(update->pid, positions->pid);
}

TEST_F(BesideTheGame, AttachmentsOfMessagesRunTheirHandlers) {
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
