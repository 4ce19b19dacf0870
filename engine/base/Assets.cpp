#include "engine/base/Assets.h"

#include <map>
#include <vector>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

struct State {
  // nullptr where there is nothing to load.
  std::map<std::pair<std::type_index, std::string>, std::unique_ptr<Asset>> loaded;
  std::vector<std::unique_ptr<Asset>> replaced;
};

Static<State> state;

}  // namespace

const std::string& AssetName(const Asset* asset) {
  return asset->name();
}

Asset* Assets::Find(std::type_index kind, const std::string& name, Loader load) {
  // The entry is made before loading: while an asset is being read it can't be found, not even by itself.
  auto [place, isNew] = state->loaded.try_emplace({kind, name});
  if (isNew) Keep(kind, name, load(name));
  Asset* asset = place->second.get();
  return asset && asset->Alive() ? asset : nullptr;
}

bool Assets::IsKept(std::type_index kind, const std::string& name) {
  return state->loaded.contains({kind, name});
}

void Assets::Keep(std::type_index kind, const std::string& name, std::unique_ptr<Asset> asset) {
  [[maybe_unused]] static const bool once = (Statics::BeforeReset(Statics::Assets, DestroyAll), true);
  auto& place = state->loaded[{kind, name}];
  if (place) {
    Destroy(place.get());
    state->replaced.push_back(std::move(place));
  }
  place = std::move(asset);
  if (!place) return;
  place->name_ = name;
  place->OnLoaded();
}

void Assets::ForgetDamaged() {
  auto& loaded = state->loaded;
  // All are found before any is destroyed: a sprite knows only from its texture that it is damaged.
  std::vector<decltype(loaded.begin())> useless;
  for (auto place = loaded.begin(); place != loaded.end(); ++place) {
    if (!place->second || place->second->isDamaged()) useless.push_back(place);
  }
  for (auto place : useless) {
    Destroy(place->second.get());
    state->replaced.push_back(std::move(place->second));
    loaded.erase(place);
  }
}

void Assets::Destroy(Asset* asset) {
  if (!asset || !asset->Alive()) return;
  asset->OnDestroyed();
  asset->EndReferences();  // the memory stays until the statics are reset: the renderer may still use it
}

void Assets::DestroyAll() {
  for (auto& [key, asset] : state->loaded) Destroy(asset.get());
}

std::unique_ptr<Asset> Assets::ReadAsset(const std::string& name) {
  std::string file = Concat("assets/", name, ".json");
  auto text = Content::Read(file);
  if (!text) return nullptr;
  FieldReader reader(file);
  try {
    Json stored = ParseJson(*text);
    auto named = stored.find("type");
    const ClassType* type =
        named != stored.end() && named->is_string() ? FindClass(named->get<std::string>()) : nullptr;
    if (!type) {
      reader.Error("\"type\" must be the name of a known class");
      return nullptr;
    }
    std::unique_ptr<Referable> made = type->Make();
    auto* asset = dynamic_cast<Asset*>(made.get());
    if (!asset) {
      reader.Error(Concat(type->name, " is not an asset"));
      return nullptr;
    }
    stored.erase(named);
    type->fields.Read(type->Record(asset), stored, reader);
    made.release();
    return std::unique_ptr<Asset>(asset);
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
    return nullptr;
  }
}

}  // namespace engine
