// The rooms of the house, or the cars of the garage, in the order in which they open: the first one always,
// each other one when the one before it is finished. Which of them is shown stands in the progress
// (RoomsBackend.h).
//
// One is loaded beside the game: first its files, then what will be seen of it, then, in one step, its scene.
// Whoever drops the sequence half-way leaves nothing behind.
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/net/ContentPack.h"
#include "engine/scene/World.h"
#include "engine/steps/Steps.h"
#include "game/economy/Gift.h"
#include "game/home/progress/RoomsBackend.h"

class HomePlaces;

// One of them: where it comes from, what it is called, and how far the player is.
struct HomePlace {
  std::string name;                   // of its files, and of its record in the progress
  std::string assetBundleURLAndroid;  // where its large files are fetched; none: they came with the game

  std::string displayName;  // the texts "RoomName/..." and "RoomDesc/..." tell the rest
  std::string sceneName;    // of its own, that it is shown in; none: the one that all share
  GiftsDefinition giftDefinition;
  std::string card;               // the name of its picture in the list
  ContentPack loadedAssetBundle;  // while it is shown, and came from an address
  HomePlaces* places = nullptr;   // that it is one of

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
  // Shared by the loading and whoever waits for it.
  struct Loading {
    float progress = 0;  // 0 to 1
    bool isDone = false, isError = false;
  };

  explicit HomePlaces(const char* scene) : scene_(scene) {}
  virtual ~HomePlaces() = default;

  virtual std::vector<HomePlace*> all() = 0;  // that can be built

  // A car is a room here, as it is in the progress.
  HomePlace* ActiveRoom();                      // the one that the player has chosen
  int IndexOf(const HomePlace* place);          // -1 for one that can't be built
  HomePlace* NextRoom(const HomePlace* place);  // none after the last
  HomePlace* Waiting();                         // the next one to be built, once the active one is; or none
  int First();                                  // that the list of all opens on
  bool IsSeenFirst(int place);                  // there: that one, or beside it

  void Unload();  // whichever is loaded

 protected:
  // Makes it one of these, with what people have written about it.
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

  // Builds one once its files are there. What ends without setting isDone has failed.
  Steps Load(ContentPack files, std::shared_ptr<Loading> loading, Steps build);

  // The one that was there goes, and the empty scene comes for this one. Answers the component that holds it;
  // or none.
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
  const char* scene_;  // that they are shown in, but for those with one of their own
  std::string loadedSceneName_;
};
