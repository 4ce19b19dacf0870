#include "game/economy/OwnedItems.h"

#include <utility>

#include "engine/base/Log.h"
#include "game/persistence/FileIOChanges.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/ProtoIO.h"

using ProtoModels::OwnedItemDAO;
using ProtoModels::UsedItemDAO;

namespace {

template <class Item>
Item* Find(const ProtoModels::List<Item>& items, const std::string& name) {
  for (auto& item : items) {
    if (item->name == name) return item.get();
  }
  return nullptr;
}

}  // namespace

OwnedItems::OwnedItems(std::string filename) : filename_(std::move(filename)) {
  ReloadModel();
  FileIOChanges::instance()->OnChange({this, &OwnedItems::ReloadModel});
}

void OwnedItems::ReloadModel() {
  if (ProtoIO::LoadFromFileLocal(filename_, model_)) return;
  model_ = std::make_shared<ProtoModels::OwnedItemsDAO>();
  const NoNews empty;
  Save();
}

void OwnedItems::Save() {
  ProtoIO::SaveToFileCS(filename_, model_.get());
}

OwnedItemDAO* OwnedItems::GetItemWithName(const std::string& name) const {
  return Find(model_->ownedItems, name);
}

OwnedItemDAO& OwnedItems::GetOrCreateItemWithName(const std::string& name) {
  if (auto* item = GetItemWithName(name)) return *item;
  auto added = model_->ownedItems.Add({.name = name});
  const NoNews asked;
  Save();
  return *added;
}

UsedItemDAO& OwnedItems::GetOrCreateUsedItemWithName(const std::string& name) {
  if (auto* item = Find(model_->usedItems, name)) return *item;
  auto added = model_->usedItems.Add({.name = name});
  const NoNews asked;
  Save();
  return *added;
}

void OwnedItems::AddToOwned(const std::string& name, bool canStockpile) {
  Log::Info("addToOwned");
  if (!canStockpile && isOwned(name)) return Log::Info("addToOwned - cancelled");
  model_->ownedItems.Add({.name = name});
  Save();
}
