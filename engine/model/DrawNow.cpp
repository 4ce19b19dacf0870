#include "engine/model/DrawNow.h"

#include "engine/draw/Programs.h"
#include "engine/scene/Object.h"

namespace engine {

void SpreadNow(RenderTexture& over, const Shape& shape, size_t part, const Material& material) {
  Device* device = Device::Current();
  Programs* programs = Programs::Current();
  if (!device || !programs) return;
  const Device::Program& program = programs->For("Spread", material.shader);
  if (!program.object.Lives()) return;
  over.DrawInto(*device);
  device->Use(program);
  for (const Device::Program::Uniform& uniform : program.uniforms) {
    programs->SetProperty(uniform, material, programs->white);
  }
  device->Set(program, "world", shape.transform().LocalToWorld());
  const Model::Mesh& mesh = *shape.Mesh();
  const Model::Part& drawn = mesh.parts[part];
  device->Draw({.blend = material.blend}, mesh.ShapeOnDevice(*device, shape.uvIndex), drawn.first,
               drawn.count);
  over.HasChanged();
}

void CoverNow(RenderTexture& texture, const Material& material) {
  Device* device = Device::Current();
  Programs* programs = Programs::Current();
  if (!device || !programs) return;
  Texture& picture = material.texture ? *material.texture : programs->white;
  texture.DrawInto(*device);
  programs->Use(material, View{});
  device->Bind(0, picture.OnDevice(*device), material.wrap);
  device->Cover({.blend = material.blend});
  texture.HasChanged();
}

}  // namespace engine
