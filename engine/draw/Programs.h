// The shaders on the device. Each is made when it is first used.
#pragma once

#include <map>

#include "engine/draw/Device.h"
#include "engine/draw/View.h"

namespace engine {

class Programs {
 public:
  Texture white{Picture{1, 1, {Color32{}}}};  // for drawables without a picture

  explicit Programs(Device& device);
  Programs(const Programs&) = delete;
  ~Programs();

  static Programs* Current();  // the renderer's; null in a run without a screen

  // Draws with the material's shader and all its properties from now on. Tones cost a tenth more, so pass
  // toned only where there are some.
  void Use(const Material& material, const View& view, bool toned = false);

  // The same for solids, with their bones in world space. The light comes from lamp.
  void UseForSolid(const Material& material, const View& view, std::span<const Matrix4> bones, Vector3 lamp);

  // For shapes: the program of VERTEX.vert and FRAGMENT.frag. The caller sets all its uniforms. If the
  // program has a mistake, its object is empty.
  const Device::Program& For(const std::string& vertex, const std::string& fragment);

  // Sets a uniform of the program in use to the material's value; if it has none, to 0 or to the texture that
  // is passed as missing.
  void SetProperty(const Device::Program::Uniform& uniform, const Material& material, Texture& missing);

 private:
  Device& device_;
  std::map<std::pair<std::string, std::string>, Device::Program> forShapes_;
  std::map<std::pair<std::string, Device::Corners>, Device::Program> made_;  // by shader

  const Device::Program& For(const std::string& shader, Device::Corners corners);
  const Device::Program& Use(const Material& material, const View& view, Device::Corners corners);
};

}  // namespace engine
