#include "game/spare/CompetitionRequests.h"

#include "game/server/QvRequestCache.h"

using Backend = QvServerRequestsBackend;

template <class T>
std::string LeaderboardsRequestOf<T>::GetUrl() {
  const QvServerConstants& constants = this->constants();
  UrlBuilder url =
      this->ToList(this->isSegmented ? constants.getSegmentedLeaderboards : constants.leadUrlPath);
  url.addParams("res", "protobuf").addParams("distAroundPlayer", this->distAroundPlayer);
  url.addParams("topEntries", this->topEntries);
  if (this->isSegmented) url.addParams("maxEntriesPerLead", constants.maxEntriesPerLead);
  url.addParams("leadTotalEntries", this->leadTotalEntries).addParams("lv", version);
  if (comp >= 0) url.addParams("comp", comp);
  if (e >= 0) url.addParams("e", e);
  return this->Signed(url);
}
template class LeaderboardsRequestOf<ProtoModels::Lead>;
template class LeaderboardsRequestOf<ProtoModels::CombinationLeads>;

template <class T>
std::string GetPrizesRequestOf<T>::GetUrl() {
  const QvServerConstants& constants = this->constants();
  UrlBuilder url = this->ToList(constants.getPrizesUrlPath);
  url.addParams("distAroundPlayer", this->distAroundPlayer).addParams("topEntries", this->topEntries);
  url.addParams("leadTotalEntries", this->leadTotalEntries);
  if (this->isSegmented) url.addParams("maxEntriesPerLead", constants.maxEntriesPerLead);
  return this->Signed(url.addParams("leadType", leadType));
}
template class GetPrizesRequestOf<ProtoModels::Lead>;
template class GetPrizesRequestOf<ProtoModels::CombinationLeads>;

std::string Backend::AckPrizesRequest::GetUrl() {
  return Signed(To(constants().ackPrizesUrlPath).addParams("app", app).addParams("pid", pid));
}

// A player's score.

Backend::UpdateRequest::UpdateRequest(int32_t sR, ProtoModels::Text n, ProtoModels::Text c)
    : app(constants().appName), n(std::move(n)), c(std::move(c)), sR(sR), version(constants().leadVersion) {
  pid = "";
}

std::string Backend::UpdateRequest::GetUrl() {
  UrlBuilder url = To(constants().updateUrlPath).addParams("app", app).addParams("pid", pid);
  url.addParams("sR", sR).addParams("c", c).addParams("nonce", nonce).addParams("rank2", rank2);
  url.addParams("lv", version);
  if (n != "") url.addParams("n", n);
  if (s >= 0) url.addParams("s", s);
  if (imageUrl != "") url.addParams("image", imageUrl);
  if (room && room != "") url.addParams("room", room);
  return Signed(url);
}

// The competition that runs now.

std::string Backend::ActiveCompetitionRequest::GetUrl() {
  return Signed(To(constants().getActiveCompetitionUrlPath).addParams("app", constants().appName));
}

bool Backend::ActiveCompetitionRequest::ParseResponse(const std::string& bytes) {
  if (!ProtoRequest::ParseResponse(bytes)) return false;
  endTime = GetDateTimeCompEnd(response()->compEndTimestamp);
  return true;
}

void Backend::ActiveCompetitionRequest::CacheResults(const WebRequest& query) {
  QvRequestCache::instance()->Put(GetCacheKey(query.address()), std::pair(endTime, response()),
                                  timeSpanTillEndOfCompetition());
}

bool Backend::ActiveCompetitionRequest::TryGetFromMemoryCache(const std::string& url) {
  using Kept = std::pair<int64_t, std::shared_ptr<ProtoModels::CompetitionMessage>>;
  const auto kept = QvRequestCache::instance()->Get<Kept>(GetCacheKey(url));
  if (!kept) return false;
  endTime = kept->first;
  SetResponse(kept->second);
  return true;
}

// Positions of other players.

Backend::GetPlayerPositionsRequest::GetPlayerPositionsRequest() : app(constants().appName) {
  pid = "";
}

void Backend::GetPlayerPositionsRequest::AddData(const ProtoModels::PlayerPositions& players) {
  data = ProtoIO::SerializeToByte64(players);
}

std::string Backend::GetPlayerPositionsRequest::GetUrl() {
  UrlBuilder url = To(constants().getPlayerPositionList).addData(data);
  return Signed(url.addParams("app", app).addParams("pid", pid).addParams("res", "protobuf"));
}

// Events.

std::string Backend::EventLeadRequest::GetUrl() {
  UrlBuilder url = To(constants().getOnlineEventsLeaderboardsPath);
  url.addParams("app", appName).addParams("res", "proto");
  return Signed(url.addParams("PlayerId", pid).addParams("Eventid", eventId));
}

std::string Backend::EventScoreUpdateRequest::GetUrl() {
  UrlBuilder url = To(constants().updateOnlineEventsPath);
  url.addParams("app", app)
      .addParams("res", "proto")
      .addParams("PlayerId", pid)
      .addParams("Eventid", eventId);
  url.addParams("Score1", s)
      .addParams("Score2", s2)
      .addParams("player_name", name)
      .addParams("player_rank", rank);
  url.addParams("player_flag", countryFlag).addParams("imageUrl", imageUrl).addParams("nonce", nonce);
  return Signed(url);
}

std::string Backend::UploadLeadDataRequest::GetUrl() {
  UrlBuilder url = To(constants().uploadLeadDataPath).addData(data.value_or(""));
  url.addParams("gameName", app).addParams("eventId", eventId).addParams("playerId", pid);
  return Signed(url.addParams("DataId", dataId).addParams("nonce", nonce));
}
