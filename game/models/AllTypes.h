// Lists every type that can be saved or sent, in groups that are compiled together
// (game/persistence/RecordsOf...cpp). Add new records here: their encoding and their keys follow from this
// list.
#pragma once

#include "game/models/AnalyticsDAO.h"
#include "game/models/AppRateDAO.h"
#include "game/models/CloudSyncData.h"
#include "game/models/DecoratingRooms.h"
#include "game/models/FriendsProfiles.h"
#include "game/models/Leaderboards.h"
#include "game/models/Match3Stages.h"
#include "game/models/OwnedItemsDAO.h"
#include "game/models/PlayerModel.h"
#include "game/models/PlayerPositions.h"
#include "game/models/RequestCache.h"
#include "game/models/RoomDecoration.h"
#include "game/models/ServerAnswers.h"
#include "game/models/ServerMessages.h"
#include "game/models/heritage/ANNComitee.h"
#include "game/models/heritage/CareerProgressDAO.h"
#include "game/models/heritage/CareerScoreDAO.h"
#include "game/models/heritage/Challenge.h"
#include "game/models/heritage/CitiesData.h"
#include "game/models/heritage/CollectableItemsModel.h"
#include "game/models/heritage/FBPlayerProfile.h"
#include "game/models/heritage/InAppAdsModel.h"
#include "game/models/heritage/InAppPromotionDB.h"
#include "game/models/heritage/LocalStages.h"
#include "game/models/heritage/LootCratesModel.h"
#include "game/models/heritage/MultiplayerRooms.h"
#include "game/models/heritage/MultiplayerRoomsData.h"
#include "game/models/heritage/MultiplayerStats.h"
#include "game/models/heritage/OnlineEvents.h"
#include "game/models/heritage/OnlineEventsData.h"
#include "game/models/heritage/PlayerCards.h"
#include "game/models/heritage/PlayerDetails.h"
#include "game/models/heritage/PlayerHistory.h"
#include "game/models/heritage/PlayerSkillDataDB.h"
#include "game/models/heritage/PlayerTrainingStats.h"
#include "game/models/heritage/PoolGameState.h"
#include "game/models/heritage/Positions.h"
#include "game/models/heritage/RecMatch.h"
#include "game/models/heritage/RoomIntroMessage.h"
#include "game/models/heritage/SnookerState.h"
#include "game/models/heritage/SnookerVectors.h"
#include "game/models/heritage/SpreadDefinition.h"
#include "game/models/heritage/TournamentDAO.h"
#include "game/models/heritage/UserChallenges.h"

namespace ProtoModels {

template <class... T>
struct Types {};

// Documents that this game saves.
using GameTypes =
    Types<BoosterType, Match3Stages, Match3Stages::Stage, RoomDecoration, RoomDecoration::Room,
          RoomDecoration::VariantGroup, RoomDecoration::VisualObject, OwnedItemDAO, UsedItemDAO,
          OwnedItemsDAO, DecoratingRoom, DecoratingRooms, AppRateDAO, AnalyticsDAO, EventLog, EventLog::Event,
          CloudSyncData, CloudSyncData::CloudSyncFile, CloudSyncInfo, CloudSyncInfo::CloudSyncFileInfo,
          SnapshotSyncInfo, RequestCache, RequestCache::Request, RequestsBackendStorage>;

// The player's document.
using PlayerTypes =
    Types<HandednessSettings, SkillType, TrainingType, ExperimentsData, ExperimentsData::ExperimentData,
          InAppPurchaseDAO, SkillLevel, Training, UsedItemProperty, PlayerModel, PlayerModel::GivenGiftsData,
          PlayerModel::PlayerProfileData, PlayerModel::UsageData, AchivementDAO, AchivementsDAO,
          ActiveTraining, CharacterLookProperty, CitiesData, CitiesData::CityData, CitiesData::CityPlayerData,
          CityBossesData, CityBossesData::CityBossData, CityBossesData::CityBossPlayerData, LootCratesModel,
          LootCratesModel::LootBoxProgress, LootCratesModel::LootboxSpeedType, LootCratesModel::LootSpace,
          MultiplayerRoomsData, MultiplayerRoomsData::MultiplayerRoomData,
          MultiplayerRoomsData::MultiplayerRoomData::RoomSponsorship,
          MultiplayerRoomsData::MultiplayerRoomData::RoomSponsorship::Sponsorship,
          MultiplayerRoomsData::MultiplayerRoomData::RoomSponsorship::Sponsorship::Reward,
          MultiplayerRoomsData::MultiplayerRoomData::RoomSponsorship::Sponsorship::Reward::Type,
          MultiplayerRoomsData::MultiplayerRoomData::RoomSponsorship::Sponsorship::Task,
          MultiplayerRoomsData::MultiplayerRoomData::RoomSponsorship::Sponsorship::Task::Type,
          MultiplayerStats, MultiplayerStats::Break, MultiplayerStats::GameStats, MultiplayerStats::RoomStats,
          PlayerCards, PlayerCards::PlayerCard, PlayerCards::PlayerCardAttribute, PlayerTrainingStats,
          PlayerTrainingStats::TrainingStage, PlayerTrainingStats::TrainingStage::TrainingStatBonus,
          PlayerTrainingStats::TrainingStage::TrainingTask, CollectableItemsModel,
          CollectableItemsModel::ConsumableChalk, CollectableItemsModel::ConsumableChalks,
          CollectableItemsModel::Deck, CollectableItemsModel::Item, CollectableItemsModel::TimeLimitedCard,
          CollectableItemsModel::TimeLimitedCards, CollectableItemsModel::VarietyItem,
          CollectableItemsModel::VarietyItems>;

// Answers of the game server.
using ServerTypes =
    Types<Pid, StatusMessage, Lead, Lead::Leaderboard, Lead::Leaderboard::Prize, Lead::Leaderboard::Ranking,
          Lead::SegmentedLeaderboard, Lead::SegmentedLeaderboard::RankRange,
          Lead::SegmentedLeaderboard::RankRange::Prizes, CombinationLeads, CompetitionMessage, EventLeads,
          UpdateLeadResponse, UpdateLeadResponse::LeaderboardUpdate,
          UpdateLeadResponse::LeaderboardUpdate::Prize, UpdateLeadResponse::LeaderboardUpdate::Ranking,
          FBLogin, FriendsProfiles, FriendsProfiles::FriendProfileData,
          FriendsProfiles::FriendProfileData::Picture, FriendsProfiles::FriendProfileData::Picture::Data,
          InvitableFriends, InvitableFriends::InvitableFriend, InvitableFriends::InvitableFriend::Picture,
          InvitableFriends::InvitableFriend::Picture::Data, MessageDetails, MessageDetails::MessageAttachment,
          MessageDetails::MessageBody, MessageDetails::MessagePoint, MessageList, ServerMessages,
          ServerMessages::QvServerMessage, ServerMessages::QvServerMessage::Attachment,
          ServerMessages::QvServerMessage::Attachment::Params, ServerMessages::QvServerMessage::Sender,
          PlayerPositions, PlayerPositions::PlayerPosition, PlayerPositions::PlayerPosition::LeadPosition>;

// Recorded matches and the levels they were played in.
using MatchTypes = Types<
    Snooker::InternalVector2, Snooker::InternalVector3, Snooker::InternalVector4, Snooker::InternalColor,
    Snooker::Vector2, Snooker::Vector3, Snooker::Vector4, Snooker::QvPhyTransform, Snooker::QvPhyMotionParams,
    Snooker::SpreadDefinition, Snooker::SpreadDefinition::FloatRange,
    Snooker::SpreadDefinition::LengthSpreadRange, Snooker::SpreadDefinition::RangedPoint,
    Snooker::SpreadDefinition::SpreadRangePoint, Snooker::RecMatch, Snooker::RecMatch::BallState,
    Snooker::RecMatch::ChangeAimAction, Snooker::RecMatch::ChangeCueAimAction,
    Snooker::RecMatch::ChangeCueBallPositionAction, Snooker::RecMatch::ChangeCueDirectionAction,
    Snooker::RecMatch::ChangeCueHitAction, Snooker::RecMatch::ChangeCueReboundAction,
    Snooker::RecMatch::ChangeCueShowAction, Snooker::RecMatch::ChangeObjectReboundAction,
    Snooker::RecMatch::ChangePerspectiveCameraAction, Snooker::RecMatch::ChangePowerAction,
    Snooker::RecMatch::ChangeReboundShowAction, Snooker::RecMatch::ChangeSpinAction,
    Snooker::RecMatch::HitBallParams, Snooker::RecMatch::ManipulateCameraAction,
    Snooker::RecMatch::MatchConfig, Snooker::RecMatch::PlayerActions, Snooker::RecMatch::PoolGameParams,
    Snooker::RecMatch::RecBall, Snooker::RecMatch::RecPlayerBreak, Snooker::RecMatch::RecPlayerConfig,
    Snooker::RecMatch::RecPlayerTurn, Snooker::RecMatch::TableConfig, Snooker::RecMatch::TableState,
    Snooker::RecMatch::WalkAroundTableAction, Snooker::StageChallengeSetup,
    Snooker::StageChallengeSetup::PlayerSkillBonus, Snooker::StageOpponent, Snooker::Challenge,
    Snooker::Challenge::BallSetting, Snooker::Challenge::LevelItemDescription, Snooker::Challenge::TableState,
    Snooker::StageDefinition, Snooker::StageDefinition::AIPlayerRef, Snooker::StageDefinition::GameParameters,
    Snooker::LocalStages, Snooker::LocalStages::LocalScore, Snooker::LocalStages::LocalStage>;

// Multiplayer rooms and promotions.
using RoomTypes =
    Types<Snooker::ConnectionDescription, Snooker::ConnectionDescription::ConnectionTry,
          Snooker::LockCondition, Snooker::TaskProbability, Snooker::MultiplayerRooms,
          Snooker::MultiplayerRooms::RoomFormats, Snooker::MultiplayerRooms::RoomFormats::RoomFormatRange,
          Snooker::MultiplayerRooms::RoomInfo, Snooker::MultiplayerRooms::UsernameRule, Snooker::RoomFormats,
          Snooker::RoomFormats::RoomFormatRange, Snooker::RoomIntroMessage, Snooker::AccessFilter,
          Snooker::TimerInfo, Snooker::InAppPromotionDB, Snooker::InAppPromotionDB::FilterInfo,
          Snooker::InAppPromotionDB::FilterLists, Snooker::InAppPromotionDB::InAppObject,
          Snooker::InAppPromotionDB::InAppPromotion, Snooker::InAppPromotionDB::PromotionUISetting,
          Snooker::InAppPromotionDB::UIWidgetSetting, Snooker::InAppPromotionDAO,
          Snooker::InAppPromotionDAO::ABBucket, Snooker::InAppPromotionDAO::PromotionPersistentObject>;

// Games in progress.
using GameStateTypes =
    Types<PoolGameTypeOnlineSerialization::Vector3, PoolGameTypeOnlineSerialization::Quaternion,
          PoolGameTypeOnlineSerialization::BoardState, PoolGameTypeOnlineSerialization::BoardState::BallState,
          PoolGameTypeOnlineSerialization::StartTurnParams, PoolGameTypeOnlineSerialization::HitBallParams,
          PoolGameTypeOnlineSerialization::TurnGameState, PoolGameTypeOnlineSerialization::Command,
          PoolGameTypeOnlineSerialization::GameScore, PoolGameTypeOnlineSerialization::GameScore::PlayerScore,
          PoolGameTypeOnlineSerialization::GameScore::PlayerShot,
          PoolGameTypeOnlineSerialization::GameScore::PottedBallDescriptor,
          PoolGameTypeOnlineSerialization::PoolGameState, Snooker::BoardState, Snooker::BoardState::BallState,
          Snooker::PlayerBreak, Snooker::PlayerBreak::PlayerTurn,
          Snooker::PlayerBreak::PlayerTurn::PottedBall, Snooker::StartTurnParams, Snooker::HitBallParams,
          Snooker::GameStateCommand, Snooker::GameStateCommands, Snooker::HitInfo, Snooker::Score,
          Snooker::State, ANNComitee, ANNComitee::ANNData, ANNComitee::ANNData::ANNLayerData,
          ANNComitee::ANNData::ANNLayerData::ANNNodeData,
          ANNComitee::ANNData::ANNLayerData::ANNNodeData::ANNNodeType,
          ANNComitee::ANNData::ANNTrainingParameters, PlayerSkillDataDB, PlayerSkillDataDB::Shot,
          PlayerSkillDataDB::Vector3, UserShotReviews, UserShotReviews::UserShotReview>;

// Careers and tournaments.
using CareerTypes =
    Types<CareerScoreDAO, CareerScoreDAO::ProgressForName, CareerScoreDAO::SectionData,
          CareerScoreDAO::SectionRoomData, CareerScoreDAO::StageChallenge, CareerScoreDAO::StageData,
          CareerScoreDAO::StageScore, CareerScoreDAO::StageStats, CareerScoreDAO::VariantStages,
          CareerScoreDAO::VariantStages::Stage, CareerScoreDAO::VariantStages::StageOption, SideQuestsDAO,
          SideQuestsDAO::SideQuestData, SideQuestsDAO::StageData, PlayerProgressScoreDAO, CareerProgressDAO,
          CareerProgressDAO::Stage, CareerProgressDAO::SubStage, CareerProgressDAO::SubStage::Score,
          GameScoreDAO, CareerGroupStageDAO, CareerGroupDAO, CareerDAO, CarrerStageDAO, CarrerDAO,
          LeagueMemberDAO, TournamentDAO, LeagueDAO, ScoreDAO, TournamentScoreDAO, TournamentCareerDAO,
          TournamentCareerDAO::ActiveSeasonInterval, TournamentCareerDAO::ActiveSeasonInterval::ActiveEvent,
          TournamentCareerDAO::GenericEventStats, TournamentCareerDAO::NamedEventPerformance,
          GameplayAchievementDAO, GameplayAchievementsDAO, WinningsDAO, PlayedGamesTracker,
          PlayedGamesTracker::PlayedGame, PlayerInfoStats, ABTestData, ABTestData::TestData, CurrencyExchange,
          LocalPlayerModel>;

// Events, challenges, mail and advertisements.
using EventTypes =
    Types<userchallengeleaderboard, UserChallengeDetails, UserChallengeDetails::PlayerInfo,
          UserChallengeDetails::UserChallengeBody, UserChallengeDetails::userchallengeleaderboard,
          UserChallengeList, UserChallengeLeaderboardResponse, LeaderboardUpdateResponse, OnlineEvent,
          OnlineEvent::ButtonList, OnlineEvent::DataPoint, OnlineEvent::EventMessage, OnlineEvent::InfoPanel,
          OnlineEventsList, OnlineEventMessageList, OnlineEventsData, OnlineEventsData::LikesData,
          OnlineEventsData::OnlineEventData, OnlineEventsData::OnlineEventScore, OnlineEventsData::StageStats,
          OnlineChallengesDAO, OnlineChallengesDAO::StageData, Position, Position::positionData,
          Position::PositionDataValue, Positions, Promotions, Promotions::Promotion, FBPlayerProfile,
          FBPlayerProfile::Picture, FBPlayerProfile::Picture::Data, MailMessages, MailMessages::Message,
          FBModels::Response, ActionLinkType, AdConfigModel, MessageAdConfigModel, InAppAdsModel, AdLogModel,
          InAppAdsLogModel>;

using AllGroups = Types<GameTypes, PlayerTypes, ServerTypes, MatchTypes, RoomTypes, GameStateTypes,
                        CareerTypes, EventTypes>;

}  // namespace ProtoModels
