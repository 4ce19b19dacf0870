// Content that is loaded by name and shared by all its users.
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

  virtual bool isDamaged() const { return false; }  // a substitute for a file that can't be read

  virtual void OnLoaded() {}     // after its fields have been read
  virtual void OnDestroyed() {}  // before it is destroyed

  FIELDS()

 private:
  friend class Assets;

  std::string name_;
};

class Assets {
 public:
  // The asset of that name and type, loaded at the first call; nullptr if it doesn't exist.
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

  // Whether this name has been looked up before.
  template <class T>
  static bool IsLoaded(const std::string& name) {
    return IsKept(KindOf<T>(), name);
  }

  // Adds an asset that was made by code. Replaces any other of that name.
  template <class T>
  static T* Add(const std::string& name, std::unique_ptr<T> asset) {
    T* added = asset.get();
    Keep(KindOf<T>(), name, std::move(asset));
    return added;
  }

  // Forgets all missing and damaged assets, so that the next Load tries again: better files may have arrived.
  static void ForgetDamaged();

  // Makes references to the asset read as null. Its name loads nothing until the statics are reset.
  static void Destroy(Asset* asset);

 private:
  using Loader = std::unique_ptr<Asset> (*)(const std::string& name);

  template <class T>
  static constexpr bool hasOwnFile = requires(std::string name) { T::FromFile(name); };

  // Assets of different kinds may share a name, such as a picture and a sound. All configuration assets are
  // of one kind, so that each can be loaded by any of its base classes.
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
