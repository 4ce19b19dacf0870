// Cloud save: provides the store through which synchronised documents are saved. This base class saves them
// on the device only. Schemes that use a server derive from it. They belong to higher folders, so they are
// passed in with LetUse, and "Config" selects one of them.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/ConfigBase.h"
#include "game/persistence/QvFileIO.h"

class QvFileIOCloudSync : public Component {
 public:
  static constexpr const char* NOTIFICATION_NEW_DATA = "CloudSync.NewData";
  static constexpr const char* NOTIFICATION_DATA_UPLOADED = "CloudSync.DataUploaded";

  static QvFileIOCloudSync* instance();  // created at the first use
  static bool isCloudSyncNotification(const std::string& message);

  using Scheme = QvFileIOCloudSync*(Object& object);  // adds itself to the object, which outlives the scenes
  static void LetUse(ConfigBase::QvFileIOCloudSyncTypes type, Scheme* scheme);

  virtual void Init() {}                            // called once, after creation
  virtual bool hasServer() const { return false; }  // whether there is one to sign in to
  // Called at a sign-in. Forgets the server's earlier answers, and ignores those that are still to come,
  // since they concern the previous player.
  virtual void ForgetServer() {}

  virtual QvFileIO* GetDefaultFileIO() { return QvFileIO::instance(); }
  virtual QvFileIO* GetCloudFileIO() { return QvFileIO::instance(); }
  virtual bool IsInConflict(const std::string&) { return false; }
  virtual void synchronize() {}
};
