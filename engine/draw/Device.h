// The graphics hardware, behind the few operations that this engine needs of OpenGL ES 3.0. The renderer owns
// the one device; none exists in a run without a screen.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/DeviceObject.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Solid.h"

namespace engine {

// Everything but shader and texture that a batch of triangles is drawn by.
struct DrawState {
  Blend blend = Blend::Alpha;
  Stencil stencil;
  bool depth = false;
  bool writesColor = true;
  bool writesDepth = true;  // where it minds depth at all
  bool oneSided = false;    // not seen from behind
  bool setBack = false;     // counts as a little farther than it is, or what a lamp sees would shade itself

  bool operator==(const DrawState&) const = default;
};

class Device {
 public:
  Device();  // for the context that is current
  Device(const Device&) = delete;
  ~Device();

  static Device* Current();

  // Whether the processor does all the work, for want of graphics hardware.
  bool isSoftware() const { return isSoftware_; }

  // Textures, with room for so many sizes of their picture, each half of the one before. Rows go from the
  // bottom up; colours are multiplied by their alpha.
  enum class Format : uint8_t { Color, Grey, Depth };
  struct Area {
    int x, y, width, height;
  };
  DeviceObject MakeTexture(int width, int height, Format format, int sizes);
  void ChangeGreys(const DeviceObject& texture, const Area& area, const uint8_t* greys);
  void ChangeColors(const DeviceObject& texture, int size, const Area& area, const Color32* colors);
  void Bind(int unit, const DeviceObject& texture, Wrap wrap);
  void BindDepth(int unit, const DeviceObject& texture);  // for a shader that compares with it

  // Where drawing goes: a texture, with depth and stencil of its own, or the window. Or a texture that gets
  // the depths alone; or none, with so many samples of each pixel, to be copied from there.
  DeviceObject MakeTarget(const DeviceObject& texture, int width, int height);
  DeviceObject MakeDepthTarget(const DeviceObject& texture);
  DeviceObject MakeFineTarget(int width, int height, int samples);
  void DrawInto(const DeviceObject* target, const Rect& area);
  void Limit(const Rect& part);  // only that part of the area changes, until drawing goes elsewhere
  void Clear(const Color* color, bool depthAndStencil = true);
  void CopyWindow(const Rect& from, const Rect& to);  // a part of it into the current target, stretched
  void CopyFine(const DeviceObject& fine, const Rect& area);  // into the current target; the fine one forgets
  Picture Read(const Rect& area) const;                       // of the current target

  // Programs. A file of content/shaders is the fragment's half; see Sprite.glsl there.
  struct Program {
    struct Uniform {
      std::string name;
      int place;
      int numbers = 0;     // that it takes, 1 to 4
      bool whole = false;  // they are whole ones
      int unit = -1;       // of a texture
    };

    DeviceObject object;
    std::vector<Uniform> uniforms;

    const Uniform* Find(std::string_view name) const;  // none when the shader has no such name
  };
  enum class Corners : uint8_t { Plain, Toned, Solid };  // that it is for
  Program MakeProgram(const std::string& shader, Corners corners);
  // For shapes both halves are files, as OpenGL has them: VERTEX.vert and FRAGMENT.frag.
  Program MakeProgram(const std::string& vertex, const std::string& fragment);
  void Use(const Program& program);
  void Set(const Program::Uniform& uniform, const Vector4& value);  // as many of its numbers as it takes
  // Does nothing where the shader has no such name.
  void Set(const Program& program, std::string_view name, const Vector4& value);
  void Set(const Program& program, std::string_view name, const Matrix4& value) {
    Set(program, name, std::span(&value, 1));
  }
  void Set(const Program& program, std::string_view name, std::span<const Matrix4> values);

  // Drawing: all triangles of a frame go into one buffer, and are drawn from it in parts.
  void Upload(std::span<const Vertex> vertices, std::span<const uint32_t> triangles);
  void Draw(const DrawState& state, size_t first, size_t count);
  void Cover(const DrawState& state);  // the whole area, from -1 to 1, with a whole picture

  // Solid things stay on the device, and are drawn in parts, too.
  DeviceObject MakeSolid(const Solid& solid);
  DeviceObject MakeShape(const Solid& solid);  // without bones, and half as large: see ShapeVertex
  void Draw(const DrawState& state, const DeviceObject& solid, size_t first, size_t count);

 private:
  uint32_t vertices_ = 0, triangles_ = 0, arrangement_ = 0;
  size_t vertexRoom_ = 0, triangleRoom_ = 0;  // bytes
  uint32_t coverVertices_ = 0, coverArrangement_ = 0;
  uint32_t samplers_[3] = {}, depthSampler_ = 0;
  DrawState state_;
  bool isSoftware_ = false;

  void Fill(uint32_t buffer, size_t& room, const void* contents, size_t size);
  void Apply(const DrawState& state);
  DeviceObject Keep(const void* vertices, size_t vertexBytes, std::span<const uint32_t> triangles,
                    void (*arrange)());
};

}  // namespace engine
