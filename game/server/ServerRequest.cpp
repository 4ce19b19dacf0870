#include "game/server/ServerRequest.h"

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/net/WebAddress.h"
#include "game/core/QvSupportMenu.h"
#include "game/core/RealTime.h"
#include "game/server/QvRequestCache.h"
#include "game/server/QvRequestFileCache.h"

namespace {

constexpr size_t largestAnswer = 4 << 20;  // bytes

bool HasServer() {
  static Static<bool> isTold;
  const bool has = QvServerConstants::instance()->hasServer();
  if (!has && !std::exchange(*isTold, true)) Log::Info("No game server is set: nothing is sent.");
  return has;
}

bool CanReachServer() {
  return IsOnThisMachine(QvServerConstants::instance()->urlBase) ||
         QvSupportMenu::instance()->isNetworkConnected();
}

// Removes a parameter's value, but keeps its name. Longer names that contain this one are left alone.
std::string StripParamFromUrl(std::string url, const std::string& name) {
  for (size_t at = url.find(name); at != url.npos; at = url.find(name, at + 1)) {
    const size_t end = at + name.size();
    if (at == 0 || (url[at - 1] != '?' && url[at - 1] != '&') || (end < url.size() && url[end] != '='))
      continue;
    return url.erase(end, std::min(url.find('&', end), url.size()) - end);
  }
  return url;
}

// For the log, because a server may answer with a whole page, or with control characters for a terminal.
std::string FirstLine(const std::string& text) {
  auto isControl = [](char letter) { return static_cast<unsigned char>(letter) < 32; };
  const std::string start = text.substr(0, 200);
  return {start.begin(), std::find_if(start.begin(), start.end(), isControl)};
}

}  // namespace

UrlBuilder ServerRequest::To(const std::string& path) {
  return UrlBuilder(constants().urlBase).addPath(path);
}

std::string ServerRequest::Signed(UrlBuilder url) {
  return url.SignAndToString(constants().publicKey, constants().privateKey);
}

std::optional<WebRequest> ServerRequest::CreateQuery() {
  WebRequest::Order order{
      .address = GetUrl(), .body = GetBody(), .largestReply = largestAnswer, .redirects = 0};
  if (order.address.empty()) return {};
  if (order.body) order.headers = {"Content-Type: text/plain"};
  return WebRequest(std::move(order));
}

bool ServerRequest::ParseQueryResponse(const WebRequest& query) {
  return ParseResponse(query.reply()->body);
}

bool ServerRequest::ParseResponse(const std::string& bytes) {
  responseObj = std::make_shared<std::string>(bytes);
  return true;
}

std::string ServerRequest::GetCacheKey(const std::string& url) {
  return StripParamFromUrl(StripParamFromUrl(url, UrlBuilder::GetTimestampAttributeName()), "sig");
}

bool ServerRequest::TryGetFromMemoryCache(const std::string& url) {
  const auto bytes = QvRequestCache::instance()->Get<std::string>(GetCacheKey(url));
  return bytes && ParseResponse(*bytes);
}

bool ServerRequest::TryGetFromFileCache(const std::string& url) {
  const auto bytes = QvRequestFileCache::instance()->Get(GetCacheKey(url));
  return bytes && ParseResponse(*bytes);
}

void ServerRequest::CacheResults(const WebRequest& query) {
  QvRequestCache::instance()->Put(GetCacheKey(query.address()), query.reply()->body, cacheTimeToLive);
}

void ServerRequest::CacheToFile(const WebRequest& query) {
  QvRequestFileCache::instance()->Put(GetCacheKey(query.address()), query.reply()->body, cacheTimeToLive);
}

bool ServerRequest::TryGetFromCache() {
  const bool isFound = cache == CacheStategy::CacheToFile    ? TryGetFromFileCache(GetUrl())
                       : cache == CacheStategy::GetFromCache ? TryGetFromMemoryCache(GetUrl())
                                                             : false;
  if (isFound) status = RequestStatus::Success;
  return isFound;
}

Steps ServerRequest::RequestCoroutine() {
  return Ask(shared_from_this());
}

Steps ServerRequest::Ask(std::shared_ptr<ServerRequest> held) {
  ServerRequest& request = *held;
  request.progress = 0;
  if (!HasServer()) {
    request.Fail("There is no game server");
    co_return;
  }
  if (!CanReachServer()) {
    if (!request.TryGetFromCache()) request.Fail("Not Connected to internet! Please connect and try again");
    co_return;
  }
  if (request.cacheGetStrategy == CacheGetStrategy::GetFromCache && request.TryGetFromCache()) co_return;

  std::optional<WebRequest> query = request.CreateQuery();
  if (!query) {
    request.Fail("The request is empty");
    co_return;
  }
  for (float elapsed = 0; query && !query->reply();) {
    co_await NextFrame{};
    request.progress = query->progress();
    elapsed += RealTime::deltaTime();
    if (elapsed < request.timeoutSec) continue;
    Log::Info("TIMEOUT1");
    query.reset();  // even if the reply has just arrived
  }
  request.Take(query);
}

void ServerRequest::Take(const std::optional<WebRequest>& query) {
  const WebReply* reply = query ? query->reply() : nullptr;
  if (reply && reply->worked() && ParseQueryResponse(*query)) {
    status = RequestStatus::Success;
    if (cache == CacheStategy::CacheToFile) CacheToFile(*query);
    if (cache == CacheStategy::GetFromCache) CacheResults(*query);
    return;
  }

  Log::Info("Request Failed");
  if (cacheGetStrategy == CacheGetStrategy::GetFromCacheOnlyIfRequestFails && TryGetFromCache()) return;
  if (!reply) {
    Log::Info("TIMEOUT");
    return Fail(errorMessage);
  }
  if (reply->worked()) {
    Log::Info("failed to load");
    return Fail("failed to load");
  }
  const std::string& why = reply->body.empty() ? reply->error : reply->body;
  Log::Info("ERROR: ", FirstLine(why));
  Fail(reply->body);
}

void ServerRequest::Fail(std::string message) {
  errorMessage = std::move(message);
  status = RequestStatus::Error;
}
