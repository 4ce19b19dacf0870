#include "game/persistence/QvFileIOCloudSync.h"

#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace {

Static<Ref<QvFileIOCloudSync>> made;

}  // namespace

QvFileIOCloudSync* QvFileIOCloudSync::instance() {
  if (!*made) *made = World::Create("QvFileIOCloudSync")->Add<QvFileIOCloudSync>();
  return *made;
}

bool QvFileIOCloudSync::isCloudSyncNotification(const std::string& message) {
  return message == NOTIFICATION_NEW_DATA || message == NOTIFICATION_DATA_UPLOADED;
}
