// The game's services. Each has one instance, which instance() creates at the first use, so there is no
// start-up list and no fixed order.
//
//   BehaviourSingletonInit   a component found in the scenes, or else created on an object that outlives them
//   BehaviourSingleton       the same without Init
//   AssetSingleton           a configuration asset, loaded by its type's name
//   SingletonInit, Singleton a plain object
//
// The instance is stored before its Init runs, so a service may call its own instance() from Init.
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

// Shared by both component singletons.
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
  // Null while the content is open for authoring, and after the service has been destroyed.
  static T* instance() { return Instance(); }
  static T* Instance() {
    if (World::authoring()) return nullptr;
    return state->Get([](T& made) { made.Init(); });
  }

  // A service that overrides this must call it, too. Destroying a stray second instance has no effect.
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
  // Loading is tried only once. If the asset is missing, this returns null from then on.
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

  virtual void UpdateData() {}  // called once, after loading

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
