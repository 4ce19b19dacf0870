#include "game/server/QvServerRequestsBackend.h"

#include "engine/base/Clock.h"
#include "game/core/ConfigBase.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/PlayerRequests.h"
#include "game/server/QvRequestCache.h"
#include "game/server/QvRequestFileCache.h"

void QvServerRequestsBackend::Init() {
  if (ProtoIO::LoadFromFile(storageFilename, storage)) return;
  storage = std::make_shared<ProtoModels::RequestsBackendStorage>();
  Save();
}

void QvServerRequestsBackend::Save() {
  ProtoIO::SaveToFile(storageFilename, storage.get());
}

std::string QvServerRequestsBackend::cachedPlayerId() const {
  return memoryCachedPlayerId.empty() ? storage->lastKnownPid.value_or("") : memoryCachedPlayerId;
}

void QvServerRequestsBackend::SetCachedPlayerId(const std::string& pid) {
  storage->lastKnownPid = memoryCachedPlayerId = pid;
  Save();
}

void QvServerRequestsBackend::ResetCache() {
  ++resets;
  SetCachedPlayerId("");
  QvRequestCache::instance()->Clear();
  QvRequestFileCache::instance()->Clear();
}

// Runs the request and then calls onComplete, but never within the caller's own call.
void QvServerRequestsBackend::Start(Steps asking, std::shared_ptr<ServerRequest> request,
                                    OnComplete onComplete) {
  Run([](Steps asking, std::shared_ptr<ServerRequest> request, OnComplete onComplete) -> Steps {
    const int64_t start = Clock::Frame();
    co_await asking;
    if (Clock::Frame() == start) co_await NextFrame{};
    onComplete(request);
  }(std::move(asking), std::move(request), std::move(onComplete)));
}

// The player's id.

Steps QvServerRequestsBackend::GetPlayerId(OnComplete onComplete) {
  auto request = std::make_shared<IdRequest>();
  co_await AskPlayerId(request);
  onComplete(request);
}

void QvServerRequestsBackend::ExecuteGetPlayerId(OnComplete onComplete) {
  auto request = std::make_shared<IdRequest>();
  Start(AskPlayerId(request), request, std::move(onComplete));
}

Steps QvServerRequestsBackend::AskPlayerId(std::shared_ptr<IdRequest> request) {
  const auto* config = ConfigBase::instance();
  if (config->isFakePlayerIdOn()) {
    Log::Info("USING FAKE ID:", config->playerId);
    memoryCachedPlayerId = config->playerId;
  }
  auto answer = [&](const std::string& pid) {
    request->SetResponse(std::make_shared<ProtoModels::Pid>(ProtoModels::Pid{.pid = pid}));
    request->status = ServerRequest::RequestStatus::Success;
  };
  if (!memoryCachedPlayerId.empty()) {
    answer(memoryCachedPlayerId);
    co_return;
  }

  const int resetsBefore = resets;
  co_await request->RequestCoroutine();
  if (resets != resetsBefore) co_return;  // the id belongs to another player by now
  if (request->status == ServerRequest::RequestStatus::Success) {
    if (memoryCachedPlayerId.empty()) SetCachedPlayerId(*request->response()->pid);
  } else if (!cachedPlayerId().empty()) {
    answer(cachedPlayerId());
  }
}

// Requests.

void QvServerRequestsBackend::ExecuteRequest(std::shared_ptr<ServerRequest> request, OnComplete onComplete) {
  Start(request->RequestCoroutine(), request, std::move(onComplete));
}

Steps QvServerRequestsBackend::AskWithPidAndNonce(std::shared_ptr<ServerRequest> request,
                                                  std::function<void(std::string)> setNonce) {
  auto id = std::make_shared<IdRequest>();
  co_await AskPlayerId(id);
  auto nonce = std::make_shared<NonceRequest>();
  Log::Info("nonce cache policy: DontCache");
  co_await nonce->RequestCoroutine();
  if (!id->worked() || !nonce->worked()) co_return;
  dynamic_cast<PidSetRequest&>(*request).SetPid(*id->response()->pid);
  setNonce(*nonce->GetResponse<std::string>());
  co_await request->RequestCoroutine();
}

void QvServerRequestsBackend::GetCSData(std::shared_ptr<CloudSyncRequest> request, OnComplete onComplete) {
  Start(AskWithPidAndNonce(request), request, std::move(onComplete));
}

void QvServerRequestsBackend::UpdateCSData(std::shared_ptr<UpdateCloudSyncDataRequest> request,
                                           OnComplete onComplete) {
  Log::Info("UpdateCSData");
  GetCSData(std::move(request), std::move(onComplete));
}

// Requests that the game itself doesn't use.

Steps QvServerRequestsBackend::GetFacebookLogin(OnComplete onComplete) {
  Log::Info("GetFacebookLogin");
  auto request = std::make_shared<FacebookLoginRequest>();
  co_await request->RequestCoroutine();
  if (request->worked()) {
    Log::Info("Caching player id");
    SetCachedPlayerId(request->response()->pid.value_or(""));
  }
  onComplete(request);
}

Steps QvServerRequestsBackend::AskWithPid(std::shared_ptr<ServerRequest> request) {
  auto id = std::make_shared<IdRequest>();
  co_await AskPlayerId(id);
  if (!id->worked()) co_return;
  dynamic_cast<PidSetRequest&>(*request).SetPid(*id->response()->pid);
  co_await request->RequestCoroutine();
}

void QvServerRequestsBackend::ExecuteRequestWithNonce(std::shared_ptr<ServerRequest> request,
                                                      OnComplete onComplete) {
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

void QvServerRequestsBackend::ExecuteRequestAllInterfacesRequest(std::shared_ptr<ServerRequest> request,
                                                                 OnComplete onComplete) {
  auto ask = [](QvServerRequestsBackend* backend, std::shared_ptr<ServerRequest> request) -> Steps {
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
    co_await request->RequestCoroutine();  // the server may accept it without them
  };
  Start(ask(this, request), request, std::move(onComplete));
}

void QvServerRequestsBackend::CallWhenRequestComplete(std::shared_ptr<ServerRequest> request,
                                                      OnComplete action) {
  if (!request) return action(nullptr);
  Run([](std::shared_ptr<ServerRequest> request, OnComplete action) -> Steps {
    while (request->status == ServerRequest::RequestStatus::NotSent) co_await NextFrame{};
    action(request);
  }(std::move(request), std::move(action)));
}

int64_t QvServerRequestsBackend::GetDateTimeCompEnd(int64_t seconds) {
  constexpr int64_t longest = 100 * 365 * Ticks::perDay / Ticks::perSecond;  // limits the server's value
  return Clock::LocalTicks() + std::clamp(seconds, -longest, longest) * Ticks::perSecond;
}
