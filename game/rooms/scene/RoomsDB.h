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

  std::vector<Room> roomsList;

  FIELDS(roomsList)

  RoomsDB() : HomePlaces("Room") {}

  void UpdateData() override;

  std::vector<Room*> rooms();  // that can be played
  std::vector<HomePlace*> all() override;
  Room* ActiveRoom() { return static_cast<Room*>(HomePlaces::ActiveRoom()); }

  // Begins with the pictures of the active room, long before somebody sees it.
  void LoadAhead();

  Steps LoadRoom(Room& room, std::shared_ptr<Loading> loading);

 private:
  PictureSet ahead_;

  Steps Build(Room& room, std::shared_ptr<Loading> loading, ContentPack files);
};
