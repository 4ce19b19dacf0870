// Items that the player owns or has used, by name, and the document that stores them.
//
// An entry belongs to the document, which is replaced when cloud save brings a different one. So look entries
// up again instead of keeping pointers to them. After changing an entry, call Save.
#pragma once

#include <memory>
#include <string>

#include "game/models/OwnedItemsDAO.h"

class OwnedItems {
 public:
  explicit OwnedItems(std::string filename);  // loads the document, or creates and saves it

  void ReloadModel();
  void Save();

  bool isOwned(const std::string& name) const { return GetItemWithName(name); }  // even with a count of 0
  ProtoModels::OwnedItemDAO* GetItemWithName(const std::string& name) const;
  ProtoModels::OwnedItemDAO& GetOrCreateItemWithName(const std::string& name);
  ProtoModels::UsedItemDAO& GetOrCreateUsedItemWithName(const std::string& name);

  void AddToOwned(const std::string& name, bool canStockpile);  // adds a duplicate only if canStockpile

 private:
  std::string filename_;
  std::shared_ptr<ProtoModels::OwnedItemsDAO> model_;
};
