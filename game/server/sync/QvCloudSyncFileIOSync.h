// Keeps each of the player's documents on the game's server by itself, where "Config" wants that instead of
// one snapshot of them all (QvSnapshotCloudSync.h):
//
//   1. Each write gives its file a new GUID. After a while all files whose GUID the server does not have are
//      sent, each with the revision after the server's. Without any the server is asked for what it has.
//   2. Its answer is noted for each file, beside the one before. What another device has changed is in
//      conflict.
//   3. The resolver and the listeners decide about that, with the bytes of both sides. Nothing is written
//      here, and nothing sent over the other device's file, until they have marked it as resolved.
//
// While the player does not allow it, nothing is sent.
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

  Listeners<QvCloudSyncFileIOSync&> onNewCloudData;  // after each request, also one that failed

  void Init() override;
  bool hasServer() const override { return true; }
  void ForgetServer() override;
  QvFileIO* GetDefaultFileIO() override { return &syncFileIO; }
  QvFileIO* GetCloudFileIO() override { return nullptr; }
  bool IsInConflict(const std::string& filename) override { return Known(filename).isInConflict; }
  void synchronize() override;  // now
  void OnCloudSyncFinished(std::shared_ptr<ServerRequest> finished);

  void SetGuid(const std::string& filename, const std::string& guid);  // it is another file now
  std::shared_ptr<FileInfo> GetCloudSyncFileInfo(const Text& filename) const;

  // For whoever decides about a conflict. Of an unknown file there are no bytes, and its GUIDs are empty.
  Bytes GetServerBytes(const std::string& filename) const;
  Bytes GetPreviousServerBytes(const std::string& filename) const;
  Bytes GetLocalBytes(const std::string& filename) { return syncFileIO.Read(filename); }
  std::string GetLocalFileGuid(const std::string& filename) const;
  std::string GetServerFileGuid(const std::string& filename) const;
  std::string GetPreviousServerFileGuid(const std::string& filename) const;
  void MarkResolved(const std::string& filename);  // saved with the next change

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
  int timesForgotten = 0;  // the server

  bool isInSync = false;                             // the next request waits for its time
  int64_t cloudSyncStartTime = Clock::LocalTicks();  // of the minute in which requests are counted
  int32_t syncCountForMinute = 0;

  void Save();
  const FileInfo& Known(const std::string& filename) const;

  void SyncWithDelay();
  Steps SynchronizeLater();
  ServerRequest::OnComplete WhenFinished();
  Data GetDataListForChangesSinceLastSync(const std::vector<std::string>& files);
  void Note(const std::shared_ptr<Data::CloudSyncFile>& entry);
};
