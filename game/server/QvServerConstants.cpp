#include "game/server/QvServerConstants.h"

#include <cstdlib>

#include "engine/base/Content.h"
#include "engine/base/Json.h"

namespace {

Static<Ref<QvServerConstants>> loaded;

void LayOver(QvServerConstants& constants, const std::string& path) {
  FieldReader reader(path);
  try {
    ClassOf<QvServerConstants>().fields.Read(&constants, ParseJson(Content::ReadPath(path).value_or("")),
                                             reader);
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
  }
}

}  // namespace

QvServerConstants* QvServerConstants::instance() {
  if (*loaded) return *loaded;
  const std::string name = "QvServerAssets/QvServerConstants";
  *loaded = Assets::Load<QvServerConstants>(name);
  if (!*loaded) *loaded = Assets::Add(name, std::make_unique<QvServerConstants>());
  const char* own = std::getenv("DOMIVO_SERVER");
  if (own && *own) LayOver(**loaded, own);
  return *loaded;
}
