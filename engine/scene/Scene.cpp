#include "engine/scene/Scene.h"

#include "engine/scene/World.h"

namespace engine {

Scene::~Scene() {
  // These objects were never live: World::Remove destroys those that were.
  for (Object* object : objects_) delete object;
}

Object* Scene::Find(std::string_view path) const {
  size_t slash = path.find('/');
  for (Object* object : objects_) {
    if (object->name != path.substr(0, slash)) continue;
    if (slash == path.npos) return object;
    if (Object* found = object->Find(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

Object* Scene::Create(std::string name, Object* parent, bool rect) {
  auto* object = new Object(this, std::move(name), rect ? ClassOf<RectTransform>() : ClassOf<Transform>());
  object->Hang(parent, -1);
  object->UpdateActive();
  return object;
}

}  // namespace engine
