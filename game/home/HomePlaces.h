// The rooms of the house, or the cars of the garage, in the order in which they open. The first is always
// open; each of the others opens when the one before it is finished. RoomsBackend keeps which of them is
// shown.
//
// A room or car is loaded while the game goes on: first its files, then the pictures or models, then its
// scene, in one step. If the sequence is dropped half-way, nothing is left behind.
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/net/ContentPack.h"
#include "engine/scene/World.h"
#include "engine/steps/Steps.h"
#include "game/economy/Gift.h"
#include "game/home/progress/RoomsBackend.h"

class HomePlaces;

// One room or car: where it is loaded from, its name, and the player's progress in it.
struct HomePlace {
  std::string name;                   // of its files, and of its record in the progress
  std::string assetBundleURLAndroid;  // the address of its large files; empty: they came with the game

  std::string displayName;  // completes the keys "RoomName/..." and "RoomDesc/..." of the texts
  std::string sceneName;    // its own scene; empty if it uses the one that all share
  GiftsDefinition giftDefinition;
  std::string card;               // the name of its picture in the list
  ContentPack loadedAssetBundle;  // held while it is shown, if it was downloaded
  HomePlaces* places = nullptr;   // the list that it belongs to

  std::shared_ptr<RoomsBackend::RoomAccessor> roomAccessor() const {
    return RoomsBackend::instance()->GetRoom(name);
  }
  Sprite* cardSprite() const { return Assets::Load<Sprite>(card); }
  bool isPassed() const { return roomAccessor()->isPassed(); }
  bool isOpen() const;
  bool isLocked() const { return !isOpen(); }
};

class HomePlaces {
 public:
  // Shared by the loading sequence and the code that waits for it.
  struct Loading {
    float progress = 0;  // 0 to 1
    bool isDone = false, isError = false;
  };

  explicit HomePlaces(const char* scene) : scene_(scene) {}
  virtual ~HomePlaces() = default;

  virtual std::vector<HomePlace*> all() = 0;  // all that can be built

  // In these names "room" also means a car, as in the saved progress.
  HomePlace* ActiveRoom();                      // the one that the player has chosen
  void KeepActive();                            // so that it stays the active one when others open
  int IndexOf(const HomePlace* place);          // -1 for one that can't be built
  HomePlace* NextRoom(const HomePlace* place);  // null after the last
  HomePlace* Waiting();                         // the next to build, once the active one is finished; or null
  int First();                                  // index of the one that the list opens at
  bool IsSeenFirst(int place);                  // visible when the list opens: First() or a neighbour

  void Unload();  // whichever is loaded

 protected:
  // Makes the place part of this list, and reads its name, gifts and scene from its file.
  template <class File>
  void Describe(HomePlace& place, std::string card) {
    place.places = this;
    place.card = std::move(card);
    const auto file = File::Read(place.name);
    if (!file) return;
    place.displayName = file->displayName;
    place.giftDefinition = file->gifts;
    place.sceneName = file->sceneName;
  }

  // Waits for the files, then runs `build`. If that ends without setting isDone, loading has failed.
  Steps Load(ContentPack files, std::shared_ptr<Loading> loading, Steps build);

  // Unloads the current room or car, and loads the empty scene for this one. Returns the component that will
  // hold it, or null.
  template <class T>
  T* Replace(HomePlace& place, const ContentPack& files) {
    Unload();
    place.loadedAssetBundle = files;
    loadedSceneName_ = place.sceneName.empty() ? scene_ : place.sceneName;
    const Scene* loaded = World::LoadNow(loadedSceneName_, World::Load::Beside);
    for (Object* object : loaded ? loaded->objects() : std::vector<Object*>()) {
      if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
  }

 private:
  const char* scene_;  // used by all that have no scene of their own
  std::string loadedSceneName_;
};
