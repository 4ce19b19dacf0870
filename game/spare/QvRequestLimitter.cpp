#include "game/spare/QvRequestLimitter.h"

#include "engine/base/Clock.h"

void QvRequestLimitter::StopRequest(const std::shared_ptr<ServerRequest>& request) {
  if (!request) return;
  std::erase(pendingRequests, request);
  std::erase_if(runningRequests, [&](const RunningRequest& running) { return running.request == request; });
  request->onComplete = nullptr;
}

void QvRequestLimitter::StopRequestsWithGroup(int32_t groupId) {
  std::erase_if(pendingRequests, [&](const auto& request) { return request && request->groupId == groupId; });
  std::erase_if(runningRequests,
                [&](const RunningRequest& running) { return running.request->groupId == groupId; });
}

void QvRequestLimitter::OnFrame() {
  const auto snapshot = runningRequests;
  for (size_t i = snapshot.size(); i-- > 0;) {
    const auto place = std::find(runningRequests.begin(), runningRequests.end(), snapshot[i]);
    const bool isStopped = place == runningRequests.end();  // by the callback of another request
    if (isStopped || place->query.Advance(Clock::FrameTime())) continue;
    runningRequests.erase(place);
    snapshot[i].request->onComplete(snapshot[i].request);
  }

  while (static_cast<int32_t>(runningRequests.size()) < requestLimit && !pendingRequests.empty()) {
    const auto request = std::move(pendingRequests.front());
    pendingRequests.erase(pendingRequests.begin());
    if (request) runningRequests.push_back({request->RequestCoroutine(), request});
  }
}
