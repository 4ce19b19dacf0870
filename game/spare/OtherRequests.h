// Functions for requests that the game itself doesn't use. Each one adds what its request needs, usually only
// the player's id, sends the request, and calls onComplete with the result.
#pragma once

#include "game/server/QvServerRequestsBackend.h"

namespace OtherRequests {

using Backend = QvServerRequestsBackend;
using OnComplete = Backend::OnComplete;

void UploadLeadData(std::shared_ptr<Backend::UploadLeadDataRequest> request, OnComplete onComplete);
void UpdateUser(std::shared_ptr<Backend::UpdateRequest> update, OnComplete onComplete);
void UpdateEventsLeaderboards(std::shared_ptr<Backend::EventScoreUpdateRequest> updateRequest,
                              OnComplete onComplete);
void GetCompetitionLeaderboards(std::shared_ptr<Backend::LeaderboardsRequest> lead, OnComplete onComplete);
void GetSegmentedCompetitionLeaderboards(std::shared_ptr<Backend::SegmentedLeaderboardsRequest> lead,
                                         OnComplete onComplete);
void GetEventsLeaderboards(std::shared_ptr<Backend::EventLeadRequest> lead, OnComplete onComplete);
void GetPrizes(std::shared_ptr<Backend::GetPrizesRequest> getPrizesRequest, OnComplete onComplete);
void GetCombinationPrizes(std::shared_ptr<Backend::GetPrizesRequestCombinationLead> getPrizesRequest,
                          OnComplete onComplete);
void AckPrizes(std::shared_ptr<Backend::AckPrizesRequest> ackPrizesRequest, OnComplete onComplete);
void GetAppMessagesRequest(std::shared_ptr<Backend::AppMessagesRequest> messageRequest,
                           OnComplete onComplete);
void UpdateAppMessagesRequest(std::shared_ptr<Backend::UpdateAppMessageRead> messageRequest,
                              OnComplete onComplete);
void GetMessagesForPlayer(std::shared_ptr<Backend::QvServerPlayerMessages> messagesRequest,
                          OnComplete onComplete);
void MarkMessagesAsRead(std::shared_ptr<Backend::QvServerMarkMessagesAsRead> markAsReadRequest,
                        OnComplete onComplete);
void GetFacebookInvites(std::shared_ptr<Backend::FacebookInviteFriends> inviteRequest, OnComplete onComplete);
void GetFacebookPlayers(std::shared_ptr<Backend::FacebookPlayingFriends> playersRequest,
                        OnComplete onComplete);
void GetFriendProfiles(std::shared_ptr<Backend::QvServerGetFriendProfiles> request, OnComplete onComplete);
void GetPlayerPositionList(std::shared_ptr<Backend::GetPlayerPositionsRequest> request,
                           OnComplete onComplete);
void GetActiveCompetition(std::shared_ptr<Backend::ActiveCompetitionRequest> req, OnComplete onComplete);

}  // namespace OtherRequests
