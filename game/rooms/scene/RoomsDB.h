// The rooms of the house. Each is built from its file (RoomFile.h), once the pictures that will be seen are
// loaded.
#pragma once

#include "game/home/HomePlaces.h"
#include "game/rooms/scene/DecoratingScene.h"

class RoomsDB : public AssetSingleton<RoomsDB>, public HomePlaces {
 public:
  struct Room : HomePlace {
    bool isOnlyForEditor = false, remove = false;  // not to be played

    Ref<DecoratingScene> sceneBehaviour;  // set while it is loaded

    FIELDS(name, isOnlyForEditor, remove, assetBundleURLAndroid)

    // Leaves out pictures that can't be read, since a room can be shown without them. The next visit fetches
    // the files again. Returns whether there were any; pictures that haven't been loaded yet aren't noticed.
    bool LeaveOutDamaged();

    ContentPack Fetch() const { return {assetBundleURLAndroid, Concat("pictures/rooms/", name, "/")}; }
  };

  std::vector<Room> roomsList;

  FIELDS(roomsList)

  RoomsDB() : HomePlaces("Room") {}

  void UpdateData() override;

  std::vector<Room*> rooms();  // that can be played
  std::vector<HomePlace*> all() override;
  Room* ActiveRoom() { return static_cast<Room*>(HomePlaces::ActiveRoom()); }

  // Starts to load the pictures of the active room, long before it is shown.
  void LoadAhead();

  Steps LoadRoom(Room& room, std::shared_ptr<Loading> loading);

 private:
  PictureSet ahead_;

  Steps Build(Room& room, std::shared_ptr<Loading> loading, ContentPack files);
};
