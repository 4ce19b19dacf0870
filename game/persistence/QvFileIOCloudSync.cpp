#include "game/persistence/QvFileIOCloudSync.h"

#include <map>

#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace {

Static<Ref<QvFileIOCloudSync>> made;
Static<std::map<ConfigBase::QvFileIOCloudSyncTypes, QvFileIOCloudSync::Scheme*>> schemes;

}  // namespace

void QvFileIOCloudSync::LetUse(ConfigBase::QvFileIOCloudSyncTypes type, Scheme* scheme) {
  (*schemes)[type] = scheme;
}

QvFileIOCloudSync* QvFileIOCloudSync::instance() {
  if (*made) return *made;
  Object* object = World::Create("QvFileIOCloudSync");
  const auto scheme = schemes->find(ConfigBase::instance()->cloudSyncType);
  if (scheme == schemes->end()) return *made = object->Add<QvFileIOCloudSync>();
  World::Keep(*object);
  *made = scheme->second(*object);
  (*made)->Init();
  return *made;
}

bool QvFileIOCloudSync::isCloudSyncNotification(const std::string& message) {
  return message == NOTIFICATION_NEW_DATA || message == NOTIFICATION_DATA_UPLOADED;
}
