// The way to cloud save: it says through which store the synchronised documents are saved. This one saves
// them on the device only; schemes that know a server derive from it.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"
#include "game/persistence/QvFileIO.h"

class QvFileIOCloudSync : public Component {
 public:
  static constexpr const char* NOTIFICATION_NEW_DATA = "CloudSync.NewData";
  static constexpr const char* NOTIFICATION_DATA_UPLOADED = "CloudSync.DataUploaded";

  static QvFileIOCloudSync* instance();  // made when there is none
  static bool isCloudSyncNotification(const std::string& message);

  virtual QvFileIO* GetDefaultFileIO() { return QvFileIO::instance(); }
  virtual QvFileIO* GetCloudFileIO() { return QvFileIO::instance(); }
  virtual bool IsInConflict(const std::string&) { return false; }
  virtual void synchronize() {}
};
