// The graphics hardware, reduced to the few operations of OpenGL ES 3.0 that this engine needs. The renderer
// owns the only device. In a run without a screen there is none.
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

// The state in which triangles are drawn, apart from shader and texture.
struct DrawState {
  Blend blend = Blend::Alpha;
  Stencil stencil;
  bool depth = false;
  bool writesColor = true;
  bool writesDepth = true;  // only matters if depth is on
  bool oneSided = false;    // invisible from behind
  bool setBack = false;     // drawn slightly farther away, so that surfaces don't cast shadows on themselves

  bool operator==(const DrawState&) const = default;
};

class Device {
 public:
  Device();  // for the context that is current
  Device(const Device&) = delete;
  ~Device();

  static Device* Current();

  // Whether the processor does all the drawing, without graphics hardware.
  bool isSoftware() const { return isSoftware_; }

  // Textures. They have room for several sizes of their picture (mipmaps), each half of the one before. Rows
  // go from the bottom up; colours are premultiplied by their alpha.
  enum class Format : uint8_t { Color, Grey, Depth };
  struct Area {
    int x, y, width, height;
  };
  DeviceObject MakeTexture(int width, int height, Format format, int sizes);
  void ChangeGreys(const DeviceObject& texture, const Area& area, const uint8_t* greys);
  void ChangeColors(const DeviceObject& texture, int size, const Area& area, const Color32* colors);
  void Bind(int unit, const DeviceObject& texture, Wrap wrap);
  void BindDepth(int unit, const DeviceObject& texture);  // for a shader that compares depths

  // Targets for drawing: a texture, with its own depth and stencil; a texture that receives only the depths;
  // or a fine target without a texture, with several samples per pixel, for CopyFine. Null is the window.
  DeviceObject MakeTarget(const DeviceObject& texture, int width, int height);
  DeviceObject MakeDepthTarget(const DeviceObject& texture);
  DeviceObject MakeFineTarget(int width, int height, int samples);
  void DrawInto(const DeviceObject* target, const Rect& area);
  void Limit(const Rect& part);  // only this part of the area changes, until the next DrawInto
  void Clear(const Color* color, bool depthAndStencil = true);
  void CopyWindow(const Rect& from, const Rect& to);  // copies a part of it to the current target, stretched
  void CopyFine(const DeviceObject& fine, const Rect& area);  // to the current target; the fine one is lost
  Picture Read(const Rect& area) const;                       // of the current target

  // Programs. A file in content/shaders contains the fragment shader; see Sprite.glsl there.
  struct Program {
    struct Uniform {
      std::string name;
      int place;
      int numbers = 0;     // how many it takes, 1 to 4
      bool whole = false;  // takes an integer
      int unit = -1;       // only for a texture
    };

    DeviceObject object;
    std::vector<Uniform> uniforms;

    const Uniform* Find(std::string_view name) const;  // null if the shader has no such name
  };
  enum class Corners : uint8_t { Plain, Toned, Solid };  // the kind of vertices that a program takes
  Program MakeProgram(const std::string& shader, Corners corners);
  // For shapes the files contain complete shaders: VERTEX.vert and FRAGMENT.frag.
  Program MakeProgram(const std::string& vertex, const std::string& fragment);
  void Use(const Program& program);
  void Set(const Program::Uniform& uniform, const Vector4& value);  // only as many numbers as it takes
  // Does nothing where the shader has no such name.
  void Set(const Program& program, std::string_view name, const Vector4& value);
  void Set(const Program& program, std::string_view name, const Matrix4& value) {
    Set(program, name, std::span(&value, 1));
  }
  void Set(const Program& program, std::string_view name, std::span<const Matrix4> values);

  // Drawing: Upload puts all triangles of a frame into one buffer, and Draw draws parts of it.
  void Upload(std::span<const Vertex> vertices, std::span<const uint32_t> triangles);
  void Draw(const DrawState& state, size_t first, size_t count);
  void Cover(const DrawState& state);  // draws a whole picture over the whole area, from -1 to 1

  // Solids stay on the device. Draw can draw parts of them, too.
  DeviceObject MakeSolid(const Solid& solid);
  DeviceObject MakeShape(const Solid& solid);  // without bones, in half the memory: see ShapeVertex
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
