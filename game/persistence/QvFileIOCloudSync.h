// The way to cloud save: it says through which store the synchronised documents are saved. This one saves
// them on the device only. Schemes that know a server derive from it; they stand far above this folder, and
// "Config" says which of those that were handed in is the one.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/ConfigBase.h"
#include "game/persistence/QvFileIO.h"

class QvFileIOCloudSync : public Component {
 public:
  static constexpr const char* NOTIFICATION_NEW_DATA = "CloudSync.NewData";
  static constexpr const char* NOTIFICATION_DATA_UPLOADED = "CloudSync.DataUploaded";

  static QvFileIOCloudSync* instance();  // made when there is none
  static bool isCloudSyncNotification(const std::string& message);

  using Scheme = QvFileIOCloudSync*(Object& object);  // adds itself to the object, which then stays for good
  static void LetUse(ConfigBase::QvFileIOCloudSyncTypes type, Scheme* scheme);

  virtual void Init() {}                            // once, when it is the instance
  virtual bool hasServer() const { return false; }  // which one can sign in to
  // For a sign-in. What the server said until now was about another player, and so is what it still answers.
  virtual void ForgetServer() {}

  virtual QvFileIO* GetDefaultFileIO() { return QvFileIO::instance(); }
  virtual QvFileIO* GetCloudFileIO() { return QvFileIO::instance(); }
  virtual bool IsInConflict(const std::string&) { return false; }
  virtual void synchronize() {}
};
