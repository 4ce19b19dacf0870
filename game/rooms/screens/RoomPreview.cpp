#include "game/rooms/screens/RoomPreview.h"

#include <stdexcept>

#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/scene/RoomsDB.h"

void RoomPreview::Prepare(const std::string& room, const std::string& furnished) {
  Open(HomeIndex::Home::Rooms, "room", room, *RoomsDB::instance());
  if (!furnished.empty()) Furnish(room, furnished);
}

void RoomPreview::Furnish(const std::string& room, const std::string& share) {
  const auto file = RoomFile::Read(room);
  if (!file) throw std::runtime_error(Concat("content/rooms/", room, ".json can't be read"));
  std::vector<std::string> things;
  for (const auto& group : file->groups) {
    for (const auto& item : group.items) things.push_back(item.name);
  }
  Build(room, things, share);
}
