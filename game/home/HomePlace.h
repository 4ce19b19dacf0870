// A room or a car as the list of all has it: where it comes from, what it is called, and how far the player
// is.
#pragma once

#include "engine/net/ContentPack.h"
#include "engine/scene/World.h"
#include "game/core/ConfigBase.h"
#include "game/economy/Gift.h"
#include "game/home/progress/RoomsBackend.h"

struct HomePlace {
  std::string name;                   // of its files, and of its record in the progress
  std::string assetBundleURLAndroid;  // where its large files are fetched; none: they came with the game

  std::string displayName;  // the texts "RoomName/..." and "RoomDesc/..." tell the rest
  GiftsDefinition giftDefinition;
  ContentPack loadedAssetBundle;  // while it is shown, and came from an address

  std::shared_ptr<RoomsBackend::RoomAccessor> roomAccessor() const {
    return RoomsBackend::instance()->GetRoom(name);
  }
  bool isPassed() const { return roomAccessor()->isPassed(); }

  // Of all that can be built, in the order in which they open, the one that the player has chosen. The last
  // open one stands for a locked one: the choice may come from another device.
  template <class Place>
  static Place* Active(const std::vector<Place*>& all) {
    if (all.empty()) return nullptr;
    const int last = static_cast<int>(all.size()) - 1;
    auto index = static_cast<size_t>(std::clamp(RoomsBackend::instance()->selectedRoomIndex(), 0, last));
    while (all[index]->isLocked() && !ConfigBase::instance()->debug()) --index;
    return all[index];
  }

  // Loads what all of them stand in, beside the game. Answers the component that holds one; or none.
  template <class T>
  static T* LoadScene(const std::string& scene) {
    const Scene* loaded = World::LoadNow(scene, World::Load::Beside);
    for (Object* object : loaded ? loaded->objects() : std::vector<Object*>()) {
      if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
  }

  // Whichever of them stands in it.
  template <class Place>
  static void UnloadScene(const std::string& scene, std::vector<Place>& all) {
    for (Place& place : all) {
      place.sceneBehaviour = nullptr;
      place.loadedAssetBundle = {};
    }
    World::Unload(scene);
  }
};
