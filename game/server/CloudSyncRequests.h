// The player's documents on their way to the server and back. Both are answered with the server's snapshot.
#pragma once

#include "game/models/CloudSyncData.h"
#include "game/server/QvServerRequestsBackend.h"

class QvServerRequestsBackend::CloudSyncRequest : public ProtoRequestPid<ProtoModels::CloudSyncData> {
 public:
  std::string nonce;
  int32_t snapshotId = -1;
  ProtoModels::Text snapshotGUID = "";
  std::string app;

  CloudSyncRequest();

  void SetVersionInfo(int32_t id, ProtoModels::Text guid) {
    snapshotId = id;
    snapshotGUID = std::move(guid);
  }

  // What it sends; none for one that only asks.
  virtual std::shared_ptr<ProtoModels::CloudSyncData> GetRequestData() { return nullptr; }

 protected:
  UrlBuilder ToPlayer(const std::string& path) const;
};

class QvServerRequestsBackend::GetCloudSyncDataRequest : public CloudSyncRequest {
 public:
  std::string GetUrl() override;
};

// It is stored when its id is the next one, or the server has nothing yet.
class QvServerRequestsBackend::UpdateCloudSyncDataRequest : public CloudSyncRequest {
 public:
  std::string data;  // the snapshot in Base64

  void AddData(const ProtoModels::CloudSyncData& syncData);  // before it runs

  std::string GetUrl() override;
  std::optional<std::string> GetBody() override { return data; }
  std::shared_ptr<ProtoModels::CloudSyncData> GetRequestData() override;
};
