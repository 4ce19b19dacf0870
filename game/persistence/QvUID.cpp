#include "game/persistence/QvUID.h"

#include "engine/base/Random.h"
#include "engine/base/Static.h"
#include "game/Engine.h"
#include "game/persistence/QvFileIO.h"

namespace {

struct Identifier {
  std::string uid;

  void MakeNew(const std::string& filePath) {
    uid = NewUuid();
    QvFileIO::instance()->WriteText(filePath, uid);  // if this fails, it lasts until the game ends
  }

  // If the file exists but can't be read right now, no new identifier is made: a passing error must not turn
  // this into a new installation.
  std::string Get(const std::string& filePath) {
    if (!uid.empty()) return uid;
    if (!QvFileIO::instance()->FileExists(filePath)) {
      MakeNew(filePath);
    } else if (auto stored = QvFileIO::instance()->ReadText(filePath)) {
      uid = *stored;
      if (uid.empty()) MakeNew(filePath);
    }
    return uid;
  }
};

Static<Identifier> installation, privateOne;

const std::string installationFile = "qvuid.txt";
const std::string privateFile = "qvuid_private.txt";

}  // namespace

std::string QvUID::InstallId() {
  return installation->Get(installationFile);
}
std::string QvUID::NewGuid() {
  return NewUuid();
}

std::string QvUIDPrivate::InstallId() {
  return privateOne->Get(privateFile);
}
void QvUIDPrivate::Reset() {
  privateOne->MakeNew(privateFile);
}
