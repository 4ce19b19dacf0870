// The game's services: one instance each, reached through instance() and made at the first use. There is no
// list of them to start, and no order.
//
//   BehaviourSingletonInit   a component found in the scenes, else made on an object that outlives them
//   BehaviourSingleton       the same without Init
//   AssetSingleton           a configuration asset, loaded by its type's name
//   SingletonInit, Singleton a plain object
//
// Each is stored before its Init runs: a service that asks for itself while it starts gets itself.
#pragma once

#include <memory>
#include <mutex>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "game/Engine.h"

class ComponentInit : public Component {
 public:
  virtual void Init() {}
};

class InitClass {
 public:
  virtual ~InitClass() = default;
  virtual void Init() {}
};

class AssetInit : public Asset {};

// What both component singletons share.
template <class T>
class FoundOrMade {
 public:
  Ref<T> instance;
  bool applicationIsQuitting = false;

  template <class Init>
  T* Get(Init init) {
    const std::string& name = TypeName<T>();
    if (applicationIsQuitting) {
      Log::Warning("[Singleton] Instance '", name,
                   "' already destroyed on application quit. Won't create again - returning null.");
      return nullptr;
    }
    static std::recursive_mutex lock;  // Init may ask for the instance
    std::lock_guard locked(lock);
    if (instance) return instance;
    instance = World::Find<T>();
    if (World::Count<T>() > 1) {
      Log::Error(
          "[Singleton] Something went really wrong  - there should never be more than 1 singleton! "
          "Reopenning the scene might fix it.");
    } else if (instance) {
      Log::Info("[Singleton] Using instance already created: ", instance->object().name);
    } else {
      Object* object = World::Create(name);
      World::Keep(*object);
      instance = object->Add<T>();
      init(*instance);
      Log::Info("[Singleton] An instance of ", name, " is needed in the scene, so '", object->name,
                "' was created with DontDestroyOnLoad.");
    }
    return instance;
  }
};

template <class T>
class BehaviourSingletonInit : public ComponentInit {
 public:
  // None while the content is open for authoring, and once the service has ended.
  static T* instance() { return Instance(); }
  static T* Instance() {
    if (World::authoring()) return nullptr;
    return state->Get([](T& made) { made.Init(); });
  }

  // A service with an end of its own calls this, too. A stray second one ends nothing.
  void OnDestroyed() override {
    if (state->instance == this) state->applicationIsQuitting = true;
  }

 private:
  static inline Static<FoundOrMade<T>> state;
};

template <class T>
class BehaviourSingleton : public Component {
 public:
  static T* instance() { return Instance(); }
  static T* Instance() {
    return state->Get([](T&) {});
  }

  void OnDestroyed() override {
    if (state->instance == this) state->applicationIsQuitting = !World::authoring();
  }

 private:
  static inline Static<FoundOrMade<T>> state;
};

template <class T>
class AssetSingleton : public Asset {
 public:
  // Loading is tried once: a missing asset stays none.
  static T* instance() {
    State& s = *state;
    if (!s.didTryToLoadSingleton && !s.instance) {
      if (s.applicationIsQuitting) return nullptr;
      s.didTryToLoadSingleton = true;
      Log::Info("Loading singleton from ", TypeName<T>());
      s.instance = Assets::Load<T>(TypeName<T>());
      if (s.instance) s.instance->UpdateData();
    }
    return s.instance;
  }

  virtual void UpdateData() {}  // once, when it has been loaded

  void OnDestroyed() override { state->applicationIsQuitting = true; }

 private:
  struct State {
    bool applicationIsQuitting = false, didTryToLoadSingleton = false;
    Ref<T> instance;
  };
  static inline Static<State> state;
};

template <class T>
class SingletonInit : public InitClass {
 public:
  static T* instance() {
    if (!*made) {
      *made = std::make_unique<T>();
      (*made)->Init();
    }
    return made->get();
  }
  static T* Instance() { return instance(); }

 private:
  static inline Static<std::unique_ptr<T>> made;
};

template <class T>
class Singleton {
 public:
  static T* instance() { return Instance(); }
  static T* Instance() {
    if (!*made) *made = std::make_unique<T>();
    return made->get();
  }

 private:
  static inline Static<std::unique_ptr<T>> made;
};
