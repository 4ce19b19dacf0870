// A configuration asset that an experiment may replace by another one while the game runs.
//
// The code for experiments provides the name of the wanted asset, and a counter that changes whenever the
// name may have changed. Each access compares the counter; the name is asked for only when the counter has
// changed. If there is no asset of that name, the default one is used, which is named after its type. An
// asset that was replaced stays loaded, since parts of it are still in use.
#pragma once

#include <string>

#include "engine/base/Assets.h"
#include "engine/base/Log.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct AssetChoice {
  const int* changes = nullptr;     // null if nothing ever changes
  std::string (*name)() = nullptr;  // returns blank for the default asset
};

template <class T>
class ChosenAsset {
 public:
  AssetChoice choice;

  // Null if there is nothing to load, or after the asset was unloaded at the end of the program.
  T* Get() {
    if (!asset_ || (choice.changes && *choice.changes != seen_)) Choose();
    return asset_;
  }

  // Call this when an asset of the type is destroyed. From then on, nothing is loaded any more.
  void OnDestroyed(const T* asset) {
    if (asset != asset_) return;
    asset_ = nullptr;
    isQuitting_ = true;
  }

 private:
  T* asset_ = nullptr;
  std::string name_;  // the name that was wanted last
  int seen_ = 0;
  bool isQuitting_ = false;

  void Choose() {
    if (isQuitting_) return;
    if (choice.changes) seen_ = *choice.changes;
    const std::string& usual = TypeName<T>();
    std::string wanted = choice.name ? choice.name() : "";
    if (wanted.find_first_not_of(" \t\r\n") == std::string::npos) wanted = usual;
    const bool isNew = wanted != name_;  // otherwise this is a retry, which is not logged again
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
