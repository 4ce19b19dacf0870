// Leaderboards, scores and prizes. The game itself doesn't use them; developers' tools send scores and ask
// for positions.
#pragma once

#include "game/models/Leaderboards.h"
#include "game/models/PlayerPositions.h"
#include "game/models/ServerAnswers.h"
#include "game/server/QvServerRequestsBackend.h"

// A leaderboard, or one for each group of players if T is CombinationLeads.
template <class T>
class LeadRequest : public ProtoRequestPid<T> {
 public:
  ProtoModels::Text app, country, distAroundPlayer, leadTotalEntries;
  int32_t sR = 0, topEntries = 0;

 protected:
  static constexpr bool isSegmented = std::is_same_v<T, ProtoModels::CombinationLeads>;

  UrlBuilder ToList(const std::string& path) const {
    UrlBuilder url = ServerRequest::To(path).addParams("app", app).addParams("pid", this->pid);
    return url.addParams("sR", sR).addParams("country", country);
  }
};

template <class T>
class LeaderboardsRequestOf : public LeadRequest<T> {
 public:
  int32_t comp = 0, e = 0;  // left out if negative
  int32_t version = 0;

  std::string GetUrl() override;
};

template <class T>
class GetPrizesRequestOf : public LeadRequest<T> {
 public:
  ProtoModels::Text leadType;

  std::string GetUrl() override;
};

class QvServerRequestsBackend::LeaderboardsRequest : public LeaderboardsRequestOf<ProtoModels::Lead> {};
class QvServerRequestsBackend::SegmentedLeaderboardsRequest
    : public LeaderboardsRequestOf<ProtoModels::CombinationLeads> {};
class QvServerRequestsBackend::GetPrizesRequest : public GetPrizesRequestOf<ProtoModels::Lead> {};
class QvServerRequestsBackend::GetPrizesRequestCombinationLead
    : public GetPrizesRequestOf<ProtoModels::CombinationLeads> {};

class QvServerRequestsBackend::AckPrizesRequest : public ProtoRequestPid<ProtoModels::StatusMessage> {
 public:
  ProtoModels::Text app;

  std::string GetUrl() override;
};

// A player's score.
class QvServerRequestsBackend::UpdateRequest : public ProtoRequestPid<ProtoModels::StatusMessage> {
 public:
  ProtoModels::Text app, n, c, imageUrl = "", nonce, room;  // n: name; c: country
  int32_t sR = 0, s = 0, version = 0, rank2 = 0;

  UpdateRequest(int32_t sR, ProtoModels::Text n, ProtoModels::Text c);

  void SetScore(int32_t score) { s = score; }
  std::string GetUrl() override;
};

class QvServerRequestsBackend::ActiveCompetitionRequest
    : public ProtoRequest<ProtoModels::CompetitionMessage> {
 public:
  int64_t endTime = 0;  // on the local clock

  int64_t timeSpanTillEndOfCompetition() const { return endTime - Clock::LocalTicks(); }

  std::string GetUrl() override;
  bool ParseResponse(const std::string& bytes) override;

  // The answer contains the remaining time, so the cache stores the resulting end time.
  void CacheResults(const WebRequest& query) override;
  bool TryGetFromMemoryCache(const std::string& url) override;
};

class QvServerRequestsBackend::GetPlayerPositionsRequest
    : public ProtoRequestPid<ProtoModels::PlayerPositions> {
 public:
  ProtoModels::Text app;
  std::string data;  // the players in Base64

  GetPlayerPositionsRequest();

  void AddData(const ProtoModels::PlayerPositions& players);
  std::string GetUrl() override;
  std::optional<std::string> GetBody() override { return data; }
};

// Events.

class QvServerRequestsBackend::EventLeadRequest : public ProtoRequestPid<ProtoModels::EventLeads> {
 public:
  ProtoModels::Text appName, eventId;

  std::string GetUrl() override;
};

class QvServerRequestsBackend::EventScoreUpdateRequest
    : public ProtoRequestPid<ProtoModels::UpdateLeadResponse> {
 public:
  ProtoModels::Text app, name, countryFlag, imageUrl, nonce, eventId;
  int32_t rank = 0, s = 0;
  double s2 = 0;

  int32_t score1() const { return s; }
  double score2() const { return s2; }
  std::string GetUrl() override;
};

class QvServerRequestsBackend::UploadLeadDataRequest : public ProtoRequestPid<ProtoModels::StatusMessage> {
 public:
  ProtoModels::Text app, data, eventId, dataId, nonce;

  std::string GetUrl() override;
  std::optional<std::string> GetBody() override { return data.value_or(""); }
};
