#include "game/persistence/FileIOChanges.h"

#include "game/core/QvNotificationCenter.h"

void FileIOChanges::Init() {
  QvNotificationCenter::instance()->onMessage.Add({this, &FileIOChanges::OnMessage});
}

void FileIOChanges::OnChange(OnDataChangedDelegate dataChangeDelegate) {
  onDataChanged.Remove(dataChangeDelegate);
  onDataChanged.Add(dataChangeDelegate);
}

void FileIOChanges::OnMessage(const std::string& message) {
  if (message == "MessageConflictResolved") ReloadModels();
}

void FileIOChanges::ReloadModels() {
  Log::Info("Reload Models");
  onDataChanged.Call();
}
