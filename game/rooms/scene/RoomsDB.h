// The rooms of the house, in the order in which they open: the first one always, each other one when the one
// before it is furnished. Which of them is shown stands in the progress (RoomsBackend.h).
//
// A room is loaded beside the game: first the pictures that will be seen, then, in one step, its scene, built
// from what people wrote (RoomFile.h). Whoever drops the sequence half-way leaves nothing behind.
#pragma once

#include <memory>

#include "engine/steps/Steps.h"
#include "game/home/HomePlace.h"
#include "game/rooms/scene/DecoratingScene.h"

class RoomsDB : public AssetSingleton<RoomsDB> {
 public:
  struct Room : HomePlace {
    bool isOnlyForEditor = false, remove = false;  // not to be played

    Ref<DecoratingScene> sceneBehaviour;  // while it is loaded

    FIELDS(name, isOnlyForEditor, remove, assetBundleURLAndroid)

    bool isOpen() const;
    bool isLocked() const { return !isOpen(); }
    Sprite* cardSprite() const;
    ContentPack Fetch() const { return {assetBundleURLAndroid, Concat("pictures/rooms/", name, "/")}; }
  };

  // Shared by the loading and whoever waits for it.
  struct LoadRoomRequest {
    Room* room = nullptr;
    float progress = 0;  // 0 to 1
    bool isDone = false, isError = false;
  };

  std::vector<Room> roomsList;

  FIELDS(roomsList)

  void UpdateData() override;

  std::vector<Room*> rooms();  // that can be played
  Room* ActiveRoom();
  int IndexOf(const Room* room);     // -1 for one that can't be played
  Room* NextRoom(const Room* room);  // none after the last

  // Begins with the pictures of the active room, long before somebody sees it.
  void LoadAhead();

  Steps LoadRoom(std::shared_ptr<LoadRoomRequest> request);
  void Unload();  // whichever is loaded

 private:
  PictureSet ahead_;
};
