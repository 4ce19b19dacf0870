// Entries that the player owns or has used, by name, and the document that holds them.
//
// An entry belongs to the document, and that is replaced when cloud save has another one: look it up again
// instead of keeping it. Whoever changes one calls Save.
#pragma once

#include <memory>
#include <string>

#include "game/models/OwnedItemsDAO.h"

class OwnedItems {
 public:
  explicit OwnedItems(std::string filename);  // loads the document; makes and saves it where there is none

  void ReloadModel();
  void Save();

  bool isOwned(const std::string& name) const { return GetItemWithName(name); }  // also with a count of 0
  ProtoModels::OwnedItemDAO* GetItemWithName(const std::string& name) const;
  ProtoModels::OwnedItemDAO& GetOrCreateItemWithName(const std::string& name);
  ProtoModels::UsedItemDAO& GetOrCreateUsedItemWithName(const std::string& name);

  void AddToOwned(const std::string& name, bool canStockpile);  // a second one only if he can

 private:
  std::string filename_;
  std::shared_ptr<ProtoModels::OwnedItemsDAO> model_;
};
