#include "engine/base/Assets.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

// By type and name; none where there is nothing to load.
Static<std::map<std::pair<std::type_index, std::string>, std::unique_ptr<Asset>>> loaded;


}  // namespace

const std::string& AssetName(const Asset* asset) { return asset->name(); }

Asset* Assets::Find(std::type_index type, const std::string& name, Loader load) {
  auto found = loaded->find({type, name});
  if (found == loaded->end()) {
    Keep(type, name, load(name));
    found = loaded->find({type, name});
  }
  Asset* asset = found->second.get();
  return asset && asset->Alive() ? asset : nullptr;
}

void Assets::Keep(std::type_index type, const std::string& name, std::unique_ptr<Asset> asset) {
  static bool once = (Statics::BeforeReset(DestroyAll), true);
  (void)once;
  if (asset) asset->name_ = name;
  Asset* kept = ((*loaded)[{type, name}] = std::move(asset)).get();
  if (kept) kept->OnLoaded();
}

void Assets::Destroy(Asset* asset) {
  if (!asset || !asset->Alive()) return;
  asset->OnDestroyed();
  asset->EndReferences();  // the memory stays until the statics are reset: a picture may still be on its way to the screen
}

void Assets::DestroyAll() {
  for (auto& [key, asset] : *loaded) Destroy(asset.get());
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
