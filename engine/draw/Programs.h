// The shaders on the device, each made when it is drawn with for the first time.
#pragma once

#include <map>

#include "engine/draw/Device.h"
#include "engine/draw/View.h"

namespace engine {

class Programs {
 public:
  Texture white{Picture{1, 1, {Color32{}}}};  // for what has no picture

  explicit Programs(Device& device);
  Programs(const Programs&) = delete;
  ~Programs();

  static Programs* Current();  // the renderer's; none in a run without a screen

  // Makes the material's shader the one that draws, with all its properties. Tones cost a tenth more, so it
  // minds them only where there are some.
  void Use(const Material& material, const View& view, bool toned = false);

  // The same for what is solid, with its bones in the world; it is lit from there.
  void UseForSolid(const Material& material, const View& view, std::span<const Matrix4> bones, Vector3 lamp);

  // For shapes: from VERTEX.vert and FRAGMENT.frag, and whoever asks sets all of it. It has no object when
  // there is something wrong with it.
  const Device::Program& For(const std::string& vertex, const std::string& fragment);

  // What the program in use gets of that name from a material: 0, or another texture, where there is nothing.
  void SetProperty(const Device::Program::Uniform& uniform, const Material& material, Texture& missing);

 private:
  Device& device_;
  std::map<std::pair<std::string, std::string>, Device::Program> forShapes_;
  std::map<std::pair<std::string, Device::Corners>, Device::Program> made_;  // by shader

  const Device::Program& For(const std::string& shader, Device::Corners corners);
  const Device::Program& Use(const Material& material, const View& view, Device::Corners corners);
};

}  // namespace engine
