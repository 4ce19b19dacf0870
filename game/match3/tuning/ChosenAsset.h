// A configuration asset that an experiment may replace by another one while the game runs.
//
// Whoever runs experiments says which name is wanted, and counts on whenever that answer may have changed.
// The count is compared at every access, the name only after it has moved. A name that leads nowhere gives
// way to the usual asset, the one named after its type. An asset that was replaced stays loaded: parts of it
// are still in use.
#pragma once

#include <string>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct AssetChoice {
  const int* changes = nullptr;     // none: nothing ever changes
  std::string (*name)() = nullptr;  // blank for the usual asset
};

template <class T>
class ChosenAsset {
 public:
  AssetChoice choice;

  // None when there is nothing to load, or when it was unloaded at the end.
  T* Get() {
    if (!asset_ || (choice.changes && *choice.changes != seen_)) Choose();
    return asset_;
  }

  // To be called when an asset of the type is destroyed: from then on nothing is loaded any more.
  void OnDestroyed(const T* asset) {
    if (asset != asset_) return;
    asset_ = nullptr;
    isQuitting_ = true;
  }

 private:
  T* asset_ = nullptr;
  std::string name_;  // of what was loaded last
  int seen_ = 0;
  bool isQuitting_ = false;

  void Choose() {
    if (isQuitting_) return;
    if (choice.changes) seen_ = *choice.changes;
    const std::string& usual = TypeName<T>();
    std::string wanted = choice.name ? choice.name() : "";
    if (wanted.find_first_not_of(" \t\r\n") == std::string::npos) wanted = usual;
    const bool isNew = wanted != name_;  // else it is only tried again, which is not worth another line
    if (asset_ && !isNew) return;

    if (isNew) Log::Info("Loading singleton from ", wanted);
    name_ = wanted;
    T* before = asset_;
    asset_ = Assets::Load<T>(wanted);
    if (!asset_ && wanted != usual) {
      if (isNew) Log::Warning("There is no ", usual, " \"", wanted, "\", so the usual one is taken");
      asset_ = Assets::Load<T>(usual);
    }
    if constexpr (requires { asset_->UpdateData(); }) {
      if (asset_ && asset_ != before) asset_->UpdateData();
    }
  }
};

}  // namespace QvMatch3
