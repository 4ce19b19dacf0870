#include "game/spare/OtherRequests.h"

#include "game/spare/CompetitionRequests.h"
#include "game/spare/FriendRequests.h"

namespace OtherRequests {
namespace {

void KeepAnswer(ServerRequest& request, int64_t timeToLive) {
  request.cache = CacheStategy::GetFromCache;
  request.cacheTimeToLive = timeToLive;
}

}  // namespace

// Requests with the player's id and a nonce.

void UploadLeadData(std::shared_ptr<Backend::UploadLeadDataRequest> request, OnComplete onComplete) {
  Log::Info("UpdateLeadData");
  Backend::instance()->ExecuteRequestWithPidAndNonce(request, std::move(onComplete));
}

void UpdateUser(std::shared_ptr<Backend::UpdateRequest> update, OnComplete onComplete) {
  Log::Info("UpdateUser");
  Backend::instance()->ExecuteRequestWithPidAndNonce(update,
                                                     [onComplete](std::shared_ptr<ServerRequest> request) {
                                                       Log::Info("Update success ", request->status);
                                                       onComplete(request);
                                                     });
}

void UpdateEventsLeaderboards(std::shared_ptr<Backend::EventScoreUpdateRequest> updateRequest,
                              OnComplete onComplete) {
  Backend::instance()->ExecuteRequestWithPidAndNonce(updateRequest, std::move(onComplete));
}

// Requests with the player's id only.

void GetCompetitionLeaderboards(std::shared_ptr<Backend::LeaderboardsRequest> lead, OnComplete onComplete) {
  Log::Info("GetLeaderboards");
  Backend::instance()->ExecuteRequestWithPid(lead, std::move(onComplete));
}

void GetSegmentedCompetitionLeaderboards(std::shared_ptr<Backend::SegmentedLeaderboardsRequest> lead,
                                         OnComplete onComplete) {
  Log::Info("GetLeaderboards");
  Backend::instance()->ExecuteRequestWithPid(lead, std::move(onComplete));
}

void GetEventsLeaderboards(std::shared_ptr<Backend::EventLeadRequest> lead, OnComplete onComplete) {
  Log::Info("Get Events Leaderboards");
  Backend::instance()->ExecuteRequestWithPid(lead, std::move(onComplete));
}

void GetPrizes(std::shared_ptr<Backend::GetPrizesRequest> getPrizesRequest, OnComplete onComplete) {
  Log::Info("GetPrizes");
  Backend::instance()->ExecuteRequestWithPid(getPrizesRequest, std::move(onComplete));
}

void GetCombinationPrizes(std::shared_ptr<Backend::GetPrizesRequestCombinationLead> getPrizesRequest,
                          OnComplete onComplete) {
  Log::Info("GetPrizes");
  Backend::instance()->ExecuteRequestWithPid(getPrizesRequest, std::move(onComplete));
}

void AckPrizes(std::shared_ptr<Backend::AckPrizesRequest> ackPrizesRequest, OnComplete onComplete) {
  Log::Info("AckPrizes");
  Backend::instance()->ExecuteRequestWithPid(ackPrizesRequest, std::move(onComplete));
}

void GetAppMessagesRequest(std::shared_ptr<Backend::AppMessagesRequest> messageRequest,
                           OnComplete onComplete) {
  Backend::instance()->ExecuteRequestWithPid(messageRequest, std::move(onComplete));
}

void UpdateAppMessagesRequest(std::shared_ptr<Backend::UpdateAppMessageRead> messageRequest,
                              OnComplete onComplete) {
  Backend::instance()->ExecuteRequestWithPid(messageRequest, std::move(onComplete));
}

void GetMessagesForPlayer(std::shared_ptr<Backend::QvServerPlayerMessages> messagesRequest,
                          OnComplete onComplete) {
  Log::Info("messagesRequest");
  KeepAnswer(*messagesRequest, 600 * Ticks::perSecond);
  Backend::instance()->ExecuteRequestWithPid(messagesRequest, std::move(onComplete));
}

void MarkMessagesAsRead(std::shared_ptr<Backend::QvServerMarkMessagesAsRead> markAsReadRequest,
                        OnComplete onComplete) {
  Log::Info("markAsReadRequest");
  Backend::instance()->ExecuteRequestWithPid(markAsReadRequest, std::move(onComplete));
}

void GetFacebookInvites(std::shared_ptr<Backend::FacebookInviteFriends> inviteRequest,
                        OnComplete onComplete) {
  Log::Info("inviteRequest");
  KeepAnswer(*inviteRequest, 30 * Ticks::perSecond);
  Backend::instance()->ExecuteRequestWithPid(inviteRequest, std::move(onComplete));
}

void GetFacebookPlayers(std::shared_ptr<Backend::FacebookPlayingFriends> playersRequest,
                        OnComplete onComplete) {
  Log::Info("playersRequest");
  KeepAnswer(*playersRequest, 30 * Ticks::perSecond);
  Backend::instance()->ExecuteRequestWithPid(playersRequest, std::move(onComplete));
}

void GetFriendProfiles(std::shared_ptr<Backend::QvServerGetFriendProfiles> request, OnComplete onComplete) {
  Log::Info("GetFriendProfiles");
  Backend::instance()->ExecuteRequestWithPid(request, std::move(onComplete));
}

void GetPlayerPositionList(std::shared_ptr<Backend::GetPlayerPositionsRequest> request,
                           OnComplete onComplete) {
  Log::Info("GetFriendProfiles");
  Backend::instance()->ExecuteRequestWithPid(request, std::move(onComplete));
}

void GetActiveCompetition(std::shared_ptr<Backend::ActiveCompetitionRequest> req, OnComplete onComplete) {
  Backend::instance()->ExecuteRequest(std::move(req), std::move(onComplete));
}

}  // namespace OtherRequests
