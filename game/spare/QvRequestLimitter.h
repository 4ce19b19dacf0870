// A queue of requests that runs only a few of them at once. It calls each request's own onComplete. The game
// doesn't use this class.
#pragma once

#include "game/core/Singletons.h"
#include "game/server/ServerRequest.h"

class QvRequestLimitter : public BehaviourSingleton<QvRequestLimitter> {
 public:
  struct RunningRequest {
    Steps query;
    std::shared_ptr<ServerRequest> request;

    bool operator==(const RunningRequest&) const = default;
  };

  int32_t requestLimit = 4;
  int32_t nextUnusedId = 0;
  std::vector<std::shared_ptr<ServerRequest>> pendingRequests;
  std::vector<RunningRequest> runningRequests;

  int32_t GetGroupId() { return nextUnusedId++; }  // a new groupId for requests that belong together
  void Add(std::shared_ptr<ServerRequest> request) { pendingRequests.push_back(std::move(request)); }

  // The onComplete of stopped requests isn't called.
  void StopRequest(const std::shared_ptr<ServerRequest>& request);
  void StopRequestsWithGroup(int32_t groupId);

  void OnFrame() override;
};
