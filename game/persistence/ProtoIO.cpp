#include "game/persistence/ProtoIO.h"

#include "engine/base/Log.h"
#include "game/Engine.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/QvFileIOCloudSync.h"

QvFileIO* ProtoIO::CloudSyncStore() {
  return NoNews::IsSaved() ? QvFileIO::instance() : QvFileIOCloudSync::instance()->GetDefaultFileIO();
}

void ProtoIO::TellFailed(const std::string& filename) {
  Log::Error("could not save ", filename);
}
