// Requests that the game itself does not use: competitions and messages.
#include "game/spare/CompetitionRequests.h"
#include "game/spare/FriendRequests.h"
#include "game/spare/OtherRequests.h"
#include "game/spare/QvServerMessages.h"
#include "game/spare/SpareParts.h"
#include "tests/game/server/ServerTest.h"

namespace {

using Backend = QvServerRequestsBackend;

using BesideTheGame = ServerTest;

TEST_F(BesideTheGame, AddressesAreAsTheServerAgreedOn) {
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
  EXPECT_EQ(request->endTime, 0) << "without an answer there is no end time";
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
  RegisterSpareParts();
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
