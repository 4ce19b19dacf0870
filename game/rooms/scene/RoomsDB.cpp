#include "game/rooms/scene/RoomsDB.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/draw/PictureSet.h"
#include "game/rooms/scene/RoomFile.h"

namespace {

constexpr const char* scene = "Room";
constexpr float fetching = 0.8f;  // of the way to a room that is not there yet

// Of all looks only those that the player has chosen; what he tries later is decoded then.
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
    const auto chosen =
        isOwned ? static_cast<size_t>((*record)->selectedVariationIndex) : thing.variations.size();
    if (chosen < thing.variations.size()) add(thing.variations[chosen]);
    if (!isOwned && thing.defaultVariation) add(*thing.defaultVariation);
  }
  return names;
}

// One can live without a shadow. Answers whether anything was damaged.
bool LeaveOutDamaged(GraphicsSceneConfig& plan) {
  bool isAnyDamaged = false;
  auto leaveOut = [&](GraphicsSceneConfig::Variation& look) {
    for (auto& layer : look.sprites) {
      if (!layer.sprite || !layer.sprite->isDamaged()) continue;
      layer.sprite = nullptr;
      isAnyDamaged = true;
    }
  };
  for (GraphicsSceneConfig::VisualObject& thing : plan.objects) {
    std::ranges::for_each(thing.variations, leaveOut);
    if (thing.defaultVariation) leaveOut(*thing.defaultVariation);
  }
  return isAnyDamaged;
}

}  // namespace

bool RoomsDB::Room::isOpen() const {
  auto* all = RoomsDB::instance();
  const int index = all->IndexOf(this);
  return index <= 0 || all->rooms()[static_cast<size_t>(index) - 1]->isPassed();
}

Sprite* RoomsDB::Room::cardSprite() const {
  return Assets::Load<Sprite>(Concat("rooms/", name, "/card"));
}

void RoomsDB::UpdateData() {
  for (Room& room : roomsList) {
    const auto file = RoomFile::Read(room.name);
    if (!file) continue;
    room.displayName = file->displayName;
    room.giftDefinition = file->gifts;
  }
}

std::vector<RoomsDB::Room*> RoomsDB::rooms() {
  std::vector<Room*> playable;
  for (Room& room : roomsList) {
    if (!room.isOnlyForEditor && !room.remove) playable.push_back(&room);
  }
  return playable;
}

RoomsDB::Room* RoomsDB::ActiveRoom() {
  return HomePlace::Active(rooms());
}

int RoomsDB::IndexOf(const Room* room) {
  const auto playable = rooms();
  const auto found = std::ranges::find(playable, room);
  return found == playable.end() ? -1 : static_cast<int>(found - playable.begin());
}

RoomsDB::Room* RoomsDB::NextRoom(const Room* room) {
  const auto playable = rooms();
  const auto next = static_cast<size_t>(IndexOf(room) + 1);
  return next < playable.size() ? playable[next] : nullptr;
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

// The room that was there stays until the new one can take its place.
Steps RoomsDB::LoadRoom(std::shared_ptr<LoadRoomRequest> request) {
  Room& room = *request->room;
  ContentPack bundle = room.Fetch();
  const auto fail = [&] {
    bundle.Forget();
    Unload();
    request->isDone = request->isError = true;
  };
  for (; !bundle.done(); co_await NextFrame{}) request->progress = fetching * bundle.progress();
  if (bundle.failed()) co_return fail();
  const float fetched = request->progress;
  Assets::ForgetDamaged();

  const auto file = RoomFile::Read(room.name);
  auto plan = file ? file->Plan(room.name) : std::nullopt;
  if (!plan) co_return fail();

  PictureSet pictures(PicturesSeen(*plan, *room.roomAccessor()));
  while (!pictures.done()) {
    request->progress = Lerp(fetched, 1.0f, pictures.progress());
    co_await NextFrame{};
  }
  if (LeaveOutDamaged(*plan)) bundle.Forget();  // the next visit may bring it whole

  Unload();
  room.sceneBehaviour = HomePlace::LoadScene<DecoratingScene>(scene);
  if (!room.sceneBehaviour) co_return fail();
  room.loadedAssetBundle = bundle;
  room.sceneBehaviour->pictures = std::move(pictures);
  room.sceneBehaviour->Build(room.name, *file, std::move(*plan));
  ahead_ = {};
  request->progress = 1;
  request->isDone = true;
}

void RoomsDB::Unload() {
  HomePlace::UnloadScene(scene, roomsList);
}
