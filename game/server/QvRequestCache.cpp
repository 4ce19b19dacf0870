#include "game/server/QvRequestCache.h"

#include "game/core/QvFormat.h"

void QvRequestCache::Put(const std::string& key, std::any cachedObject, int64_t timeToLive) {
  if (!cachedObject.has_value()) return;
  QvDebug::Log(
      Concat("CACHE MEM-PUT: ", ForLog(key), " time to live ", QvFormat::FormatTimeSpan(timeToLive)));
  cache[key] = {Clock::LocalTicks() + timeToLive, std::move(cachedObject)};
}

const std::any* QvRequestCache::Find(const std::string& key) {
  QvDebug::Log(Concat("CACHE MEM-GET: ", ForLog(key)));
  const auto entry = cache.find(key);
  if (entry == cache.end()) return nullptr;
  const bool isExpired = entry->second.isExpired();
  QvDebug::Log(Concat("Cache Hit: ", ForLog(key), ", expired ", isExpired));
  if (!isExpired) return &entry->second.cachedObject;
  cache.erase(entry);
  return nullptr;
}
