#include "game/persistence/ProtoIO.h"

#include "engine/base/Log.h"
#include "engine/store/Files.h"
#include "game/Engine.h"
#include "game/persistence/QvFileIOCloudSync.h"

QvFileIO* ProtoIO::CloudSyncStore() {
  return QvFileIOCloudSync::instance()->GetDefaultFileIO();
}

void ProtoIO::TellFailed(const std::string& filename) {
  Log::Error("could not save ", filename);
}

void ProtoIO::KeepUnreadable(const std::string& filename, QvFileIO* fileIO) {
  auto bytes = fileIO->Read(filename);
  if (!bytes) bytes = fileIO->ReadText(filename);
  if (!bytes) return;
  std::string beside = filename + ".unreadable";
  for (int i = 2; Files::Exists(beside) && Files::Read(beside) != bytes; ++i) {
    beside = Concat(filename, ".unreadable", i);
  }
  Files::Write(beside, *bytes);
  Log::Warning(filename, " can't be read; it is kept as ", beside);
}
