// Sends requests to the game's server. If a request needs the player's id and a nonce, the backend fetches
// them first. If it can't get them, the request is not sent.
//
// The id is requested until the server has answered once. After that, or if the server can't be reached, the
// known id is used.
#pragma once

#include <functional>

#include "game/core/Singletons.h"
#include "game/models/RequestCache.h"
#include "game/server/ServerRequest.h"

class QvServerRequestsBackend : public BehaviourSingletonInit<QvServerRequestsBackend> {
 public:
  using OnComplete = ServerRequest::OnComplete;  // called once, in a later frame

  class IdRequest;  // PlayerRequests.h
  class NonceRequest;
  class FacebookLoginRequest;

  class CloudSyncRequest;  // CloudSyncRequests.h
  class GetCloudSyncDataRequest;
  class UpdateCloudSyncDataRequest;

  class LeaderboardsRequest;  // game/spare/CompetitionRequests.h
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

  class FacebookInviteFriends;  // game/spare/FriendRequests.h
  class FacebookPlayingFriends;
  class QvServerGetFriendProfiles;
  class QvServerPlayerMessages;
  class QvServerMarkMessagesAsRead;
  class AppMessagesRequest;
  class UpdateAppMessageRead;

  void Init() override;

  std::string cachedPlayerId() const;  // empty if unknown
  void SetCachedPlayerId(const std::string& pid);

  // For a sign-in: forgets everything the server has said, because it concerned another player. If an id is
  // still being requested, it won't be stored.
  void ResetCache();

  Steps GetPlayerId(OnComplete onComplete);  // run by the caller
  void ExecuteGetPlayerId(OnComplete onComplete);

  void ExecuteRequest(std::shared_ptr<ServerRequest> request, OnComplete onComplete);  // adds nothing to it

  void GetCSData(std::shared_ptr<CloudSyncRequest> request, OnComplete onComplete);
  void UpdateCSData(std::shared_ptr<UpdateCloudSyncDataRequest> request, OnComplete onComplete);

  // The game itself doesn't use the functions from here on. The requests in game/spare use some of them.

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

  // These fill in what the request's type asks for: only the nonce (NonceSetRequest), or also the player's id
  // (PidSetRequest).
  void ExecuteRequestWithNonce(std::shared_ptr<ServerRequest> request, OnComplete onComplete);
  void ExecuteRequestAllInterfacesRequest(std::shared_ptr<ServerRequest> request, OnComplete onComplete);

  // Calls action once a request that was started elsewhere has a result, or immediately if request is null.
  void CallWhenRequestComplete(std::shared_ptr<ServerRequest> request, OnComplete action);

  static int64_t GetDateTimeCompEnd(int64_t seconds);  // the local time in that many seconds

 private:
  std::shared_ptr<ProtoModels::RequestsBackendStorage> storage;
  std::string storageFilename = "backendStorage.bytes";
  std::string memoryCachedPlayerId;
  int resets = 0;  // number of ResetCache calls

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
