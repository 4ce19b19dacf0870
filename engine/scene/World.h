// All loaded scenes, and the part of a frame in which their components are called.
#pragma once

#include <memory>

#include "engine/scene/Scene.h"

namespace engine {

// A scene that is being loaded. Some of its objects are built each frame. Once complete, it waits for
// allowActivation and comes to life at the start of the next frame.
class SceneLoading {
 public:
  bool allowActivation = true;

  void GiveUp() { isGivenUp_ = true; }  // cancels the loading; once the scene lives, call World::Unload

  float progress() const { return progress_; }  // up to 0.9 while it is read; 1 once it lives
  bool done() const { return done_; }
  bool failed() const { return failed_; }  // the scene doesn't exist, or its file can't be read

 private:
  friend class World;

  float progress_ = 0;
  bool done_ = false, failed_ = false, isGivenUp_ = false;
};

class World {
 public:
  enum class Load { Alone, Beside };  // whether the new scene replaces the present ones

  static std::shared_ptr<SceneLoading> LoadInBackground(const std::string& scene, Load how = Load::Alone);
  static Scene* LoadNow(const std::string& scene, Load how = Load::Alone);  // nullptr if it can't be read
  static void Unload(const std::string& scene);
  static std::vector<Scene*> Scenes();

  // Creates the object in the scene that was loaded last, or in a new scene if there is none.
  static Object* Create(std::string name, Object* parent = nullptr, bool rect = false);

  // Makes an object outlive its scene. It becomes an outermost object.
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

  // Whether scenes are open for authoring instead of running. So far only tests set this.
  static bool authoring();
  static void SetAuthoring(bool authoring);

  // One frame, in the order in which the application calls these.
  static void BeginFrame();  // activates loaded scenes
  static void RunFrame();    // started, frame, sequences, animate, late frame, settled
  static void FreeDestroyed();
  static void EndFrame();  // sequences that waited for the frame's end

  static void TellPaused(bool paused);  // components resume only when every pause has been lifted
  static void TellFocused(bool focused);
  static void TellScreenChanged();  // everything anchored to the screen's edges is updated before the calls

  // Increases whenever objects are added, removed, moved in the tree, or switched on or off.
  static uint32_t structure();

  // Removes all scenes and kept objects.
  static void Clear();

 private:
  friend class Component;
  friend class Object;
  friend class Scene;
  struct State;

  static State& state();

  // Calls visit with each active component until visit returns true.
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

  static void Activate(const std::vector<Object*>& tops);  // these and all switched-on objects below them
  static void Deactivate(Object& top);
  static void CallCreated(Component& component);
  static void Enable(Component& component);
  static void Disable(Component& component);
  static void Finish(Component& component);  // calls OnDestroyed
  static void Changed();
  static void Bury(Object* object);  // its memory is freed when the frame's work has unwound
  static void DestroyLater(Object& object);

  static Scene* Enter(std::unique_ptr<Scene> scene, Load how);
  static void Remove(Scene* scene);
  template <class Call>
  static void Tell(Call call);  // all enabled components
};

// The components of this folder that content can name.
void RegisterScene();

}  // namespace engine
