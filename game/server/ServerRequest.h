// A question to the game's server and what became of it. Each kind of question is a class that says what it
// asks (GetUrl, GetBody) and what the answer is; QvServerRequestsBackend lists them, and runs them:
//
//   auto request = std::make_shared<QvServerRequestsBackend::GetCloudSyncDataRequest>();
//   QvServerRequestsBackend::instance()->GetCSData(request, Callback(this, ...));
//
// Whoever asked is told once, in a later frame, whatever happens. Success always comes with the answer: one
// that can't be read counts as a failed request. Nothing is tried again.
#pragma once

#include <any>

#include "engine/net/WebRequest.h"
#include "engine/steps/Steps.h"
#include "game/core/Ticks.h"
#include "game/persistence/ProtoIO.h"
#include "game/server/QvServerConstants.h"
#include "game/server/UrlBuilder.h"

enum class CacheGetStrategy : int { GetFromCache, GetFromCacheOnlyIfRequestFails };
enum class CacheStategy : int { DontCache, GetFromCache, CacheToFile };  // the second: in memory

class ServerRequest : public std::enable_shared_from_this<ServerRequest> {
 public:
  enum class RequestStatus : int { Success, Error, NotSent };
  friend std::string_view ToText(RequestStatus status) {
    constexpr std::string_view names[] = {"Success", "Error", "NotSent"};
    return names[static_cast<int>(status)];
  }
  using OnComplete = Callback<std::shared_ptr<ServerRequest>>;

  virtual ~ServerRequest() = default;

  // How it is asked
  OnComplete onComplete;  // for those who are in a queue: QvRequestLimitter
  int32_t groupId = 0;
  float timeoutSec = 15;  // of running time
  CacheGetStrategy cacheGetStrategy = CacheGetStrategy::GetFromCache;
  CacheStategy cache = CacheStategy::DontCache;
  int64_t cacheTimeToLive = 6 * Ticks::perHour;

  // What became of it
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
  virtual std::optional<std::string> GetBody() { return {}; }  // none for what only asks

  virtual std::optional<WebRequest> CreateQuery();
  virtual bool ParseQueryResponse(const WebRequest& query);
  virtual bool ParseResponse(const std::string& bytes);  // whether it makes sense

  virtual std::string GetCacheKey(const std::string& url);
  virtual bool TryGetFromMemoryCache(const std::string& url);
  virtual bool TryGetFromFileCache(const std::string& url);
  virtual void CacheResults(const WebRequest& query);
  virtual void CacheToFile(const WebRequest& query);
  virtual bool TryGetFromCache();

  // Asks, and ends with the outcome in the fields above. It holds the request.
  virtual Steps RequestCoroutine();

 protected:
  // What a kind's address is made of: To(constants().getIdUrlPath).addParams(...), then signed.
  static const QvServerConstants& constants() { return *QvServerConstants::instance(); }
  static UrlBuilder To(const std::string& path);
  static std::string Signed(UrlBuilder url);

 private:
  static Steps Ask(std::shared_ptr<ServerRequest> held);
  void Take(const std::optional<WebRequest>& query);  // none after a time-out
  void Fail(std::string message);
};

// One that is answered with a record.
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

// The backend fills in the player's id, or a nonce, before it sends one of these.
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
