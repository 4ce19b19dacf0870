// How something is drawn: the shader, the blending, and the values of the shader's properties.
//
// Materials are shared assets: a value that is set here affects everything drawn with the material. To change
// a value for one drawable, use its own copy (Drawable::OwnMaterial). Setting a property that the shader does
// not have does nothing.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Assets.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Toning.h"

namespace engine {

enum class Blend : uint8_t { Alpha, Add, Multiply, None, Erase };  // Erase: removes what lies behind
enum class Wrap : uint8_t { Clamp, Repeat, Mirror };

struct Stencil {
  enum class Test : uint8_t { Always, Equal, NotEqual, Never };
  enum class Write : uint8_t { Keep, Replace, Increment, Decrement };

  Test test = Test::Always;  // against the present value
  Write write = Write::Keep;
  int value = 0;  // 0 to 255

  bool operator==(const Stencil&) const = default;
  FIELDS(test, write, value)
};

// The values of a shader's own properties, by name. In content: {"_Brightness": 1.2, "_Glow": "#FFE58A",
// "_Noise": "effects/noise"}, with four numbers or a colour for a vector, and a picture's name for a texture.
class Properties {
 public:
  using Value = std::variant<float, Vector4, Ref<Texture>>;

  std::map<std::string, Value, std::less<>> values;

  void ReadStored(const Json& stored, FieldReader& reader);
  FIELDS()
};

class Material : public Asset {
 public:
  std::string shader = "Sprite";
  Blend blend = Blend::Alpha;
  Wrap wrap = Wrap::Clamp;
  Stencil stencil;
  bool depth = false;       // hidden by nearer shapes, and hides farther ones
  bool writesColor = true;  // false: only writes the stencil

  Color color;           // multiplied with everything drawn with it
  Ref<Texture> texture;  // instead of the drawable's own
  Vector2 textureScale{1};
  Vector2 textureOffset{0};
  Properties properties;

  void SetFloat(std::string_view name, float value) { Set(name, value); }
  void SetInt(std::string_view name, int value) { Set(name, static_cast<float>(value)); }
  void SetColor(std::string_view name, const Color& value) {
    Set(name, Vector4(value.r, value.g, value.b, value.a));
  }
  void SetVector(std::string_view name, const Vector4& value) { Set(name, value); }
  void SetTexture(std::string_view name, Texture* value) { Set(name, Ref<Texture>(value)); }

  // These return 0, a clear colour or null if the property was never set, or has another type.
  float GetFloat(std::string_view name) const { return Get<float>(name); }
  int GetInt(std::string_view name) const { return static_cast<int>(GetFloat(name)); }
  Color GetColor(std::string_view name) const;
  Vector4 GetVector(std::string_view name) const { return Get<Vector4>(name); }
  Texture* GetTexture(std::string_view name) const { return Get<Ref<Texture>>(name); }

  // The hue, saturation and brightness from its properties, which every shader supports.
  Toning tone() const;

  std::unique_ptr<Material> Copy() const;

  // All values that affect drawing, as bytes for a comparison: materials and textures can be changed at any
  // time, without notification.
  std::string Manner() const;

  // Whether it can draw a picture that is only a part of its texture.
  bool TakesPartOfTexture() const {
    return shader == "Sprite" && wrap == Wrap::Clamp && textureScale == Vector2(1) &&
           textureOffset == Vector2(0);
  }

  FIELDS(shader, blend, wrap, stencil, depth, writesColor, color, texture, textureScale, textureOffset,
         properties)

 private:
  void Set(std::string_view name, const Properties::Value& value);

  template <class T>
  T Get(std::string_view name) const {
    auto found = properties.values.find(name);
    if (found == properties.values.end()) return T{};
    auto* value = std::get_if<T>(&found->second);
    return value ? *value : T{};
  }
};

}  // namespace engine
