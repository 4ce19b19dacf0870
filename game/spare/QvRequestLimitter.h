// A queue of requests, of which only a few run at once. Each tells its own onComplete. Nothing of the game
// uses it.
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

  int32_t GetGroupId() { return nextUnusedId++; }  // for the groupId of those that belong together
  void Add(std::shared_ptr<ServerRequest> request) { pendingRequests.push_back(std::move(request)); }

  // Who asked for them hears no more of them.
  void StopRequest(const std::shared_ptr<ServerRequest>& request);
  void StopRequestsWithGroup(int32_t groupId);

  void OnFrame() override;
};
