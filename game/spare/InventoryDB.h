// Owns the decorating inventory, the document "inventory.bytes". Nothing adds rooms or things to it yet.
#pragma once

#include "game/core/Singletons.h"
#include "game/models/DecoratingRooms.h"

class InventoryDB : public AssetSingleton<InventoryDB> {
 public:
  std::string filename = "inventory.bytes";

  std::shared_ptr<ProtoModels::DecoratingRooms> model;  // always has a list of rooms

  void UpdateData() override;

  void ReloadModel();
  void SaveModel();
  void ResetAll();

  FIELDS(filename)
};
