#include "game/server/QvRequestFileCache.h"

#include "engine/base/Clock.h"
#include "game/core/QvDebug.h"
#include "game/persistence/ProtoIO.h"
#include "game/server/QvRequestCache.h"

void QvRequestFileCache::Init() {
  if (!ProtoIO::LoadFromFile(filename, cache)) Clear();
}

void QvRequestFileCache::Save() {
  ProtoIO::SaveToFile(filename, cache.get());
}

void QvRequestFileCache::Clear() {
  cache = std::make_shared<ProtoModels::RequestCache>();
  cache->requests = ProtoModels::Empty;
  Save();
}

void QvRequestFileCache::Put(const std::string& key, const std::string& bytes, int64_t timeToLive) {
  QvDebug::Log(Concat("CACHE FILE-PUT: ", QvRequestCache::ForLog(key)));
  auto request = GetRequest(key);
  if (!request) request = cache->requests.Add();
  request->key = key;
  request->bytesString = ToBase64(bytes);
  request->ticksToExpire = Clock::LocalTicks() + timeToLive;
  Save();
}

std::optional<std::string> QvRequestFileCache::Get(const std::string& key) {
  QvDebug::Log(Concat("CACHE FILE-GET: ", QvRequestCache::ForLog(key)));
  const auto request = GetRequest(key);
  if (!request) return {};
  const bool isExpired = IsExpired(*request);
  QvDebug::Log(Concat("Cache Hit: ", QvRequestCache::ForLog(key), ", expired ", isExpired));
  auto bytes = isExpired ? std::nullopt : FromBase64(request->bytesString.value_or(""));
  if (!bytes) {
    cache->requests.Remove(request);
    Save();
  }
  return bytes;
}

std::shared_ptr<QvRequestFileCache::Request> QvRequestFileCache::GetRequest(const std::string& key) const {
  for (const auto& request : cache->requests) {
    if (request->key == key) return request;
  }
  return nullptr;
}

bool QvRequestFileCache::IsExpired(const Request& request) {
  return Clock::LocalTicks() >= request.ticksToExpire;
}
