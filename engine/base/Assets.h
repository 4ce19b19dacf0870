// Whatever content holds that is loaded by name and shared by all who ask for it.
//
// A configuration asset is a class with FIELDS, stored in content/assets/NAME.json, whose "type" names the
// class. Pictures, sounds and the like have files of their own and a static FromFile(name).
//
// Assets belong to the main thread.
#pragma once

#include <memory>
#include <string>
#include <typeindex>

#include "engine/base/Types.h"

namespace engine {

class Asset : public Referable {
 public:
  const std::string& name() const { return name_; }

  virtual bool isDamaged() const { return false; }  // it stands in for what can't be read

  virtual void OnLoaded() {}     // its fields are there
  virtual void OnDestroyed() {}  // it is about to go

  FIELDS()

 private:
  friend class Assets;

  std::string name_;
};

class Assets {
 public:
  // The asset of that name and type, loaded at the first call; none when there is no such asset.
  template <class T>
  static T* Load(const std::string& name) {
    return dynamic_cast<T*>(Find(KindOf<T>(), name, [](const std::string& file) -> std::unique_ptr<Asset> {
      if constexpr (hasOwnFile<T>) {
        return T::FromFile(file);
      } else {
        return ReadAsset(file);
      }
    }));
  }

  // Whether somebody has asked for it already.
  template <class T>
  static bool IsLoaded(const std::string& name) {
    return IsKept(KindOf<T>(), name);
  }

  // Adds one that was made by hand, in the place of any other of that name.
  template <class T>
  static T* Add(const std::string& name, std::unique_ptr<T> asset) {
    T* added = asset.get();
    Keep(KindOf<T>(), name, std::move(asset));
    return added;
  }

  // Looks for all that was missing or damaged again, when somebody asks for it: better files may have come.
  static void ForgetDamaged();

  // References to it read as none from now on, and its name loads nothing until the statics are reset.
  static void Destroy(Asset* asset);

 private:
  using Loader = std::unique_ptr<Asset> (*)(const std::string& name);

  template <class T>
  static constexpr bool hasOwnFile = requires(std::string name) { T::FromFile(name); };

  // A picture and a sound may share a name. A configuration asset is the same one for all who ask, whichever
  // of its bases they ask for.
  template <class T>
  static std::type_index KindOf() {
    return hasOwnFile<T> ? typeid(T) : typeid(Asset);
  }

  static Asset* Find(std::type_index kind, const std::string& name, Loader load);
  static bool IsKept(std::type_index kind, const std::string& name);
  static void Keep(std::type_index kind, const std::string& name, std::unique_ptr<Asset> asset);
  static void DestroyAll();
  static std::unique_ptr<Asset> ReadAsset(const std::string& name);
};

template <class T>
T* LoadAsset(const std::string& name) {
  return Assets::Load<T>(name);
}

}  // namespace engine
