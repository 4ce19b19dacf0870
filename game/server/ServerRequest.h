// A request to the game's server, and its result. Each kind of request is a class that defines what it sends
// (GetUrl, GetBody) and how to read the answer. QvServerRequestsBackend lists these classes, and runs the
// requests:
//
//   auto request = std::make_shared<QvServerRequestsBackend::GetCloudSyncDataRequest>();
//   QvServerRequestsBackend::instance()->GetCSData(request, Callback(this, ...));
//
// The callback is always called exactly once, in a later frame. A successful request always has an answer:
// one that can't be read counts as a failure. Failed requests are not repeated.
#pragma once

#include <any>

#include "engine/net/WebRequest.h"
#include "engine/steps/Steps.h"
#include "game/core/Ticks.h"
#include "game/persistence/ProtoIO.h"
#include "game/server/QvServerConstants.h"
#include "game/server/UrlBuilder.h"

enum class CacheGetStrategy : int { GetFromCache, GetFromCacheOnlyIfRequestFails };
enum class CacheStategy : int { DontCache, GetFromCache, CacheToFile };  // GetFromCache: in memory

class ServerRequest : public std::enable_shared_from_this<ServerRequest> {
 public:
  enum class RequestStatus : int { Success, Error, NotSent };
  friend std::string_view ToText(RequestStatus status) {
    constexpr std::string_view names[] = {"Success", "Error", "NotSent"};
    return names[static_cast<int>(status)];
  }
  using OnComplete = Callback<std::shared_ptr<ServerRequest>>;

  virtual ~ServerRequest() = default;

  // Settings
  OnComplete onComplete;  // used only by the queue in QvRequestLimitter
  int32_t groupId = 0;
  float timeoutSec = 15;  // without time in the background
  CacheGetStrategy cacheGetStrategy = CacheGetStrategy::GetFromCache;
  CacheStategy cache = CacheStategy::DontCache;
  int64_t cacheTimeToLive = 6 * Ticks::perHour;

  // Result
  float progress = 0;
  RequestStatus status = RequestStatus::NotSent;
  std::string errorMessage;
  std::any responseObj;  // a std::shared_ptr to the text or the record

  bool worked() const { return status == RequestStatus::Success; }

  template <class T>
  std::shared_ptr<T> GetResponse() const {
    auto* response = std::any_cast<std::shared_ptr<T>>(&responseObj);
    return response ? *response : nullptr;
  }

  virtual std::string GetUrl() { return ""; }
  virtual std::optional<std::string> GetBody() { return {}; }  // none: a GET request

  virtual std::optional<WebRequest> CreateQuery();
  virtual bool ParseQueryResponse(const WebRequest& query);
  virtual bool ParseResponse(const std::string& bytes);  // whether it could be read

  virtual std::string GetCacheKey(const std::string& url);
  virtual bool TryGetFromMemoryCache(const std::string& url);
  virtual bool TryGetFromFileCache(const std::string& url);
  virtual void CacheResults(const WebRequest& query);
  virtual void CacheToFile(const WebRequest& query);
  virtual bool TryGetFromCache();

  // Sends the request, and ends when the result is in the fields above. The coroutine keeps the request
  // alive.
  virtual Steps RequestCoroutine();

 protected:
  // Helpers for GetUrl: To(constants().getIdUrlPath).addParams(...), then Signed.
  static const QvServerConstants& constants() { return *QvServerConstants::instance(); }
  static UrlBuilder To(const std::string& path);
  static std::string Signed(UrlBuilder url);

 private:
  static Steps Ask(std::shared_ptr<ServerRequest> held);
  void Take(const std::optional<WebRequest>& query);  // empty after a time-out
  void Fail(std::string message);
};

// A request whose answer is a record.
template <class T>
class ProtoRequest : public ServerRequest {
 public:
  std::shared_ptr<T> response() const { return GetResponse<T>(); }
  void SetResponse(std::shared_ptr<T> response) { responseObj = std::move(response); }

  bool ParseResponse(const std::string& bytes) override {
    std::shared_ptr<T> record;
    const bool isRead = ProtoIO::LoadFromByteStream(bytes, record);
    if (isRead) SetResponse(std::move(record));
    return isRead;
  }
};

// Requests that need the player's id or a nonce. The backend fills them in before sending.
class PidSetRequest {
 public:
  virtual ~PidSetRequest() = default;
  virtual void SetPid(const std::string& pid) = 0;
};
class NonceSetRequest {
 public:
  virtual ~NonceSetRequest() = default;
  virtual void SetNonce(const std::string& nonce) = 0;
};

template <class T>
class ProtoRequestPid : public ProtoRequest<T>, public PidSetRequest {
 public:
  ProtoModels::Text pid;

  void SetPid(const std::string& id) override { pid = id; }
};
