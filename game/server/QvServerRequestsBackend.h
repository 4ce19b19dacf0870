// The way to the game's server. It runs requests, and before those that need them it gets the player's id and
// a nonce; when one of these can't be had, the request is not sent.
//
// The id is asked for until the server has answered once. After that, and when the server can't be reached,
// it is the one that is known.
#pragma once

#include "game/core/Singletons.h"
#include "game/models/RequestCache.h"
#include "game/server/ServerRequest.h"

class QvServerRequestsBackend : public BehaviourSingletonInit<QvServerRequestsBackend> {
 public:
  using OnComplete = ServerRequest::OnComplete;  // it is called once, in a later frame

  class IdRequest;  // PlayerRequests.h
  class NonceRequest;

  class CloudSyncRequest;  // CloudSyncRequests.h
  class GetCloudSyncDataRequest;
  class UpdateCloudSyncDataRequest;

  class LeaderboardsRequest;  // CompetitionRequests.h
  class SegmentedLeaderboardsRequest;
  class GetPrizesRequest;
  class GetPrizesRequestCombinationLead;
  class AckPrizesRequest;
  class UpdateRequest;
  class ActiveCompetitionRequest;
  class GetPlayerPositionsRequest;
  class EventLeadRequest;
  class EventScoreUpdateRequest;
  class UploadLeadDataRequest;

  class FacebookLoginRequest;  // FriendRequests.h
  class FacebookInviteFriends;
  class FacebookPlayingFriends;
  class QvServerGetFriendProfiles;
  class QvServerPlayerMessages;
  class QvServerMarkMessagesAsRead;
  class AppMessagesRequest;
  class UpdateAppMessageRead;

  void Init() override;

  std::string cachedPlayerId() const;  // empty while none is known
  void SetCachedPlayerId(const std::string& pid);

  // For who signs in: whatever the server said was said to somebody else. An id that is still on its way is
  // not kept.
  void ResetCache();

  Steps GetPlayerId(OnComplete onComplete);  // for a sequence of the caller's
  void ExecuteGetPlayerId(OnComplete onComplete);

  void ExecuteRequest(std::shared_ptr<ServerRequest> request, OnComplete onComplete);  // as it is

  void GetCSData(std::shared_ptr<CloudSyncRequest> request, OnComplete onComplete);
  void UpdateCSData(std::shared_ptr<UpdateCloudSyncDataRequest> request, OnComplete onComplete);

  // From here on: what the game itself does not ask. Some of it OtherRequests.h does, some nobody.

  Steps GetFacebookLogin(OnComplete onComplete);

  template <class Request>
  requires std::is_base_of_v<PidSetRequest, Request>
  void ExecuteRequestWithPid(std::shared_ptr<Request> request, OnComplete onComplete) {
    Start(AskWithPid(request), request, std::move(onComplete));
  }
  template <class Request>
  void ExecuteRequestWithPidAndNonce(std::shared_ptr<Request> request, OnComplete onComplete) {
    Start(AskWithPidAndNonce(request), request, std::move(onComplete));
  }

  // With whatever the request says that it needs: PidSetRequest, NonceSetRequest.
  void ExecuteRequestWithNonce(std::shared_ptr<ServerRequest> request, OnComplete onComplete);
  void ExecuteRequestAllInterfacesRequest(std::shared_ptr<ServerRequest> request, OnComplete onComplete);

  // For one that somebody else runs: calls once it has an outcome, and at once when there is none to wait
  // for.
  void CallWhenRequestComplete(std::shared_ptr<ServerRequest> request, OnComplete action);

  static int64_t GetDateTimeCompEnd(int64_t seconds);  // that many from now, on the local clock

 private:
  std::shared_ptr<ProtoModels::RequestsBackendStorage> storage;
  std::string storageFilename = "backendStorage.bytes";
  std::string memoryCachedPlayerId;
  int resets = 0;  // so far

  void Save();

  void Start(Steps asking, std::shared_ptr<ServerRequest> request, OnComplete onComplete);
  Steps AskPlayerId(std::shared_ptr<IdRequest> request);
  Steps AskWithPid(std::shared_ptr<ServerRequest> request);
  Steps AskWithPidAndNonce(std::shared_ptr<ServerRequest> request, std::function<void(std::string)> setNonce);
  template <class Request>
  Steps AskWithPidAndNonce(std::shared_ptr<Request> request) {
    return AskWithPidAndNonce(request, [request](std::string nonce) { request->nonce = std::move(nonce); });
  }
};
