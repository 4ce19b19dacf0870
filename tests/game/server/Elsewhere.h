// What the player does on another device while the tested game is open. The other device has the account's
// current progress, and sends its own changes at once.
#pragma once

#include <gtest/gtest.h>

#include <algorithm>

#include "game/models/RoomDecoration.h"
#include "game/persistence/ProtoIO.h"
#include "game/persistence/QvUID.h"
#include "tests/game/server/TestServer.h"

namespace Elsewhere {

// Buys a thing for the living room.
inline void Furnish(TestServer& server, const std::string& thing) {
  ASSERT_EQ(server.accounts.size(), 1u);
  std::string& account = server.accounts.begin()->second;
  std::shared_ptr<ProtoModels::CloudSyncData> snapshot;
  std::shared_ptr<ProtoModels::RoomDecoration> rooms;
  ASSERT_TRUE(ProtoIO::LoadFromByteStream(account, snapshot));
  const auto file = [&](const char* name) { return ProtoModelExtensions::GetFile(snapshot.get(), name); };
  ASSERT_TRUE(ProtoIO::LoadFromBase64String(file("r.bytes")->data, rooms));
  for (auto& room : rooms->rooms) {
    if (room->name != "living") continue;
    auto& things = room->visualObjects;
    const auto known = std::ranges::find_if(things, [&](auto& one) { return one->name == thing; });
    (known == things.end() ? things.Add({.name = thing}) : *known)->isOwned = true;
  }
  file("r.bytes")->data = ProtoIO::SerializeToByte64(*rooms);

  ++snapshot->snapshotId;
  snapshot->snapshotGUID = QvUID::NewGuid();
  const std::string history = *engine::FromBase64(*file("history")->data);
  file("history")->data = engine::ToBase64(engine::Concat(history, " elsewhere:", *snapshot->snapshotGUID));
  account = *ProtoIO::SerializeToByteArray(*snapshot);
}

}  // namespace Elsewhere
