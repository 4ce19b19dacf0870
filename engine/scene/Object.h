// An object in a scene: a name, a place in the tree, and the components that give it its behaviour.
//
// When SetActive, Add and Destroy return, all their work is done, for the objects below too. References to a
// destroyed object read as null from then on; its memory is freed after the frame's work.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/RectTransform.h"

namespace engine {

class Scene;

class Object final : public Referable {
 public:
  std::string name;
  int layer = 0;  // 0 to 31

  Object* parent() const { return parent_; }
  const std::vector<Object*>& children() const { return children_; }  // in order
  const std::vector<Component*>& components() const { return components_; }
  Scene* scene() const { return scene_; }
  Transform& transform() const { return *transform_; }
  RectTransform* rect() const { return dynamic_cast<RectTransform*>(transform_); }  // null for a plain object

  std::string Path() const;  // "Home/PlayButton"

  bool activeSelf() const { return activeSelf_; }
  bool active() const { return active_; }  // this object and all above it are switched on
  void SetActive(bool active);

  // keepPlace: the object keeps its place in the world. Destroyed objects can't be moved or get children.
  void SetParent(Object* parent, bool keepPlace = true);
  int Index() const;  // among its parent's children
  void SetIndex(int index);

  // On an active object the component has been created and enabled when the call returns.
  template <class T>
  T* Add() {
    return static_cast<T*>(Add(ClassOf<T>()));
  }
  Component* Add(const ClassType& type);

  // The first component that is a T. Get looks only at this object, GetAbove also at the objects above, the
  // nearest first, and GetBelow also at those below. Inactive objects count too.
  template <class T>
  T* Get() const {
    for (Component* component : components_) {
      if (auto* found = dynamic_cast<T*>(component)) return found;
    }
    return nullptr;
  }
  template <class T>
  T* GetAbove() const {
    for (const Object* at = this; at; at = at->parent_) {
      if (T* found = at->Get<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  T* GetBelow() const {
    if (T* found = Get<T>()) return found;
    for (Object* child : children_) {
      if (T* found = child->GetBelow<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAllBelow() const {
    std::vector<T*> all;
    EachBelow([&](const Object& object) {
      for (Component* component : object.components_) {
        if (auto* found = dynamic_cast<T*>(component)) all.push_back(found);
      }
    });
    return all;
  }

  // "Panel/Title": by the names of the objects below this one.
  Object* Find(std::string_view path) const;

  // This one, then all below it, in order.
  template <class Function>
  void EachBelow(Function function) const {
    function(*this);
    for (Object* child : children_) child->EachBelow(function);
  }

  // Copies the fields and components of this object and all below it, or only the wanted components.
  // References between the copied objects point into the copy.
  using Wanted = bool (*)(const Component&);
  Object* Copy(Object* parent = nullptr, bool keepPlace = true, Wanted wanted = nullptr) const;

  void Destroy();
  void DestroyAfterFrame();

 private:
  friend class Component;
  friend class Scene;
  friend class SceneReader;
  friend class World;

  Object* parent_ = nullptr;
  Scene* scene_ = nullptr;
  Transform* transform_ = nullptr;
  std::vector<Object*> children_;
  std::vector<Component*> components_;
  bool activeSelf_ = true, active_ = false, destroying_ = false;

  Object(Scene* scene, std::string name, const ClassType& transform);
  ~Object() override;

  Component* Attach(std::unique_ptr<Referable> component);
  void Hang(Object* parent, int index);
  void MoveTo(Scene* scene);
  void UpdateActive();
  bool Holds(const Object& other) const;  // other is this object or below it
  Object* CloneTree(Object* parent, Copies& copies, Wanted wanted) const;
  void CopyFields(const Copies& copies) const;
  void Forget();
};

inline Transform& Component::transform() const {
  return object_->transform();
}

}  // namespace engine
