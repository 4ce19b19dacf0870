#include "game/rooms/scene/RoomsDB.h"

#include <algorithm>

#include "engine/draw/PictureSet.h"
#include "game/rooms/scene/RoomFile.h"

namespace {

// Only the looks that the player has chosen. Others are decoded when the player tries them.
std::vector<std::string> PicturesSeen(const GraphicsSceneConfig& plan,
                                      const RoomsBackend::RoomAccessor& room) {
  std::vector<std::string> names{"rooms/outside", "rooms/shadow", "rooms/rays"};
  auto add = [&](const GraphicsSceneConfig::Variation& look) {
    for (const auto& layer : look.sprites) {
      if (layer.sprite && layer.sprite->texture) names.push_back(layer.sprite->texture->name());
    }
  };
  for (const GraphicsSceneConfig::VisualObject& thing : plan.objects) {
    const auto record =
        std::ranges::find(room.room->visualObjects, thing.name, [](auto& item) { return item->name; });
    const bool isOwned = record != room.room->visualObjects.end() && (*record)->isOwned;
    if (isOwned && !thing.variations.empty()) {
      const int chosen = thing.KnownVariationIndex((*record)->selectedVariationIndex);
      add(thing.variations[static_cast<size_t>(chosen)]);
    }
    if (!isOwned && thing.defaultVariation) add(*thing.defaultVariation);
  }
  return names;
}

}  // namespace

bool RoomsDB::Room::LeaveOutDamaged() {
  bool isAnyDamaged = false;
  for (VisualSprite* layer : sceneBehaviour->object().GetAllBelow<VisualSprite>())
    isAnyDamaged |= layer->LeaveOutDamaged();
  if (isAnyDamaged) loadedAssetBundle.Forget();
  return isAnyDamaged;
}

void RoomsDB::UpdateData() {
  for (Room& room : roomsList) Describe<RoomFile>(room, Concat("rooms/", room.name, "/card"));
}

std::vector<RoomsDB::Room*> RoomsDB::rooms() {
  std::vector<Room*> playable;
  for (Room& room : roomsList) {
    if (!room.isOnlyForEditor && !room.remove) playable.push_back(&room);
  }
  return playable;
}

std::vector<HomePlace*> RoomsDB::all() {
  const auto playable = rooms();
  return {playable.begin(), playable.end()};
}

void RoomsDB::LoadAhead() {
  Room* room = ActiveRoom();
  if (!room) return;
  room->loadedAssetBundle = room->Fetch();
  if (!room->loadedAssetBundle.done()) return;
  const auto file = RoomFile::Read(room->name);
  if (const auto plan = file ? file->Plan(room->name) : std::nullopt)
    ahead_ = PictureSet(PicturesSeen(*plan, *room->roomAccessor()));
}

Steps RoomsDB::LoadRoom(Room& room, std::shared_ptr<Loading> loading) {
  const ContentPack files = room.Fetch();
  return Load(files, loading, Build(room, loading, files));
}

// The current room stays until the new one can replace it.
Steps RoomsDB::Build(Room& room, std::shared_ptr<Loading> loading, ContentPack files) {
  const auto file = RoomFile::Read(room.name);
  auto plan = file ? file->Plan(room.name) : std::nullopt;
  if (!plan) co_return;

  const float fetched = loading->progress;
  PictureSet pictures(PicturesSeen(*plan, *room.roomAccessor()));
  while (!pictures.done()) {
    loading->progress = Lerp(fetched, 1.0f, pictures.progress());
    co_await NextFrame{};
  }
  room.sceneBehaviour = Replace<DecoratingScene>(room, files);
  if (!room.sceneBehaviour) co_return;
  room.sceneBehaviour->pictures = std::move(pictures);
  room.sceneBehaviour->Build(room.name, *file, std::move(*plan));
  room.LeaveOutDamaged();
  ahead_ = {};
  loading->progress = 1;
  loading->isDone = true;
}
