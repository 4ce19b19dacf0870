#include "game/spare/InventoryDB.h"

#include "game/persistence/FileIOChanges.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/ProtoIO.h"

void InventoryDB::UpdateData() {
  ReloadModel();
  FileIOChanges::instance()->OnChange({this, &InventoryDB::ReloadModel});
}

// An empty list takes no bytes, so it is missing when the document is read again.
void InventoryDB::ReloadModel() {
  if (ProtoIO::LoadFromFileLocal(filename, model) && model->rooms) return;
  const NoNews loaded;
  ResetAll();
}

void InventoryDB::SaveModel() {
  ProtoIO::SaveToFileCS(filename, model.get());
}

void InventoryDB::ResetAll() {
  model = std::make_shared<ProtoModels::DecoratingRooms>();
  model->rooms = ProtoModels::Empty;
  SaveModel();
}
