// All loaded scenes, and the part of a frame in which their components are called.
#pragma once

#include <memory>

#include "engine/scene/Scene.h"

namespace engine {

// A scene on its way in. Its objects are built a slice a frame, then it waits for leave to come to life,
// which it does at the next frame's boundary.
class SceneLoading {
 public:
  bool allowActivation = true;

  void GiveUp() { isGivenUp_ = true; }  // it never comes to life; once it lives, World::Unload ends it

  float progress() const { return progress_; }  // up to 0.9 while it is read; 1 once it lives
  bool done() const { return done_; }
  bool failed() const { return failed_; }  // there is no such scene, or its file can't be read

 private:
  friend class World;

  float progress_ = 0;
  bool done_ = false, failed_ = false, isGivenUp_ = false;
};

class World {
 public:
  enum class Load { Alone, Beside };  // whether the scenes that are there go when the new one comes to life

  static std::shared_ptr<SceneLoading> LoadInBackground(const std::string& scene, Load how = Load::Alone);
  static Scene* LoadNow(const std::string& scene, Load how = Load::Alone);  // none if there is no such one
  static void Unload(const std::string& scene);
  static std::vector<Scene*> Scenes();

  // In the scene that was loaded last, or in one of its own when there is none.
  static Object* Create(std::string name, Object* parent = nullptr, bool rect = false);

  // From here on it outlives its scene. It becomes an outermost object.
  static void Keep(Object& object);

  static Object* Find(std::string_view path);

  // The first active component that is a T, in the order of scenes and objects, and how many there are.
  template <class T>
  static T* Find() {
    T* first = nullptr;
    EachActive([&](Component* component) { return (first = dynamic_cast<T*>(component)) != nullptr; });
    return first;
  }
  template <class T>
  static int Count() {
    int count = 0;
    EachActive([&](Component* component) {
      count += dynamic_cast<T*>(component) != nullptr;
      return false;
    });
    return count;
  }

  // Open for authoring instead of running. No program does that so far, only tests of what keeps still then.
  static bool authoring();
  static void SetAuthoring(bool authoring);

  // One frame, in the order in which the application calls these.
  static void BeginFrame();  // scenes come and go
  static void RunFrame();    // started, frame, sequences, animate, late frame, settled
  static void FreeDestroyed();
  static void EndFrame();  // sequences that waited for the frame's end

  static void TellPaused(bool paused);  // it goes on when all who paused it have let go
  static void TellFocused(bool focused);
  static void TellScreenChanged();  // what hangs on its edges follows first

  // Grows whenever objects come, go, move among each other or are switched.
  static uint32_t structure();

  // Every scene goes, kept objects too.
  static void Clear();

 private:
  friend class Component;
  friend class Object;
  friend class Scene;
  struct State;

  static State& state();

  // Calls visit with each active component until it answers true.
  template <class Visit>
  static void EachActive(Visit visit) {
    for (Scene* scene : Scenes()) {
      for (Object* object : scene->objects()) {
        if (EachActive(*object, visit)) return;
      }
    }
  }
  template <class Visit>
  static bool EachActive(Object& object, Visit& visit) {
    if (!object.active()) return false;
    for (Component* component : object.components()) {
      if (visit(component)) return true;
    }
    for (Object* child : object.children()) {
      if (EachActive(*child, visit)) return true;
    }
    return false;
  }

  static void Activate(const std::vector<Object*>& tops);  // these and all below them that are switched on
  static void Deactivate(Object& top);
  static void CallCreated(Component& component);
  static void Enable(Component& component);
  static void Disable(Component& component);
  static void Finish(Component& component);  // the destroyed call
  static void Changed();
  static void Bury(Object* object);  // its memory goes when the frame's work has unwound
  static void DestroyLater(Object& object);

  static Scene* Enter(std::unique_ptr<Scene> scene, Load how);
  static void Remove(Scene* scene);
  template <class Call>
  static void Tell(Call call);  // all enabled components
};

// The components of this folder that content can name.
void RegisterScene();

}  // namespace engine
