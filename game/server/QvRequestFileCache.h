// Like QvRequestCache, but stored in a file, so that the answers outlive the program.
#pragma once

#include "game/core/Singletons.h"
#include "game/models/RequestCache.h"

class QvRequestFileCache : public SingletonInit<QvRequestFileCache> {
 public:
  using Request = ProtoModels::RequestCache::Request;

  std::string filename = "requestFileCache.bytes";
  std::shared_ptr<ProtoModels::RequestCache> cache;

  void Init() override;
  void Save();

  void Put(const std::string& key, const std::string& bytes, int64_t timeToLive);
  std::optional<std::string> Get(const std::string& key);  // removes an expired or unreadable entry

  std::shared_ptr<Request> GetRequest(const std::string& key) const;
  static bool IsExpired(const Request& request);
  size_t Count() const { return cache->requests.size(); }
  void Clear();
};
