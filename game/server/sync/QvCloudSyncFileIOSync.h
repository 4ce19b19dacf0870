// Keeps the player's documents on the game's server, each one separately. "Config" selects this scheme
// instead of a single snapshot of all documents (QvSnapshotCloudSync.h):
//
//   1. Each write gives its file a new GUID. After a delay, all files whose GUID the server doesn't have are
//      sent, with the revision after the server's. If there are none, the server is asked for its files.
//   2. For each file, the server's answer is stored beside the previous one. A file that another device has
//      changed is in conflict.
//   3. The resolver and the listeners decide about conflicts, with the bytes of both sides. Until they mark a
//      conflict as resolved, nothing is written here, and the other device's file isn't overwritten.
//
// Nothing is sent unless the player allows it.
#pragma once

#include "game/models/CloudSyncData.h"
#include "game/persistence/QvFileIOCloudSync.h"
#include "game/server/ServerRequest.h"
#include "game/server/sync/FileIOWithNews.h"

class QvCloudSyncFileIOSync : public QvFileIOCloudSync {
 public:
  using Text = ProtoModels::Text;
  using Data = ProtoModels::CloudSyncData;
  using FileInfo = ProtoModels::CloudSyncInfo::CloudSyncFileInfo;
  using Bytes = std::optional<std::string>;

  Listeners<QvCloudSyncFileIOSync&> onNewCloudData;  // after each request, even a failed one

  void Init() override;
  bool hasServer() const override { return true; }
  void ForgetServer() override;
  QvFileIO* GetDefaultFileIO() override { return &syncFileIO; }
  QvFileIO* GetCloudFileIO() override { return nullptr; }
  bool IsInConflict(const std::string& filename) override { return Known(filename).isInConflict; }
  void synchronize() override;  // now
  void OnCloudSyncFinished(std::shared_ptr<ServerRequest> finished);

  void SetGuid(const std::string& filename, const std::string& guid);  // marks the file as changed
  std::shared_ptr<FileInfo> GetCloudSyncFileInfo(const Text& filename) const;

  // For deciding about a conflict. An unknown file has no bytes and empty GUIDs.
  Bytes GetServerBytes(const std::string& filename) const;
  Bytes GetPreviousServerBytes(const std::string& filename) const;
  Bytes GetLocalBytes(const std::string& filename) { return syncFileIO.Read(filename); }
  std::string GetLocalFileGuid(const std::string& filename) const;
  std::string GetServerFileGuid(const std::string& filename) const;
  std::string GetPreviousServerFileGuid(const std::string& filename) const;
  void MarkResolved(const std::string& filename);  // written to disk with the next change

  void OnAppPaused(bool paused) override;

 private:
  class QvCloudSyncFileIO : public FileIOWithNews {
   public:
    explicit QvCloudSyncFileIO(QvCloudSyncFileIOSync& sync) : sync(sync) {}

   protected:
    void OnWritten(const std::string& path) override;

   private:
    QvCloudSyncFileIOSync& sync;
  };

  std::shared_ptr<ProtoModels::CloudSyncInfo> cloudSyncInfo;  // the document "cloudSyncInfo.bytes"
  QvCloudSyncFileIO syncFileIO{*this};
  int timesForgotten = 0;  // calls of ForgetServer

  bool isInSync = false;                             // the next request is scheduled
  int64_t cloudSyncStartTime = Clock::LocalTicks();  // start of the minute in which requests are counted
  int32_t syncCountForMinute = 0;

  void Save();
  const FileInfo& Known(const std::string& filename) const;

  void SyncWithDelay();
  Steps SynchronizeLater();
  ServerRequest::OnComplete WhenFinished();
  Data GetDataListForChangesSinceLastSync(const std::vector<std::string>& files);
  void Note(const std::shared_ptr<Data::CloudSyncFile>& entry);
};
