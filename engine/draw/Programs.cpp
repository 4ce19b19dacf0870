#include "engine/draw/Programs.h"

namespace engine {
namespace {

Programs* current = nullptr;

}  // namespace

Programs::Programs(Device& device) : device_(device) {
  current = this;
}

Programs::~Programs() {
  if (current == this) current = nullptr;
}

Programs* Programs::Current() {
  return current;
}

const Device::Program& Programs::For(const std::string& vertex, const std::string& fragment) {
  auto [place, isNew] = forShapes_.try_emplace({vertex, fragment});
  if (isNew) place->second = device_.MakeProgram(vertex, fragment);
  return place->second;
}

const Device::Program& Programs::For(const std::string& shader, Device::Corners corners) {
  auto [place, isNew] = made_.try_emplace({shader, corners});
  if (isNew) {
    place->second = device_.MakeProgram(shader, corners);
    if (!place->second.object.Lives()) place->second = device_.MakeProgram("Sprite", corners);
  }
  return place->second;
}

void Programs::SetProperty(const Device::Program::Uniform& uniform, const Material& material,
                           Texture& missing) {
  if (uniform.unit >= 0) {
    Texture* texture = material.GetTexture(uniform.name);
    device_.Bind(uniform.unit, (texture ? *texture : missing).OnDevice(device_), material.wrap);
  } else if (uniform.numbers == 1) {
    device_.Set(uniform, Vector4(material.GetFloat(uniform.name)));
  } else if (uniform.numbers > 1) {
    device_.Set(uniform, material.GetVector(uniform.name));
  }
}

void Programs::Use(const Material& material, const View& view, bool toned) {
  Use(material, view, toned ? Device::Corners::Toned : Device::Corners::Plain);
}

void Programs::UseForSolid(const Material& material, const View& view, std::span<const Matrix4> bones,
                           Vector3 lamp) {
  const Device::Program& program = Use(material, view, Device::Corners::Solid);
  device_.Set(program, "bones[0]", bones);
  device_.Set(program, "lamp", Vector4(lamp, 0));
  device_.Set(program, "eye", glm::inverse(view.toCamera)[3]);
}

const Device::Program& Programs::Use(const Material& material, const View& view, Device::Corners corners) {
  const Device::Program& program = For(material.shader, corners);
  device_.Use(program);
  // Uniforms that this material does not set must not keep the values of the one before.
  for (const Device::Program::Uniform& uniform : program.uniforms) {
    if (uniform.unit != 0) SetProperty(uniform, material, white);
  }
  device_.Set(program, "worldToScreen", view.projection * view.toCamera);
  const Color& color = material.color;
  device_.Set(program, "materialColor", Vector4(color.r, color.g, color.b, color.a));
  device_.Set(program, "pictureArea", Vector4(material.textureScale, material.textureOffset));
  return program;
}

}  // namespace engine
