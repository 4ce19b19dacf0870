#include <gtest/gtest.h>

#include <limits>

#include "game/models/AllTypes.h"
#include "game/models/TypeName.h"
#include "game/persistence/ProtoSerializer.h"
#include "tests/game/persistence/Hex.h"

using namespace ProtoModels;
namespace Pool = PoolGameTypeOnlineSerialization;

namespace {

template <class T>
T Read(std::string_view hex) {
  T record;
  std::string bytes = Bytes(hex);
  WireReader reader(bytes);
  ProtoSerializer::Read(record, reader);
  return record;
}

template <class T>
std::string Written(const T& record) {
  WireWriter writer;
  ProtoSerializer::Write(record, writer);
  return Hex(writer.bytes());
}

// The record is written as these bytes, and what is read from them is written the same.
template <class T>
void ExpectBytes(std::string_view bytes, const T& record) {
  SCOPED_TRACE(TypeName<T>());
  EXPECT_EQ(Written(record), bytes);
  EXPECT_EQ(Written(Read<T>(bytes)), bytes);
}

// Bytes that we would not write ourselves are read, and written as ours.
template <class T>
void ExpectRead(std::string_view theirs, std::string_view ours) {
  SCOPED_TRACE(TypeName<T>());
  EXPECT_EQ(Written(Read<T>(theirs)), ours);
}

template <class T>
void ExpectError(std::string_view bytes) {
  SCOPED_TRACE(TypeName<T>());
  EXPECT_THROW(Read<T>(bytes), WireError) << bytes;
}

}  // namespace

TEST(RecordCodec, WritesWhatDiffersFromANewRecord) {
  ExpectBytes("", PlayerModel());
  ExpectBytes("48 64 D0 02 03 90 05 03 CA 05 00",
              PlayerModel{.coins = 100, .version = 3, .diamonds = 3, .experiments = ExperimentsData()});
  ExpectBytes("48 FF FF FF FF FF FF FF FF FF 01", PlayerModel{.coins = -1});
  ExpectBytes("BD 02 00 00 A0 40", PlayerModel{.energy = 5});
  ExpectBytes("98 05 01", PlayerModel{.handedness = HandednessSettings::LeftHand});
  ExpectBytes("B1 01 00 00 00 00 00 00 04 40", MultiplayerStats::GameStats{.opponentLevel = 2.5});
  ExpectBytes("CD 0C 00 00 80 3F", Snooker::RecMatch::ChangeAimAction{.aimAngle = 1});
  ExpectBytes("10 01 C8 0C 01",
              Snooker::RecMatch::ChangeCueShowAction{.didNotChange = true, .showCue = true});
  ExpectBytes("FD 01 00 00 80 3F", Snooker::RecMatch::PoolGameParams{.ballScaleOverride = 1});
  ExpectBytes("30 FF FF FF FF FF FF FF FF FF 01", Lead::Leaderboard::Ranking{.leaderboardIndex = -1});
  ExpectBytes("20 02", PlayerPositions::PlayerPosition::LeadPosition{.leaderboardIndex = 2});
  ExpectBytes("08 05 38 01", MessageDetails::MessagePoint{.message_id = 5, .is_read = true});
  ExpectBytes("10 03", UserShotReviews::UserShotReview{.userRating = 3});

  using Node = ANNComitee::ANNData::ANNLayerData::ANNNodeData;
  ExpectBytes("18 01", Node{.nodeType = Node::ANNNodeType::Linear});

  // Some start at another value than 0.
  ExpectBytes("", Pool::PoolGameState());
  ExpectBytes("28 00", Pool::PoolGameState{.playerTagThatWonServerId = 0});
  ExpectBytes("30 00", Pool::StartTurnParams{.repositionType = 0});
  ExpectBytes("A5 04 00 00 00 00", Snooker::Challenge{.topAimLengthMult = 0});

  // -0 is 0, and NaN is no number at all.
  using Argument = ServerMessages::QvServerMessage::Attachment::Params;
  ExpectBytes("1D 00 00 C0 3F", Argument{.floatArg = 1.5});
  ExpectBytes("20 01", Argument{.boolArg = true});
  ExpectBytes("", Argument{.floatArg = -0.f});
  ExpectBytes("1D 00 00 C0 7F", Argument{.floatArg = std::numeric_limits<float>::quiet_NaN()});

  // Some are written always.
  ExpectBytes("08 00", StatusMessage());
  ExpectBytes("08 00 12 02 6F 6B", StatusMessage{.message = "ok"});
  ExpectBytes("10 00", CloudSyncData::CloudSyncFile());
  ExpectBytes("08 00 18 00", CompetitionMessage());
  ExpectBytes("11 00 00 00 00 00 00 00 00", CurrencyExchange());

  // And some never.
  ExpectBytes("", AnalyticsDAO{.version = 3, .sessionNum = 5, .lastTimeWhenExited = 7});
}

TEST(RecordCodec, TellsMissingFromEmpty) {
  ExpectBytes("82 02 00", PlayerModel{.name = ""});
  ExpectBytes("C2 08 00", PlayerModel{.applePlayerId = ""});
  ExpectBytes("82 01 00", Snooker::HitInfo{.id = ""});
  ExpectBytes("", Pid());
  ExpectBytes("0A 00", Pid{.pid = ""});
  ExpectBytes("08 00 12 00", FriendsProfiles::FriendProfileData::Picture::Data{.url = ""});
  ExpectBytes("0A 00 12 00", InvitableFriends::InvitableFriend{.id = "", .name = ""});
  ExpectBytes("0A 00 12 00 1A 00", ServerMessages::QvServerMessage{.title = "", .message = "", .type = ""});
  ExpectBytes("0A 00 18 01", CollectableItemsModel::VarietyItem{.name = "", .owned = true});
  ExpectBytes("12 00", Lead::SegmentedLeaderboard::RankRange{.prizes = Lead::Leaderboard::Prize()});
  ExpectBytes("12 00", Snooker::RecMatch::RecPlayerTurn{.startState = Snooker::RecMatch::TableState()});
  ExpectBytes("1A 00", Pool::BoardState::BallState{.position = Pool::Vector3()});
  ExpectBytes("32 00", Snooker::PlayerBreak::PlayerTurn{.motionVelocity = Snooker::Vector3()});

  // Texts that start empty stay so.
  ExpectBytes("A2 01 01 78", Lead::Leaderboard::Ranking{.rank2 = "x"});
  ExpectBytes("8A 02 01 41", Snooker::RecMatch::PoolGameParams{.roomLookName = "A"});
  ExpectBytes("12 01 78", MessageDetails::MessageBody{.data = "x"});
  ExpectBytes("", Lead::Leaderboard::Ranking{.rank2 = ""});
  ExpectBytes("", Lead::Leaderboard::Ranking{.rank2 = std::nullopt});
  EXPECT_EQ(Read<Lead::Leaderboard::Ranking>("").rank2, "");

  // An empty list is not written, and so comes back as the record starts with it.
  ExpectBytes("", PlayerModel{.purchases = Empty});
  EXPECT_FALSE(Read<PlayerModel>("").purchases);
  EXPECT_TRUE(Read<Lead>("").leaderboards);
}

TEST(RecordCodec, WritesEachElementOfAList) {
  Match3Stages stages{.passedStages = 3};
  stages.stages.Add({.stageName = "a",
                     .stageIndex = 1,
                     .isPassed = true,
                     .forbittenBoosters = {BoosterType::DiscoBooster}});
  ExpectBytes("08 03 12 09 0A 01 61 10 01 18 01 20 02", stages);

  PlayerPositions positions;
  positions.players.Add({.playerId = "7"});
  positions.players.Add({.playerId = "8"});
  ExpectBytes("0A 03 12 01 37 0A 03 12 01 38", positions);

  Promotions promotions;
  for (int i = 0; i < 3; ++i) promotions.promotions.Add();
  ExpectBytes("0A 00 0A 00 0A 00", promotions);

  ExpectBytes("70 03 70 00 70 07", Snooker::RecMatch::RecPlayerTurn{.potBallTypes = {3, 0, 7}});
  ExpectBytes("3A 01 61 3A 00 3A 01 62", Snooker::LockCondition{.achievementsToUnlock = {"a", "", "b"}});
  ExpectBytes("20 02 20 00", Match3Stages::Stage{.forbittenBoosters = {BoosterType::DiscoBooster, {}}});
}

TEST(RecordCodec, ReadsWhatOthersWrite) {
  // Lists of numbers in one row, even an empty one.
  ExpectRead<Match3Stages::Stage>("22 02 00 02", "20 00 20 02");
  ExpectRead<Pool::StartTurnParams>("52 02 03 05", "50 03 50 05");
  ExpectRead<ANNComitee::ANNData::ANNLayerData::ANNNodeData>(
      "0A 10 00 00 00 00 00 00 E0 3F 00 00 00 00 00 00 00 00",
      "09 00 00 00 00 00 00 E0 3F 09 00 00 00 00 00 00 00 00");
  EXPECT_TRUE(Read<Match3Stages::Stage>("22 00").forbittenBoosters);

  // Numbers and flags in other forms, a record as a group.
  ExpectRead<PlayerModel>("4D FE FF FF FF", "48 FE FF FF FF FF FF FF FF FF 01");
  ExpectRead<PlayerModel>("49 05 00 00 00 00 00 00 00", "48 05");
  ExpectRead<PlayerModel>("0D 01 00 00 00", "08 01");
  ExpectRead<PlayerModel>("B9 02 00 00 00 00 00 00 14 40", "BD 02 00 00 A0 40");
  ExpectRead<PlayerModel>("95 06 00 00 A0 40", "91 06 00 00 00 00 00 00 14 40");
  ExpectRead<PlayerModel>("CB 05 08 05 CC 05", "CA 05 02 08 05");

  // In any order, and more than once: the last number counts, records are merged, lists continued.
  ExpectRead<PlayerModel>("D0 02 07 48 01 48 02", "48 02 D0 02 07");
  ExpectRead<PlayerModel>("CA 05 02 08 05 CA 05 02 18 01", "CA 05 04 08 05 18 01");
  ExpectRead<PlayerModel>("DA 02 02 08 01 48 03 DA 02 02 08 02", "48 03 DA 02 02 08 01 DA 02 02 08 02");
}

TEST(RecordCodec, KeepsOrDropsWhatARecordDoesNotDeclare) {
  // Field 97 of a plain record: as a number, a text, both fixed forms, and a group with a group inside.
  for (auto field : {"88 06 05", "8A 06 01 61", "8D 06 01 02 03 04", "89 06 01 02 03 04 05 06 07 08",
                     "8B 06 08 01 13 1A 01 78 14 8C 06"}) {
    ExpectRead<PlayerModel>(std::string("48 01 ") + field + " D0 02 07", "48 01 D0 02 07");
  }
  ExpectRead<Pid>("8B 06 08 01 13 1A 01 78 14 8C 06 0A 01 61 48 05",
                  "0A 01 61 8B 06 08 01 13 1A 01 78 14 8C 06 48 05");
  ExpectRead<MessageDetails>("12 01 78 08 01", "12 01 78 08 01");

  // A record that drops them can hold one that keeps them.
  ExpectRead<CloudSyncInfo::CloudSyncFileInfo>("1A 04 10 00 48 05 48 05", "1A 04 10 00 48 05");
}

TEST(RecordCodec, RefusesWhatIsNoMessage) {
  const char* const messages[] = {
      "48",                                   // no value
      "48 80",                                // half a number
      "48 FF FF FF FF FF FF FF FF FF 02",     // a number of 65 bits
      "4D 01 02 03",                          // three bytes of four
      "82 02 02 61",                          // a text longer than the message
      "82 02 FF FF FF FF FF FF FF FF FF 01",  // or much longer
      "DA 02 03 1A 02 61 62",                 // a text longer than the record around it
      "DA 02 01 08 48 01",                    // a record that ends within a field
      "00 01",                                // field 0
      "4E",                                   // an unknown form
      "48 02 4C",                             // the end of a group that has not started
      "CB 05 08 05",                          // a group without an end
      "CB 05 08 05 D4 05",                    // or with that of another one
      "8B 06 13 8C 06 14",                    // groups across each other
      "4A 01 05",                             // a text for a number
      "80 02 05",                             // a number for a text
      "C8 05 05",                             // a number for a record
      "B8 02 05",                             // an integer for a fraction
      "C8 04 02",                             // a flag that is 2
      "C8 04 FF FF FF FF FF FF FF FF FF 01",  // or -1
      "98 05 02",                             // an enumeration without such a member
      "98 05 FF FF FF FF FF FF FF FF FF 01",  // nor this one
      "EA 01 02 08 04",                       // nor that one, in a list
  };
  for (const char* message : messages) ExpectError<PlayerModel>(message);
  ExpectError<Match3Stages::Stage>("22 02 00 03");
  ExpectError<Match3Stages::Stage>("22 02 00 80");
}

TEST(RecordCodec, RefusesWhatWouldTakeTooMuch) {
  std::string groups, rooms;
  for (int i = 0; i < 100'000; ++i) {
    groups += "\x8b\x06";                    // each within the one before
    rooms += std::string_view("\x0a\0", 2);  // more than a kilobyte each
  }

  PlayerModel player;
  WireReader deep(groups);
  EXPECT_THROW(ProtoSerializer::Read(player, deep), WireError);

  Snooker::MultiplayerRooms list;
  WireReader wide(rooms);
  EXPECT_THROW(ProtoSerializer::Read(list, wide), WireError);
  EXPECT_LT(list.rooms.size() * sizeof(*list.rooms[0]), 100u << 20);
}

TEST(RecordCodec, DoesNotWriteAnUndeclaredMember) {
  WireWriter writer;
  auto booster = static_cast<BoosterType>(3);
  EXPECT_THROW(ProtoSerializer::Write(booster, writer), WireError);
  EXPECT_THROW(ProtoSerializer::Write(Match3Stages::Stage{.forbittenBoosters = {booster}}, writer),
               WireError);
  EXPECT_THROW(ProtoSerializer::Write(PlayerModel{.handedness = HandednessSettings(-1)}, writer), WireError);
}
