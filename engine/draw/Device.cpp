#include "engine/draw/Device.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/draw/MeshBuilder.h"

namespace engine {
namespace {

Device* current = nullptr;
uint32_t number = 0;  // of the current device; 0 while there is none
uint32_t made = 0;

// Compiles files of content/shaders as one shader. Errors give line numbers in the last file.
GLuint Compile(GLenum kind, std::initializer_list<std::string> files, std::string_view defined = "") {
  std::string text = Concat("#version 300 es\nprecision highp float;\n", defined);
  for (const std::string& file : files) {
    const auto part = Content::Read(file);
    if (!part) {
      Log::Error(file, ": there is no such shader");
      return 0;
    }
    text += Concat("#line 1\n", *part);
  }
  const char* all = text.c_str();
  GLuint shader = glCreateShader(kind);
  glShaderSource(shader, 1, &all, nullptr);
  glCompileShader(shader);
  GLint worked = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &worked);
  if (worked) return shader;
  char why[1000] = "";
  glGetShaderInfoLog(shader, sizeof why, nullptr, why);
  Log::Error(*(files.end() - 1), ": ", why);
  glDeleteShader(shader);
  return 0;
}

int NumbersIn(GLenum type) {
  switch (type) {
    case GL_FLOAT:
    case GL_INT:
    case GL_BOOL:
      return 1;
    case GL_FLOAT_VEC2:
      return 2;
    case GL_FLOAT_VEC3:
      return 3;
    case GL_FLOAT_VEC4:
      return 4;
    default:
      return 0;
  }
}

// Links both shaders, and lists the program's uniforms. The program is empty if either shader is missing.
Device::Program Link(GLuint vertex, GLuint fragment, const std::string& file) {
  if (!vertex || !fragment) {
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    return {};
  }
  GLuint id = glCreateProgram();
  Device::Program program{{DeviceObject::Kind::Program, id}, {}};
  glAttachShader(id, vertex);
  glAttachShader(id, fragment);
  glLinkProgram(id);
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  GLint worked = 0;
  glGetProgramiv(id, GL_LINK_STATUS, &worked);
  if (!worked) {
    char why[1000] = "";
    glGetProgramInfoLog(id, sizeof why, nullptr, why);
    Log::Error(file, ": ", why);
    return {};
  }

  glUseProgram(id);
  GLint count = 0;
  glGetProgramiv(id, GL_ACTIVE_UNIFORMS, &count);
  int units = 1;  // 0 is the drawable's picture
  for (GLint i = 0; i < count; ++i) {
    char name[100];
    GLint size;
    GLenum type;
    glGetActiveUniform(id, static_cast<GLuint>(i), sizeof name, nullptr, &size, &type, name);
    Device::Program::Uniform uniform{name, glGetUniformLocation(id, name), NumbersIn(type), type == GL_INT};
    if (type == GL_SAMPLER_2D || type == GL_SAMPLER_2D_SHADOW) {
      uniform.unit = uniform.name == "picture" ? 0 : units++;
      glUniform1i(uniform.place, uniform.unit);
    }
    program.uniforms.push_back(std::move(uniform));
  }
  return program;
}

// Describes the layout of the vertices in the bound buffer.
void ArrangeVertices() {
  auto attribute = [](GLuint place, GLint parts, GLenum type, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, parts, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                          reinterpret_cast<const void*>(offset));
  };
  attribute(0, 3, GL_FLOAT, offsetof(Vertex, position));
  attribute(1, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
  for (GLuint i = 0; i < 4; ++i) attribute(2 + i, 2, GL_FLOAT, offsetof(Vertex, uv) + i * sizeof(Vector2));
  attribute(6, 3, GL_BYTE, offsetof(Vertex, tone));
  attribute(7, 1, GL_UNSIGNED_BYTE, offsetof(Vertex, tone) + offsetof(Tone, glow));
}

void ArrangeSolidVertices() {
  auto attribute = [](GLuint place, GLint parts, GLenum type, bool isShare, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, parts, type, isShare, sizeof(SolidVertex),
                          reinterpret_cast<const void*>(offset));
  };
  attribute(0, 3, GL_FLOAT, false, offsetof(SolidVertex, position));
  attribute(1, 3, GL_FLOAT, false, offsetof(SolidVertex, normal));
  attribute(2, 2, GL_FLOAT, false, offsetof(SolidVertex, uv));
  attribute(3, 4, GL_UNSIGNED_BYTE, true, offsetof(SolidVertex, color));
  attribute(4, 4, GL_UNSIGNED_BYTE, false, offsetof(SolidVertex, bones));
  attribute(5, 4, GL_UNSIGNED_BYTE, true, offsetof(SolidVertex, weights));
}

void ArrangeShapeVertices() {
  auto attribute = [](GLuint place, GLint parts, GLenum type, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, parts, type, type != GL_FLOAT, sizeof(ShapeVertex),
                          reinterpret_cast<const void*>(offset));
  };
  attribute(0, 3, GL_FLOAT, offsetof(ShapeVertex, position));
  attribute(1, 3, GL_BYTE, offsetof(ShapeVertex, normal));
  attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(ShapeVertex, color));
  attribute(3, 2, GL_UNSIGNED_SHORT, offsetof(ShapeVertex, uv));
}

void SetWrap(GLuint sampler, GLint wrap) {
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, wrap);
  glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
}

}  // namespace

DeviceObject::DeviceObject(Kind kind, uint32_t id) : kind_(kind), id_(id), device_(number) {}

DeviceObject::~DeviceObject() {
  if (!Lives()) return;
  if (kind_ == Kind::Texture) glDeleteTextures(1, &id_);
  if (kind_ == Kind::Target) glDeleteFramebuffers(1, &id_);
  if (kind_ == Kind::Program) glDeleteProgram(id_);
  if (kind_ == Kind::Solid) glDeleteVertexArrays(1, &id_);
}

bool DeviceObject::Lives() const {
  return id_ && device_ == number;
}

Device* Device::Current() {
  return current;
}

Device::Device() {
  current = this;
  number = ++made;
  auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  for (const char* software : {"llvmpipe", "softpipe", "SwiftShader"}) {
    isSoftware_ |= name && std::string_view(name).find(software) != std::string_view::npos;
  }

  glGenBuffers(1, &coverVertices_);
  glGenVertexArrays(1, &coverArrangement_);
  glBindVertexArray(coverArrangement_);
  glBindBuffer(GL_ARRAY_BUFFER, coverVertices_);
  ArrangeVertices();
  MeshBuilder cover;
  cover.AddRect({-1, -1, 2, 2}, {0, 0, 1, 1});
  auto& corners = cover.mesh().vertices;
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * sizeof(Vertex)), corners.data(),
               GL_STATIC_DRAW);

  glGenBuffers(1, &vertices_);
  glGenBuffers(1, &triangles_);
  glGenVertexArrays(1, &arrangement_);
  glBindVertexArray(arrangement_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangles_);
  ArrangeVertices();

  glGenSamplers(3, samplers_);
  SetWrap(samplers_[0], GL_CLAMP_TO_EDGE);
  SetWrap(samplers_[1], GL_REPEAT);
  SetWrap(samplers_[2], GL_MIRRORED_REPEAT);
  glGenSamplers(1, &depthSampler_);
  SetWrap(depthSampler_, GL_CLAMP_TO_EDGE);
  glSamplerParameteri(depthSampler_, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glSamplerParameteri(depthSampler_, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  glPolygonOffset(2, 4);

  glEnable(GL_BLEND);
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
}

Device::~Device() {
  if (current != this) return;  // its context is gone, and its ids now belong to the next device's objects
  glDeleteSamplers(3, samplers_);
  glDeleteSamplers(1, &depthSampler_);
  glDeleteVertexArrays(1, &arrangement_);
  glDeleteBuffers(1, &triangles_);
  glDeleteBuffers(1, &vertices_);
  glDeleteVertexArrays(1, &coverArrangement_);
  glDeleteBuffers(1, &coverVertices_);
  current = nullptr;
  number = 0;
}

DeviceObject Device::MakeTexture(int width, int height, Format format, int sizes) {
  GLuint id = 0;
  glGenTextures(1, &id);
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, id);
  sizes = std::min(sizes, static_cast<int>(std::bit_width(static_cast<unsigned>(std::max(width, height)))));
  static constexpr GLenum formats[] = {GL_RGBA8, GL_R8, GL_DEPTH_COMPONENT24};
  glTexStorage2D(GL_TEXTURE_2D, sizes, formats[static_cast<int>(format)], width, height);
  return {DeviceObject::Kind::Texture, id};
}

void Device::ChangeGreys(const DeviceObject& texture, const Area& area, const uint8_t* greys) {
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture.id());
  glTexSubImage2D(GL_TEXTURE_2D, 0, area.x, area.y, area.width, area.height, GL_RED, GL_UNSIGNED_BYTE, greys);
}

void Device::ChangeColors(const DeviceObject& texture, int size, const Area& area, const Color32* colors) {
  glActiveTexture(GL_TEXTURE0);
  glBindTexture(GL_TEXTURE_2D, texture.id());
  glTexSubImage2D(GL_TEXTURE_2D, size, area.x, area.y, area.width, area.height, GL_RGBA, GL_UNSIGNED_BYTE,
                  colors);
}

void Device::Bind(int unit, const DeviceObject& texture, Wrap wrap) {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, texture.id());
  glBindSampler(static_cast<GLuint>(unit), samplers_[static_cast<int>(wrap)]);
}

void Device::BindDepth(int unit, const DeviceObject& texture) {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, texture.id());
  glBindSampler(static_cast<GLuint>(unit), depthSampler_);
}

DeviceObject Device::MakeTarget(const DeviceObject& texture, int width, int height) {
  GLuint target = 0, depth = 0;
  glGenFramebuffers(1, &target);
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture.id(), 0);
  glGenRenderbuffers(1, &depth);
  glBindRenderbuffer(GL_RENDERBUFFER, depth);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8, width, height);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER, depth);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glDeleteRenderbuffers(1, &depth);  // only its name: it now belongs to the target
  return {DeviceObject::Kind::Target, target};
}

DeviceObject Device::MakeDepthTarget(const DeviceObject& texture) {
  GLuint target = 0;
  glGenFramebuffers(1, &target);
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture.id(), 0);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  return {DeviceObject::Kind::Target, target};
}

DeviceObject Device::MakeFineTarget(int width, int height, int samples) {
  GLuint target = 0, parts[2] = {};
  glGenFramebuffers(1, &target);
  glBindFramebuffer(GL_FRAMEBUFFER, target);
  glGenRenderbuffers(2, parts);
  for (auto [part, format, place] : {std::tuple(parts[0], GL_RGBA8, GL_COLOR_ATTACHMENT0),
                                     std::tuple(parts[1], GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT)}) {
    glBindRenderbuffer(GL_RENDERBUFFER, part);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, part);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glDeleteRenderbuffers(2, parts);  // only their names: they now belong to the target
  return {DeviceObject::Kind::Target, target};
}

void Device::DrawInto(const DeviceObject* target, const Rect& area) {
  glBindFramebuffer(GL_FRAMEBUFFER, target ? target->id() : 0);
  auto x = static_cast<GLint>(area.x), y = static_cast<GLint>(area.y);
  auto width = static_cast<GLsizei>(area.width), height = static_cast<GLsizei>(area.height);
  glViewport(x, y, width, height);
  glEnable(GL_SCISSOR_TEST);
  glScissor(x, y, width, height);
}

void Device::Limit(const Rect& part) {
  glScissor(static_cast<GLint>(part.x), static_cast<GLint>(part.y), static_cast<GLsizei>(part.width),
            static_cast<GLsizei>(part.height));
}

void Device::Clear(const Color* color, bool depthAndStencil) {
  Apply({});  // a state that masks colour or stencil would affect clearing, too
  glDepthMask(GL_TRUE);
  GLbitfield what = depthAndStencil ? GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT : 0;
  if (color) {
    glClearColor(color->r * color->a, color->g * color->a, color->b * color->a, color->a);
    what |= GL_COLOR_BUFFER_BIT;
  }
  glClear(what);
  glDepthMask(state_.depth);
}

void Device::CopyWindow(const Rect& from, const Rect& to) {
  auto pixel = [](float place) { return static_cast<GLint>(place); };
  Vector2 fromEnd = from.Max(), toEnd = to.Max();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
  glBlitFramebuffer(pixel(from.x), pixel(from.y), pixel(fromEnd.x), pixel(fromEnd.y), pixel(to.x),
                    pixel(to.y), pixel(toEnd.x), pixel(toEnd.y), GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

void Device::CopyFine(const DeviceObject& fine, const Rect& area) {
  auto width = static_cast<GLint>(area.width), height = static_cast<GLint>(area.height);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, fine.id());
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  constexpr GLenum all[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, 2, all);  // a phone then never writes it to memory
}

Picture Device::Read(const Rect& area) const {
  int width = static_cast<int>(area.width), height = static_cast<int>(area.height);
  std::vector<Color32> read(static_cast<size_t>(width) * height);
  glReadPixels(static_cast<GLint>(area.x), static_cast<GLint>(area.y), width, height, GL_RGBA,
               GL_UNSIGNED_BYTE, read.data());
  for (GLenum error; (error = glGetError());) Log::Error("OpenGL reports error ", error);

  Picture picture{width, height, {}};
  picture.pixels.reserve(read.size());
  for (int y = height; y-- > 0;) {
    for (int x = 0; x < width; ++x) {
      Color32 p = read[static_cast<size_t>(y) * width + x];
      auto divided = [&](int part) {
        return static_cast<uint8_t>(std::min((part * 255 + p.a / 2) / p.a, 255));
      };
      if (p.a && p.a < 255) p = {divided(p.r), divided(p.g), divided(p.b), p.a};
      picture.pixels.push_back(p);
    }
  }
  return picture;
}

Device::Program Device::MakeProgram(const std::string& shader, Corners corners) {
  const std::string kind = corners == Corners::Solid ? "shaders/Solid" : "shaders/Mesh",
                    file = Concat("shaders/", shader, ".glsl");
  return Link(
      Compile(GL_VERTEX_SHADER, {kind + ".vert"}),
      Compile(GL_FRAGMENT_SHADER, {kind + ".frag", file}, corners == Corners::Toned ? "#define TONED\n" : ""),
      file);
}

Device::Program Device::MakeProgram(const std::string& vertex, const std::string& fragment) {
  const std::string corners = Concat("shaders/", vertex, ".vert"),
                    points = Concat("shaders/", fragment, ".frag");
  return Link(Compile(GL_VERTEX_SHADER, {corners}), Compile(GL_FRAGMENT_SHADER, {points}),
              Concat(corners, " with ", points));
}

const Device::Program::Uniform* Device::Program::Find(std::string_view name) const {
  auto found = std::ranges::find(uniforms, name, &Uniform::name);
  return found == uniforms.end() ? nullptr : &*found;
}

void Device::Use(const Program& program) {
  glUseProgram(program.object.id());
}

void Device::Set(const Program::Uniform& uniform, const Vector4& value) {
  if (uniform.whole) return glUniform1i(uniform.place, static_cast<GLint>(value.x));
  if (uniform.numbers == 1) glUniform1fv(uniform.place, 1, &value.x);
  if (uniform.numbers == 2) glUniform2fv(uniform.place, 1, &value.x);
  if (uniform.numbers == 3) glUniform3fv(uniform.place, 1, &value.x);
  if (uniform.numbers == 4) glUniform4fv(uniform.place, 1, &value.x);
}

void Device::Set(const Program& program, std::string_view name, const Vector4& value) {
  if (auto* uniform = program.Find(name)) Set(*uniform, value);
}

void Device::Set(const Program& program, std::string_view name, std::span<const Matrix4> values) {
  auto* uniform = program.Find(name);
  if (uniform) {
    glUniformMatrix4fv(uniform->place, static_cast<GLsizei>(values.size()), GL_FALSE, &values.front()[0][0]);
  }
}

void Device::Upload(std::span<const Vertex> vertices, std::span<const uint32_t> triangles) {
  Fill(GL_ARRAY_BUFFER, vertexRoom_, vertices.data(), vertices.size_bytes());
  Fill(GL_ELEMENT_ARRAY_BUFFER, triangleRoom_, triangles.data(), triangles.size_bytes());
}

// Graphics hardware may still be reading the last frame, so new contents get new memory, and nothing has to
// wait. A software renderer has read the vertices when a draw call returns, and new memory would cost more
// than filling the old.
void Device::Fill(uint32_t buffer, size_t& room, const void* contents, size_t size) {
  if (isSoftware_ && size <= room) return glBufferSubData(buffer, 0, static_cast<GLsizeiptr>(size), contents);
  glBufferData(buffer, static_cast<GLsizeiptr>(size), contents, GL_STREAM_DRAW);
  room = size;
}

void Device::Draw(const DrawState& state, size_t first, size_t count) {
  Apply(state);
  glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                 reinterpret_cast<const void*>(first * sizeof(uint32_t)));
}

void Device::Cover(const DrawState& state) {
  Apply(state);
  glBindVertexArray(coverArrangement_);
  glDrawArrays(GL_TRIANGLE_FAN, 0, 4);
  glBindVertexArray(arrangement_);
}

DeviceObject Device::MakeSolid(const Solid& solid) {
  return Keep(solid.vertices.data(), std::span(solid.vertices).size_bytes(), solid.triangles,
              ArrangeSolidVertices);
}

DeviceObject Device::MakeShape(const Solid& solid) {
  const std::vector<ShapeVertex> vertices(solid.vertices.begin(), solid.vertices.end());
  return Keep(vertices.data(), std::span(vertices).size_bytes(), solid.triangles, ArrangeShapeVertices);
}

DeviceObject Device::Keep(const void* vertices, size_t vertexBytes, std::span<const uint32_t> triangles,
                          void (*arrange)()) {
  GLuint arrangement = 0, buffers[2] = {};
  glGenVertexArrays(1, &arrangement);
  glGenBuffers(2, buffers);
  glBindVertexArray(arrangement);
  glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertexBytes), vertices, GL_STATIC_DRAW);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(triangles.size_bytes()), triangles.data(),
               GL_STATIC_DRAW);
  arrange();
  glBindVertexArray(arrangement_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glDeleteBuffers(2, buffers);  // only their names: they now belong to the arrangement
  return {DeviceObject::Kind::Solid, arrangement};
}

void Device::Draw(const DrawState& state, const DeviceObject& solid, size_t first, size_t count) {
  glBindVertexArray(solid.id());
  Draw(state, first, count);
  glBindVertexArray(arrangement_);
}

void Device::Apply(const DrawState& state) {
  if (state == state_) return;
  if (state.blend != state_.blend) {
    (state.blend == Blend::None ? glDisable : glEnable)(GL_BLEND);
    switch (state.blend) {
      case Blend::Alpha:
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        break;
      case Blend::Add:
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
        break;
      case Blend::Multiply:
        glBlendFuncSeparate(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA, GL_ZERO, GL_ONE);
        break;
      case Blend::Erase:
        glBlendFunc(GL_ZERO, GL_ONE_MINUS_SRC_ALPHA);
        break;
      case Blend::None:
        break;
    }
  }
  if (state.stencil != state_.stencil) {
    static constexpr GLenum tests[] = {GL_ALWAYS, GL_EQUAL, GL_NOTEQUAL, GL_NEVER};
    static constexpr GLenum writes[] = {GL_KEEP, GL_REPLACE, GL_INCR, GL_DECR};
    if (state.stencil == Stencil{}) {
      glDisable(GL_STENCIL_TEST);
    } else {
      glEnable(GL_STENCIL_TEST);
      glStencilFunc(tests[static_cast<int>(state.stencil.test)], state.stencil.value, 0xff);
      glStencilOp(GL_KEEP, GL_KEEP, writes[static_cast<int>(state.stencil.write)]);
    }
  }
  if (state.depth != state_.depth) (state.depth ? glEnable : glDisable)(GL_DEPTH_TEST);
  if (state.writesDepth != state_.writesDepth || state.depth != state_.depth) {
    glDepthMask(state.depth && state.writesDepth);
  }
  if (state.oneSided != state_.oneSided) (state.oneSided ? glEnable : glDisable)(GL_CULL_FACE);
  if (state.setBack != state_.setBack) (state.setBack ? glEnable : glDisable)(GL_POLYGON_OFFSET_FILL);
  if (state.writesColor != state_.writesColor) {
    GLboolean on = state.writesColor;
    glColorMask(on, on, on, on);
  }
  state_ = state;
}

}  // namespace engine
