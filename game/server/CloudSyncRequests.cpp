#include "game/server/CloudSyncRequests.h"

#include "game/core/ConfigBase.h"

QvServerRequestsBackend::CloudSyncRequest::CloudSyncRequest() : app(constants().appName) {}

UrlBuilder QvServerRequestsBackend::CloudSyncRequest::ToPlayer(const std::string& path) const {
  return To(path).addParams("app", app).addParams("pid", pid).addParams("nonce", nonce);
}

std::string QvServerRequestsBackend::GetCloudSyncDataRequest::GetUrl() {
  UrlBuilder url = ToPlayer(constants().getCloudSyncUrlPath);
  if (ConfigBase::instance()->cloudSyncType == ConfigBase::QvFileIOCloudSyncTypes::QvSnapshotCloudSync)
    url.addParams("addSnapshotInfo", "true");
  return Signed(url);
}

void QvServerRequestsBackend::UpdateCloudSyncDataRequest::AddData(
    const ProtoModels::CloudSyncData& syncData) {
  data = ProtoIO::SerializeToByte64(syncData);
}

std::string QvServerRequestsBackend::UpdateCloudSyncDataRequest::GetUrl() {
  UrlBuilder url = ToPlayer(constants().updateCloudSyncUrlPath).addData(data);
  if (snapshotId >= 0) url.addParams("snapshotId", snapshotId).addParams("snapshotGUID", snapshotGUID);
  return Signed(url);
}

std::shared_ptr<ProtoModels::CloudSyncData>
QvServerRequestsBackend::UpdateCloudSyncDataRequest::GetRequestData() {
  std::shared_ptr<ProtoModels::CloudSyncData> sent;
  if (!ProtoIO::LoadFromBase64String(data, sent)) sent = std::make_shared<ProtoModels::CloudSyncData>();
  return sent;
}
