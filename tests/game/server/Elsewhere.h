// What the player does on another device while the tested game is open. The other device has the account's
// current progress, and sends each change at once.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "game/models/OwnedItemsDAO.h"
#include "game/models/PlayerModel.h"
#include "game/models/RoomDecoration.h"
#include "game/persistence/ProtoIO.h"
#include "game/persistence/QvUID.h"
#include "tests/game/server/TestServer.h"

namespace Elsewhere {

// Changes one document of the only account.
template <class Document, class Change>
void Save(TestServer& server, const char* name, Change change) {
  ASSERT_EQ(server.accounts.size(), 1u);
  std::string& account = server.accounts.begin()->second;
  std::shared_ptr<ProtoModels::CloudSyncData> snapshot;
  std::shared_ptr<Document> document;
  ASSERT_TRUE(ProtoIO::LoadFromByteStream(account, snapshot));
  const auto file = [&](const char* key) { return ProtoModelExtensions::GetFile(snapshot.get(), key); };
  ASSERT_TRUE(ProtoIO::LoadFromBase64String(file(name)->data, document));
  change(*document);
  file(name)->data = ProtoIO::SerializeToByte64(*document);

  ++snapshot->snapshotId;
  snapshot->snapshotGUID = QvUID::NewGuid();
  const std::string changes = *engine::FromBase64(*file("changes")->data);
  file("changes")->data = engine::ToBase64(engine::Concat("elsewhere:", snapshot->snapshotId, " ", changes));
  account = *ProtoIO::SerializeToByteArray(*snapshot);
}

// Buys a thing for the living room.
inline void Furnish(TestServer& server, const std::string& thing) {
  Save<ProtoModels::RoomDecoration>(server, "r.bytes", [&](auto& rooms) {
    for (auto& room : rooms.rooms) {
      if (room->name != "living") continue;
      auto& things = room->visualObjects;
      const auto known = std::ranges::find_if(things, [&](auto& one) { return one->name == thing; });
      (known == things.end() ? things.Add({.name = thing}) : *known)->isOwned = true;
    }
  });
}

// A home opens, and pays the coins of a win whose celebration was missed. Returns their number.
inline int64_t PayCoinsOfWin(TestServer& server) {
  int64_t paid = 0;
  Save<ProtoModels::OwnedItemsDAO>(server, "playerInventory.bytes", [&](auto& owned) {
    for (auto& item : owned.ownedItems) {
      if (item->name == "coins_owed") paid = std::exchange(item->count, 0);
    }
  });
  Save<ProtoModels::PlayerModel>(server, "player.bytes", [&](auto& player) { player.coins += paid; });
  return paid;
}

}  // namespace Elsewhere
