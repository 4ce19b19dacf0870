// Requests that send the player's documents to the server, or fetch them. The server answers both with its
// snapshot.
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

  // The data that it sends; null if it only fetches.
  virtual std::shared_ptr<ProtoModels::CloudSyncData> GetRequestData() { return nullptr; }

 protected:
  UrlBuilder ToPlayer(const std::string& path) const;
};

class QvServerRequestsBackend::GetCloudSyncDataRequest : public CloudSyncRequest {
 public:
  std::string GetUrl() override;
};

// The server stores the snapshot if its id is the next one, or if there is no snapshot yet.
class QvServerRequestsBackend::UpdateCloudSyncDataRequest : public CloudSyncRequest {
 public:
  std::string data;  // the snapshot in Base64

  void AddData(const ProtoModels::CloudSyncData& syncData);  // call this before sending

  std::string GetUrl() override;
  std::optional<std::string> GetBody() override { return data; }
  std::shared_ptr<ProtoModels::CloudSyncData> GetRequestData() override;
};
