#include "engine/base/Assets.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

struct Loaded {
  std::map<std::pair<std::type_index, std::string>, std::unique_ptr<Asset>> assets;  // none: nothing to load there

  Loaded() = default;
  Loaded& operator=(Loaded&& other) {
    auto old = std::exchange(assets, std::move(other.assets));
    for (auto& [key, asset] : old) {
      if (asset && asset->Alive()) asset->OnDestroyed();
    }
    return *this;
  }
};

Static<Loaded> loaded;

}  // namespace

const std::string& AssetName(const Asset* asset) { return asset->name(); }

Asset* Assets::Find(std::type_index type, const std::string& name, Loader load) {
  auto found = loaded->assets.find({type, name});
  if (found == loaded->assets.end()) {
    Keep(type, name, load(name));
    found = loaded->assets.find({type, name});
  }
  Asset* asset = found->second.get();
  return asset && asset->Alive() ? asset : nullptr;
}

void Assets::Keep(std::type_index type, const std::string& name, std::unique_ptr<Asset> asset) {
  if (asset) asset->name_ = name;
  Asset* kept = (loaded->assets[{type, name}] = std::move(asset)).get();
  if (kept) kept->OnLoaded();
}

void Assets::Destroy(Asset* asset) {
  if (!asset || !asset->Alive()) return;
  asset->OnDestroyed();
  asset->EndReferences();  // the memory stays until the statics are reset: a picture may still be on its way to the screen
}

std::unique_ptr<Asset> Assets::ReadAsset(const std::string& name, bool (*fits)(Referable*)) {
  std::string file = Concat("assets/", name, ".json");
  auto text = Content::Read(file);
  if (!text) return nullptr;
  FieldReader reader(file);
  try {
    Json stored = ParseJson(*text);
    auto named = stored.find("type");
    const ClassType* type = named != stored.end() && named->is_string() ? FindClass(named->get<std::string>()) : nullptr;
    if (!type) {
      reader.Error("\"type\" names no known class");
      return nullptr;
    }
    auto made = type->Make();
    if (!fits(made.get())) return nullptr;
    stored.erase(named);
    type->fields.Read(type->Record(made.get()), stored, reader);
    return std::unique_ptr<Asset>(static_cast<Asset*>(made.release()));
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
    return nullptr;
  }
}

}  // namespace engine
