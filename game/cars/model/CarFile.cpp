#include "game/cars/model/CarFile.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"

void FieldsByName::ReadStored(const Json& stored, FieldReader& reader) {
  if (!stored.is_object()) return reader.Error("expected an object with names");
  all.clear();
  for (auto& [name, fields] : stored.items()) all.emplace_back(name, fields.dump());
}

std::optional<CarFile> CarFile::Read(const std::string& car) {
  const std::string file = Concat("cars/", car, ".json");
  FieldReader reader(file);
  const auto text = Content::Read(file);
  if (!text) {
    reader.Error("there is no such file");
    return {};
  }
  CarFile read;
  read.name = car;
  try {
    ValueTypeOf<CarFile>().Read(&read, ParseJson(*text), reader);
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
  }
  if (reader.errors() > 0) return {};
  return read;
}
