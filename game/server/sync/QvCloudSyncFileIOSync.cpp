#include "game/server/sync/QvCloudSyncFileIOSync.h"

#include <algorithm>
#include <limits>

#include "engine/store/Preferences.h"
#include "game/core/QvDebug.h"
#include "game/persistence/QvUID.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/CloudSyncRequests.h"
#include "game/server/sync/ConflictResolver.h"
#include "game/server/sync/Snapshot.h"

using Request = QvServerRequestsBackend::CloudSyncRequest;
using Get = QvServerRequestsBackend::GetCloudSyncDataRequest;
using Update = QvServerRequestsBackend::UpdateCloudSyncDataRequest;

namespace {

using ServerState = ProtoModels::Nested<ProtoModels::CloudSyncData::CloudSyncFile>;

const std::string cloudSyncInfoFileName = "cloudSyncInfo.bytes";

// The GUIDs of the last files sent. The server may have them even if its answer was lost or the program was
// killed.
constexpr const char* sentGuidsKey = "sentFileGuids";
constexpr size_t mostSentGuids = 10'000;  // characters

bool WasSent(const QvCloudSyncFileIOSync::Text& guid) {
  return guid && !guid->empty() && Preferences::GetText(sentGuidsKey).find(*guid) != std::string::npos;
}

// Notes its files at the moment of sending, which is after the nonce has arrived.
class Upload : public Update {
  std::optional<WebRequest> CreateQuery() override {
    const auto changes = GetRequestData();
    std::string sent;
    for (const auto& file : changes->files) sent += file->guid.value_or("") + " ";
    Preferences::SetText(sentGuidsKey, (sent + Preferences::GetText(sentGuidsKey)).substr(0, mostSentGuids));
    Preferences::Save();
    return Update::CreateQuery();
  }
};

QvCloudSyncFileIOSync::Bytes BytesOf(const ServerState& state) {
  return state ? FromBase64(state->data.value_or("")) : std::nullopt;
}

std::string GuidOf(const ServerState& state) {
  return state ? state->guid.value_or("") : "";
}

int32_t RevisionAfter(const ServerState& state) {
  const bool hasNext = state && state->revision < std::numeric_limits<int32_t>::max();
  return hasNext ? state->revision + 1 : 0;
}

bool IsStaged(const QvCloudSyncFileIOSync::FileInfo& file) {
  return !file.serverState || file.localGuid != file.serverState->guid;
}

}  // namespace

void QvCloudSyncFileIOSync::QvCloudSyncFileIO::OnWritten(const std::string& path) {
  QvDebug::DebugLog("CloudSyncWrite");
  sync.SetGuid(path, QvUID::NewGuid());
}

// The record of each file.

void QvCloudSyncFileIOSync::Init() {
  if (!ProtoIO::LoadFromFileLocal(cloudSyncInfoFileName, cloudSyncInfo)) {
    cloudSyncInfo = std::make_shared<ProtoModels::CloudSyncInfo>();
    cloudSyncInfo->files = ProtoModels::Empty;
    Save();
  }
  if (const auto* resolver = ConflictResolverBase::instance()) {
    for (const std::string& name : resolver->FilesToSync()) {
      QvDebug::DebugLog(name);
      if (GetCloudSyncFileInfo(name)) continue;
      QvDebug::DebugLog("info is null");
      SetGuid(name, QvUID::NewGuid());
    }
  }
  SyncWithDelay();
}

void QvCloudSyncFileIOSync::Save() {
  ProtoIO::SaveToFile(cloudSyncInfoFileName, cloudSyncInfo.get());
}

void QvCloudSyncFileIOSync::SetGuid(const std::string& filename, const std::string& guid) {
  auto file = GetCloudSyncFileInfo(filename);
  if (!file) file = cloudSyncInfo->files.Add({.filename = filename});
  file->localGuid = guid;
  Save();
  SyncWithDelay();
}

std::shared_ptr<QvCloudSyncFileIOSync::FileInfo> QvCloudSyncFileIOSync::GetCloudSyncFileInfo(
    const Text& filename) const {
  const auto& files = cloudSyncInfo->files;
  const auto found =
      std::ranges::find_if(files, [&](const auto& file) { return file->filename == filename; });
  return found == files.end() ? nullptr : *found;
}

const QvCloudSyncFileIOSync::FileInfo& QvCloudSyncFileIOSync::Known(const std::string& filename) const {
  static const FileInfo nothing;
  const auto file = GetCloudSyncFileInfo(filename);
  return file ? *file : nothing;
}

QvCloudSyncFileIOSync::Bytes QvCloudSyncFileIOSync::GetServerBytes(const std::string& filename) const {
  return BytesOf(Known(filename).serverState);
}
QvCloudSyncFileIOSync::Bytes QvCloudSyncFileIOSync::GetPreviousServerBytes(
    const std::string& filename) const {
  return BytesOf(Known(filename).previousServerState);
}
std::string QvCloudSyncFileIOSync::GetLocalFileGuid(const std::string& filename) const {
  return Known(filename).localGuid.value_or("");
}
std::string QvCloudSyncFileIOSync::GetServerFileGuid(const std::string& filename) const {
  return GuidOf(Known(filename).serverState);
}
std::string QvCloudSyncFileIOSync::GetPreviousServerFileGuid(const std::string& filename) const {
  return GuidOf(Known(filename).previousServerState);
}

void QvCloudSyncFileIOSync::ForgetServer() {
  ++timesForgotten;
  for (const auto& file : cloudSyncInfo->files) {
    file->previousServerState.reset();
    file->serverState.reset();
    file->isInConflict = false;
  }
  Save();
}

void QvCloudSyncFileIOSync::MarkResolved(const std::string& filename) {
  if (const auto file = GetCloudSyncFileInfo(filename)) file->isInConflict = false;
}

// Scheduling.

void QvCloudSyncFileIOSync::OnAppPaused(bool paused) {
  if (!paused) SyncWithDelay();
}

void QvCloudSyncFileIOSync::SyncWithDelay() {
  if (std::exchange(isInSync, true)) return;
  ++syncCountForMinute;
  if (cloudSyncStartTime + Ticks::perMinute < Clock::LocalTicks()) {
    syncCountForMinute = 0;
    cloudSyncStartTime = Clock::LocalTicks();
  }
  Run(SynchronizeLater());
}

// If too many requests were made in this minute, the next one waits until it is over. That is never more than
// a minute, even if the player puts the clock back.
Steps QvCloudSyncFileIOSync::SynchronizeLater() {
  QvDebug::DebugLog("Starting sync");
  const ConfigBase& config = *ConfigBase::instance();
  float delay = config.cloudSyncTimeDelay;
  if (syncCountForMinute >= config.maxSyncFrequency) {
    const int64_t left = cloudSyncStartTime + Ticks::perMinute - Clock::LocalTicks();
    delay = static_cast<float>(std::clamp<int64_t>(left, 0, Ticks::perMinute)) / Ticks::perSecond;
  }
  for (float waited = 0; waited < delay;) waited += co_await NextFrame{};
  synchronize();
  isInSync = false;
}

// Requests.

void QvCloudSyncFileIOSync::synchronize() {
  auto* resolver = ConflictResolverBase::instance();
  if (!resolver || !QvPlayerSettings::instance()->canCloudSync()) return;
  QvDebug::DebugLog("Sending sync");
  resolver->OnBeginSync();
  auto& backend = *QvServerRequestsBackend::instance();
  const Data changes = GetDataListForChangesSinceLastSync(resolver->FilesToSync());
  if (changes.files.empty()) return backend.GetCSData(std::make_shared<Get>(), WhenFinished());
  auto request = std::make_shared<Upload>();
  request->AddData(changes);
  backend.UpdateCSData(request, WhenFinished());
}

ServerRequest::OnComplete QvCloudSyncFileIOSync::WhenFinished() {
  return {this, [this, asked = timesForgotten](std::shared_ptr<ServerRequest> request) {
            if (asked == timesForgotten) OnCloudSyncFinished(request);
          }};
}

// Only files of the player's progress are sent. The list also has names that came from the server, which must
// not be able to fetch other files from this device.
QvCloudSyncFileIOSync::Data QvCloudSyncFileIOSync::GetDataListForChangesSinceLastSync(
    const std::vector<std::string>& files) {
  Data changes;
  for (const auto& file : cloudSyncInfo->files) {
    const std::string name = file->filename.value_or("");
    if (!IsStaged(*file) || file->isInConflict || std::ranges::find(files, name) == files.end()) continue;
    if (changes.files.empty()) QvDebug::DebugLog("changes list");
    QvDebug::DebugLog(name);
    changes.files.Add({.key = name,
                       .revision = RevisionAfter(file->serverState),
                       .guid = file->localGuid,
                       .data = ToBase64(GetLocalBytes(name).value_or(""))});
  }
  return changes;
}

// Answers.

void QvCloudSyncFileIOSync::OnCloudSyncFinished(std::shared_ptr<ServerRequest> finished) {
  QvDebug::DebugLog("on cloud sync finished");
  const auto request = std::static_pointer_cast<Request>(finished);
  auto* resolver = ConflictResolverBase::instance();
  if (request->worked() && resolver) {
    if (Snapshot::IsSound(*request->response(), resolver->FilesToSync())) {
      for (const auto& entry : request->response()->files) Note(entry);
      Save();
      resolver->OnConflict(*this);
    } else {
      Log::Warning("the server's files can't be read");
      request->status = ServerRequest::RequestStatus::Error;
    }
  }
  onNewCloudData.Call(*this);
}

// A file stays in conflict if the server sends the same state again.
void QvCloudSyncFileIOSync::Note(const std::shared_ptr<Data::CloudSyncFile>& entry) {
  auto file = GetCloudSyncFileInfo(entry->key);
  if (!file) file = cloudSyncInfo->files.Add({.filename = entry->key, .localGuid = entry->guid});
  file->previousServerState = std::exchange(file->serverState, entry);
  const auto& before = file->previousServerState;
  if (WasSent(entry->guid)) {
    file->isInConflict = false;
  } else if (!before || before->guid != entry->guid) {
    file->isInConflict = true;
  }
}
