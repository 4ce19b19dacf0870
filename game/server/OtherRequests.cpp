// The ways to the server that the game itself does not go.
#include "engine/base/Clock.h"
#include "game/server/CompetitionRequests.h"
#include "game/server/FriendRequests.h"
#include "game/server/PlayerRequests.h"

using Backend = QvServerRequestsBackend;

namespace {

void KeepAnswer(ServerRequest& request, int64_t timeToLive) {
  request.cache = CacheStategy::GetFromCache;
  request.cacheTimeToLive = timeToLive;
}

}  // namespace

Steps Backend::GetFacebookLogin(OnComplete onComplete) {
  Log::Info("GetFacebookLogin");
  auto request = std::make_shared<FacebookLoginRequest>();
  co_await request->RequestCoroutine();
  if (request->worked()) {
    Log::Info("Caching player id");
    SetCachedPlayerId(request->response()->pid.value_or(""));
  }
  onComplete(request);
}

Steps Backend::AskWithPid(std::shared_ptr<ServerRequest> request) {
  auto id = std::make_shared<IdRequest>();
  co_await AskPlayerId(id);
  if (!id->worked()) co_return;
  dynamic_cast<PidSetRequest&>(*request).SetPid(*id->response()->pid);
  co_await request->RequestCoroutine();
}

void Backend::ExecuteRequestWithNonce(std::shared_ptr<ServerRequest> request, OnComplete onComplete) {
  auto ask = [](std::shared_ptr<ServerRequest> request) -> Steps {
    if (auto* takes = dynamic_cast<NonceSetRequest*>(request.get())) {
      auto nonce = std::make_shared<NonceRequest>();
      co_await nonce->RequestCoroutine();
      if (!nonce->worked()) co_return;
      takes->SetNonce(*nonce->GetResponse<std::string>());
    }
    co_await request->RequestCoroutine();
  };
  Start(ask(request), request, std::move(onComplete));
}

void Backend::ExecuteRequestAllInterfacesRequest(std::shared_ptr<ServerRequest> request,
                                                 OnComplete onComplete) {
  auto ask = [](Backend* backend, std::shared_ptr<ServerRequest> request) -> Steps {
    if (auto* takes = dynamic_cast<PidSetRequest*>(request.get())) {
      auto id = std::make_shared<IdRequest>();
      co_await backend->AskPlayerId(id);
      if (id->worked()) takes->SetPid(*id->response()->pid);
    }
    if (auto* takes = dynamic_cast<NonceSetRequest*>(request.get())) {
      auto nonce = std::make_shared<NonceRequest>();
      co_await nonce->RequestCoroutine();
      if (nonce->worked()) takes->SetNonce(*nonce->GetResponse<std::string>());
    }
    co_await request->RequestCoroutine();  // the server may take it without them
  };
  Start(ask(this, request), request, std::move(onComplete));
}

void Backend::CallWhenRequestComplete(std::shared_ptr<ServerRequest> request, OnComplete action) {
  if (!request) return action(nullptr);
  Run([](std::shared_ptr<ServerRequest> request, OnComplete action) -> Steps {
    while (request->status == ServerRequest::RequestStatus::NotSent) co_await NextFrame{};
    action(request);
  }(std::move(request), std::move(action)));
}

int64_t Backend::GetDateTimeCompEnd(int64_t seconds) {
  constexpr int64_t longest = 100 * 365 * Ticks::perDay / Ticks::perSecond;  // whatever a server says
  return Clock::LocalTicks() + std::clamp(seconds, -longest, longest) * Ticks::perSecond;
}

// With id and nonce.

void Backend::UploadLeadData(std::shared_ptr<UploadLeadDataRequest> request, OnComplete onComplete) {
  Log::Info("UpdateLeadData");
  Start(AskWithPidAndNonce(request), request, std::move(onComplete));
}

void Backend::UpdateUser(std::shared_ptr<UpdateRequest> update, OnComplete onComplete) {
  Log::Info("UpdateUser");
  Start(AskWithPidAndNonce(update), update, [onComplete](std::shared_ptr<ServerRequest> request) {
    Log::Info("Update success ", request->status);
    onComplete(request);
  });
}

void Backend::UpdateEventsLeaderboards(std::shared_ptr<EventScoreUpdateRequest> updateRequest,
                                       OnComplete onComplete) {
  Start(AskWithPidAndNonce(updateRequest), updateRequest, std::move(onComplete));
}

// With the id.

void Backend::GetCompetitionLeaderboards(std::shared_ptr<LeaderboardsRequest> lead, OnComplete onComplete) {
  Log::Info("GetLeaderboards");
  ExecuteRequestWithPid(lead, std::move(onComplete));
}

void Backend::GetSegmentedCompetitionLeaderboards(std::shared_ptr<SegmentedLeaderboardsRequest> lead,
                                                  OnComplete onComplete) {
  Log::Info("GetLeaderboards");
  ExecuteRequestWithPid(lead, std::move(onComplete));
}

void Backend::GetEventsLeaderboards(std::shared_ptr<EventLeadRequest> lead, OnComplete onComplete) {
  Log::Info("Get Events Leaderboards");
  ExecuteRequestWithPid(lead, std::move(onComplete));
}

void Backend::GetPrizes(std::shared_ptr<GetPrizesRequest> getPrizesRequest, OnComplete onComplete) {
  Log::Info("GetPrizes");
  ExecuteRequestWithPid(getPrizesRequest, std::move(onComplete));
}

void Backend::GetCombinationPrizes(std::shared_ptr<GetPrizesRequestCombinationLead> getPrizesRequest,
                                   OnComplete onComplete) {
  Log::Info("GetPrizes");
  ExecuteRequestWithPid(getPrizesRequest, std::move(onComplete));
}

void Backend::AckPrizes(std::shared_ptr<AckPrizesRequest> ackPrizesRequest, OnComplete onComplete) {
  Log::Info("AckPrizes");
  ExecuteRequestWithPid(ackPrizesRequest, std::move(onComplete));
}

void Backend::GetAppMessagesRequest(std::shared_ptr<AppMessagesRequest> messageRequest,
                                    OnComplete onComplete) {
  ExecuteRequestWithPid(messageRequest, std::move(onComplete));
}

void Backend::UpdateAppMessagesRequest(std::shared_ptr<UpdateAppMessageRead> messageRequest,
                                       OnComplete onComplete) {
  ExecuteRequestWithPid(messageRequest, std::move(onComplete));
}

void Backend::GetMessagesForPlayer(std::shared_ptr<QvServerPlayerMessages> messagesRequest,
                                   OnComplete onComplete) {
  Log::Info("messagesRequest");
  KeepAnswer(*messagesRequest, 600 * Ticks::perSecond);
  ExecuteRequestWithPid(messagesRequest, std::move(onComplete));
}

void Backend::MarkMessagesAsRead(std::shared_ptr<QvServerMarkMessagesAsRead> markAsReadRequest,
                                 OnComplete onComplete) {
  Log::Info("markAsReadRequest");
  ExecuteRequestWithPid(markAsReadRequest, std::move(onComplete));
}

void Backend::GetFacebookInvites(std::shared_ptr<FacebookInviteFriends> inviteRequest,
                                 OnComplete onComplete) {
  Log::Info("inviteRequest");
  KeepAnswer(*inviteRequest, 30 * Ticks::perSecond);
  ExecuteRequestWithPid(inviteRequest, std::move(onComplete));
}

void Backend::GetFacebookPlayers(std::shared_ptr<FacebookPlayingFriends> playersRequest,
                                 OnComplete onComplete) {
  Log::Info("playersRequest");
  KeepAnswer(*playersRequest, 30 * Ticks::perSecond);
  ExecuteRequestWithPid(playersRequest, std::move(onComplete));
}

void Backend::GetFriendProfiles(std::shared_ptr<QvServerGetFriendProfiles> request, OnComplete onComplete) {
  Log::Info("GetFriendProfiles");
  ExecuteRequestWithPid(request, std::move(onComplete));
}

void Backend::GetPlayerPositionList(std::shared_ptr<GetPlayerPositionsRequest> request,
                                    OnComplete onComplete) {
  Log::Info("GetFriendProfiles");
  ExecuteRequestWithPid(request, std::move(onComplete));
}

void Backend::GetActiveCompetition(std::shared_ptr<ActiveCompetitionRequest> req, OnComplete onComplete) {
  ExecuteRequest(std::move(req), std::move(onComplete));
}
