#include "engine/draw/Drawable.h"

#include "engine/base/Static.h"

namespace engine {
namespace {

Static<std::unique_ptr<Material>> usual;

}  // namespace

Material& Drawable::UsualMaterial() const {
  if (!*usual) *usual = std::make_unique<Material>();
  return **usual;
}

Material& Drawable::OwnMaterial() {
  if (!own_) own_ = (material ? *material : UsualMaterial()).Copy();
  return *own_;
}

void Drawable::SetFloat(std::string_view name, float value) {
  if (!tone.Set(name, value)) OwnMaterial().SetFloat(name, value);
}

}  // namespace engine
