// A cache of the server's answers, for as long as the program runs. The key is the request's address without
// the parts that change each time.
#pragma once

#include <any>
#include <map>
#include <optional>
#include <string>

#include "engine/base/Clock.h"
#include "game/core/QvDebug.h"
#include "game/core/Singletons.h"

class QvRequestCache : public Singleton<QvRequestCache> {
 public:
  struct CachedRequest {
    int64_t expireTime = 0;  // on the local clock
    std::any cachedObject;   // bytes, or any other type that was put here

    bool isExpired() const { return Clock::LocalTicks() > expireTime; }
  };

  std::map<std::string, CachedRequest> cache;

  void Put(const std::string& key, std::any cachedObject, int64_t timeToLive);

  template <class T>
  std::optional<T> Get(const std::string& key) {
    const std::any* object = Find(key);
    const T* found = std::any_cast<T>(object);
    return found ? std::optional<T>(*found) : std::nullopt;
  }

  void Clear() { cache.clear(); }

  // The part of a key that may be logged. The rest, after "?", identifies the player.
  static std::string ForLog(const std::string& key) { return key.substr(0, key.find('?')); }

 private:
  const std::any* Find(const std::string& key);  // removes an expired entry
};
