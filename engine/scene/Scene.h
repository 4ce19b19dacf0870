// Objects that are loaded together and removed together.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Object.h"

namespace engine {

class Scene {
 public:
  explicit Scene(std::string name) : name(std::move(name)) {}
  Scene(const Scene&) = delete;
  ~Scene();

  const std::string name;

  const std::vector<Object*>& objects() const { return objects_; }  // the outermost ones, in order
  Object* Find(std::string_view path) const;                        // "Home/PlayButton"

  // A new empty object: a rectangle of the interface, or a plain one.
  Object* Create(std::string name, Object* parent = nullptr, bool rect = false);

  // Whether the components are called: not while the scene is being read or removed.
  bool live() const { return live_; }

 private:
  friend class Object;
  friend class World;

  std::vector<Object*> objects_;
  bool live_ = false;
};

}  // namespace engine
