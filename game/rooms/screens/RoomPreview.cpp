#include "game/rooms/screens/RoomPreview.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Text.h"
#include "engine/store/Files.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/rooms/scene/RoomFile.h"
#include "game/rooms/screens/DecorateRoomScreen.h"

namespace {

void Furnish(const std::string& room, const std::string& furnished) {
  const auto file = RoomFile::Read(room);
  if (!file) throw std::runtime_error(Concat("content/rooms/", room, ".json can't be read"));
  std::vector<std::string> things;
  for (const auto& group : file->groups) {
    for (const auto& item : group.items) things.push_back(item.name);
  }
  const size_t owned = furnished == "all" ? things.size() : furnished == "half" ? things.size() / 2 : 0;
  const auto progress = RoomsBackend::instance()->GetRoom(room);
  for (size_t i = 0; i < things.size(); ++i)
    progress->GetVisualObject(things[i])->visualObject->isOwned = i < owned;
  progress->SetIsPassed(owned == things.size());  // and celebrated
}

}  // namespace

void RoomPreview::Prepare(const std::string& room, const std::string& furnished) {
  const std::string folder = Files::PathOf("room");
  if (!folder.empty()) Files::UseFolder(folder);
  DecorateRoomScreen::SetNoCoinsForPurchase(true);
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  QvMatch3::Match3StagesDB::instance()->currentStage().SetIntroMessageShown(true);  // it would come first

  const auto rooms = RoomsDB::instance()->rooms();
  const auto found = std::ranges::find(rooms, room, [](auto* entry) { return entry->name; });
  if (found == rooms.end()) {
    std::string names;
    for (auto* entry : rooms) names += " " + entry->name;
    throw std::runtime_error(Concat("there is no room \"", room, "\"; there are:", names));
  }
  for (auto entry = rooms.begin(); entry != found; ++entry) (*entry)->roomAccessor()->SetIsPassed(true);
  RoomsBackend::instance()->SetSelectedRoomIndex(static_cast<int>(found - rooms.begin()));
  if (!furnished.empty()) Furnish(room, furnished);
}
