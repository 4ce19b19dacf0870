#include "engine/draw/Material.h"

#include "engine/base/Json.h"

namespace engine {

void Properties::ReadStored(const Json& stored, FieldReader& reader) {
  if (!stored.is_object()) return reader.Error("expected named properties");
  for (auto& [name, value] : stored.items()) {
    FieldReader::Step step(reader, name);
    bool color = value.is_string() && value.get<std::string>().starts_with('#');
    if (value.is_number()) {
      values[name] = value.get<float>();
    } else if (value.is_array() || color) {
      Color parts;
      ValueTypeOf<Color>().Read(&parts, value, reader);
      values[name] = Vector4(parts.r, parts.g, parts.b, parts.a);
    } else {
      Ref<Texture> texture;
      ValueTypeOf<Ref<Texture>>().Read(&texture, value, reader);
      values[name] = texture;
    }
  }
}

void Material::Set(std::string_view name, const Properties::Value& value) {
  auto found = properties.values.find(name);
  if (found != properties.values.end()) {
    found->second = value;
  } else {
    properties.values.emplace(name, value);
  }
}

Color Material::GetColor(std::string_view name) const {
  Vector4 parts = GetVector(name);
  return {parts.x, parts.y, parts.z, parts.w};
}

Toning Material::tone() const {
  Toning tone;
  for (auto& [name, value] : properties.values) {
    if (auto* number = std::get_if<float>(&value)) tone.Set(name, *number);
  }
  return tone;
}

std::string Material::Manner() const {
  std::string manner = shader;
  auto add = [&]<class... T>(const T&... values) {
    (manner.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
  };
  add(blend, wrap, stencil.test, stencil.write, stencil.value, depth, writesColor, color, textureScale,
      textureOffset);
  for (auto& [name, value] : properties.values) {
    manner += name;
    if (auto* held = std::get_if<Ref<Texture>>(&value)) {
      add(*held ? (*held)->version() : 0);
    } else if (auto* number = std::get_if<float>(&value)) {
      add(*number);
    } else {
      add(std::get<Vector4>(value));
    }
  }
  return manner;
}

std::unique_ptr<Material> Material::Copy() const {
  auto copy = std::make_unique<Material>();
  const ClassType& type = ClassOf<Material>();
  type.fields.Copy(type.Record(copy.get()), type.Record(const_cast<Material*>(this)), {});
  copy->properties = properties;
  return copy;
}

}  // namespace engine
