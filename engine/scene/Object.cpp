#include "engine/scene/Object.h"

#include <algorithm>

#include "engine/scene/Guard.h"
#include "engine/scene/Scene.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

void Insert(std::vector<Object*>& list, Object* object, int index) {
  bool inside = index >= 0 && index < static_cast<int>(list.size());
  list.insert(inside ? list.begin() + index : list.end(), object);
}

}  // namespace

Object::Object(Scene* scene, std::string name, const ClassType& transform)
    : name(std::move(name)), scene_(scene) {
  transform_ = static_cast<Transform*>(Attach(transform.Make()));
}

Object::~Object() {
  for (Object* child : children_) delete child;
  for (Component* component : components_) delete component;
}

std::string Object::Path() const {
  return parent_ ? parent_->Path() + "/" + name : name;
}

// Inserts this object among parent's children or, without a parent, among the scene's outermost objects.
void Object::Hang(Object* parent, int index) {
  parent_ = parent;
  Insert(parent ? parent->children_ : scene_->objects_, this, index);
  transform_->Changed();
  World::Changed();
}

Component* Object::Attach(std::unique_ptr<Referable> made) {
  auto* component = static_cast<Component*>(made.release());
  component->object_ = this;
  components_.push_back(component);
  return component;
}

Component* Object::Add(const ClassType& type) {
  Component* component = Attach(type.Make());
  Guard(*component, [&] { component->OnFieldsWritten(); });
  World::Changed();
  if (active_) {  // only this component: others of this object may still be waiting to be created
    World::CallCreated(*component);
    World::Enable(*component);
  }
  return component;
}

void Object::SetActive(bool active) {
  activeSelf_ = active;
  UpdateActive();
}

// Activates or deactivates this object and all below it, if its own flag and its parent call for that.
void Object::UpdateActive() {
  bool active = activeSelf_ && !destroying_ && scene_->live() && (!parent_ || parent_->active_);
  if (active == active_) return;
  if (active) {
    World::Activate({this});
  } else {
    World::Deactivate(*this);
  }
}

void Object::SetParent(Object* parent, bool keepPlace) {
  if (!Alive() || (parent && !parent->Alive())) return;
  if (parent == parent_ || (parent && Holds(*parent))) return;  // an object can't be its own descendant
  Matrix4 toWorld = transform_->LocalToWorld();
  Quaternion rotation = transform_->Rotation();

  std::erase(parent_ ? parent_->children_ : scene_->objects_, this);
  if (parent && parent->scene_ != scene_) MoveTo(parent->scene_);
  Hang(parent, -1);
  if (keepPlace) transform_->StandAs(toWorld, rotation);
  UpdateActive();
}

void Object::MoveTo(Scene* scene) {
  scene_ = scene;
  for (Object* child : children_) child->MoveTo(scene);
}

bool Object::Holds(const Object& other) const {
  const Object* at = &other;
  while (at && at != this) at = at->parent_;
  return at;
}

int Object::Index() const {
  auto& list = parent_ ? parent_->children_ : scene_->objects_;
  return static_cast<int>(std::ranges::find(list, this) - list.begin());
}

void Object::SetIndex(int index) {
  if (!Alive()) return;
  auto& list = parent_ ? parent_->children_ : scene_->objects_;
  std::erase(list, this);
  Insert(list, this, index);
  World::Changed();
}

Object* Object::Find(std::string_view path) const {
  size_t slash = path.find('/');
  for (Object* child : children_) {
    if (child->name != path.substr(0, slash)) continue;
    if (slash == path.npos) return child;
    if (Object* found = child->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

Object* Object::CloneTree(Object* parent, Copies& copies, Wanted wanted) const {
  auto* copy = new Object(parent ? parent->scene_ : scene_, name, transform_->type());
  copy->layer = layer;
  copy->activeSelf_ = activeSelf_;
  copies.Add(const_cast<Object*>(this), copy);
  copies.Add(transform_, copy->transform_);
  copy->components_.reserve(components_.size());
  for (size_t i = 1; i < components_.size(); ++i) {
    if (!wanted || wanted(*components_[i]))
      copies.Add(components_[i], copy->Attach(components_[i]->type().Make()));
  }

  copy->children_.reserve(children_.size());
  for (Object* child : children_) {
    Object* below = child->CloneTree(parent, copies, wanted);
    below->parent_ = copy;
    copy->children_.push_back(below);
  }
  return copy;
}

// Copies the fields of this tree to the copies that CloneTree made.
void Object::CopyFields(const Copies& copies) const {
  for (Component* component : components_) {
    auto* copy = static_cast<Component*>(copies.For(component));
    if (copy == component) continue;  // the component was not copied
    auto& type = component->type();
    type.fields.Copy(type.Record(copy), type.Record(component), copies);
    Guard(*copy, [&] { copy->OnFieldsWritten(); });
  }
  for (Object* child : children_) child->CopyFields(copies);
}

Object* Object::Copy(Object* parent, bool keepPlace, Wanted wanted) const {
  Object* copy;
  {
    Copies copies;
    copy = CloneTree(parent, copies, wanted);
    CopyFields(copies);
  }
  copy->Hang(parent, -1);
  if (keepPlace && parent != parent_)
    copy->transform_->StandAs(transform_->LocalToWorld(), transform_->Rotation());
  copy->UpdateActive();
  return copy;
}

void Object::Destroy() {
  if (!Alive() || destroying_) return;
  destroying_ = true;
  if (active_) World::Deactivate(*this);
  std::vector<Component*> ending;
  EachBelow([&](const Object& object) {
    ending.insert(ending.end(), object.components_.begin(), object.components_.end());
  });
  for (Component* component : ending) {  // OnDestroyed may destroy parts of this tree, or move them away
    if (component->Alive() && Holds(component->object())) World::Finish(*component);
  }
  std::erase(parent_ ? parent_->children_ : scene_->objects_, this);
  Forget();
  World::Bury(this);
}

void Object::DestroyAfterFrame() {
  World::DestroyLater(*this);
}

// From now on references to this object and everything below it read as null.
void Object::Forget() {
  EndReferences();
  for (Component* component : components_) component->EndReferences();
  for (Object* child : children_) child->Forget();
}

}  // namespace engine
