#include "engine/draw/Programs.h"

namespace engine {

const Device::Program& Programs::For(const std::string& shader, bool toned) {
  auto [place, isNew] = made_.try_emplace({shader, toned});
  if (isNew) {
    place->second = device_.MakeProgram(shader, toned);
    if (!place->second.object.Lives()) place->second = device_.MakeProgram("Sprite", toned);
  }
  return place->second;
}

void Programs::Use(const Material& material, const View& view, bool toned) {
  const Device::Program& program = For(material.shader, toned);
  device_.Use(program);
  // What this material does not set must not stay as the one before left it.
  for (const Device::Program::Uniform& uniform : program.uniforms) {
    if (uniform.unit > 0) {
      Texture* texture = material.GetTexture(uniform.name);
      device_.Bind(uniform.unit, (texture ? *texture : white).OnDevice(device_), material.wrap);
    } else if (uniform.numbers == 1) {
      device_.Set(uniform, Vector4(material.GetFloat(uniform.name)));
    } else if (uniform.numbers > 1) {
      device_.Set(uniform, material.GetVector(uniform.name));
    }
  }
  device_.Set(program, "worldToScreen", view.projection * view.toCamera);
  const Color& color = material.color;
  device_.Set(program, "materialColor", Vector4(color.r, color.g, color.b, color.a));
  device_.Set(program, "pictureArea", Vector4(material.textureScale, material.textureOffset));
}

}  // namespace engine
