#include "game/rooms/screens/RoomPreview.h"

#include <algorithm>
#include <stdexcept>

#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/rooms/screens/RoomCompany.h"

namespace {

RoomFile Read(const std::string& room) {
  auto file = RoomFile::Read(room);
  if (!file) throw std::runtime_error(Concat("content/rooms/", room, ".json can't be read"));
  return std::move(*file);
}

std::vector<std::string> ThingsOf(const RoomFile& file) {
  std::vector<std::string> things;
  for (const auto& group : file.AllGroups()) {
    for (const auto& item : group.items) things.push_back(item.name);
  }
  return things;
}

const AnimationBeats::Sequence& Find(const std::string& scene, const RoomFile& file) {
  const auto found = std::ranges::find(file.scenes, scene, &AnimationBeats::Sequence::animationName);
  if (found != file.scenes.end()) return *found;
  std::string names;
  for (const auto& known : file.scenes) names += Concat(" \"", known.animationName, "\"");
  throw std::runtime_error(Concat("the room has no scene \"", scene, "\"; it has:", names));
}

}  // namespace

void RoomPreview::Prepare(const std::string& room, const std::string& furnished, const std::string& scene) {
  Open(HomeIndex::Home::Rooms, "room", room, *RoomsDB::instance());
  if (!furnished.empty()) Furnish(room, furnished);
  if (scene.empty()) return;
  const RoomFile file = Read(room);
  const auto& setup = Find(scene, file).testSetup;
  if (furnished.empty()) Own(room, ThingsOf(file), setup ? setup->objectsToOwn : ThingsOf(file));
  RoomCompany::PlayWithSetup(scene);
}

void RoomPreview::Furnish(const std::string& room, const std::string& share) {
  Build(room, ThingsOf(Read(room)), share);
}
