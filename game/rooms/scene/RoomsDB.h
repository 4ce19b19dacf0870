// The rooms of the house. Each is built from what people wrote (RoomFile.h), once the pictures that will be
// seen are there.
#pragma once

#include "game/home/HomePlaces.h"
#include "game/rooms/scene/DecoratingScene.h"

class RoomsDB : public AssetSingleton<RoomsDB>, public HomePlaces {
 public:
  struct Room : HomePlace {
    bool isOnlyForEditor = false, remove = false;  // not to be played

    Ref<DecoratingScene> sceneBehaviour;  // while it is loaded

    FIELDS(name, isOnlyForEditor, remove, assetBundleURLAndroid)

    // Pictures that could not be read: one can live without a shadow, and the next visit may bring it whole.
    // Answers whether there are any; those that nobody has looked at yet come later.
    bool LeaveOutDamaged();

    ContentPack Fetch() const { return {assetBundleURLAndroid, Concat("pictures/rooms/", name, "/")}; }
  };

  struct LoadRoomRequest : Loading {
    Room* room = nullptr;
  };

  std::vector<Room> roomsList;

  FIELDS(roomsList)

  RoomsDB() : HomePlaces("Room") {}

  void UpdateData() override;

  std::vector<Room*> rooms();  // that can be played
  std::vector<HomePlace*> all() override;
  Room* ActiveRoom() { return static_cast<Room*>(HomePlaces::ActiveRoom()); }

  // Begins with the pictures of the active room, long before somebody sees it.
  void LoadAhead();

  Steps LoadRoom(std::shared_ptr<LoadRoomRequest> request);

 private:
  PictureSet ahead_;

  Steps Build(std::shared_ptr<LoadRoomRequest> request, ContentPack files);
};
