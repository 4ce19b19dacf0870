// How something is drawn: by which shader, blended how, and with what values for the shader's properties.
//
// An asset, shared by all who refer to it: a value set here shows everywhere. A drawable that wants a value
// of its own asks for its own copy (Drawable::OwnMaterial). Setting a property that the shader does not have
// does nothing.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Assets.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Toning.h"

namespace engine {

enum class Blend : uint8_t { Alpha, Add, Multiply, None, Erase };  // Erase: takes away what is behind
enum class Wrap : uint8_t { Clamp, Repeat, Mirror };

struct Stencil {
  enum class Test : uint8_t { Always, Equal, NotEqual, Never };
  enum class Write : uint8_t { Keep, Replace, Increment, Decrement };

  Test test = Test::Always;  // against what is there
  Write write = Write::Keep;
  int value = 0;  // 0 to 255

  bool operator==(const Stencil&) const = default;
  FIELDS(test, write, value)
};

// What a shader's own properties are set to, by name. In content: {"_Brightness": 1.2, "_Glow": "#FFE58A",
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
  bool depth = false;       // hidden by what is nearer, and hides what is farther
  bool writesColor = true;  // off: only marks the stencil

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

  // 0, clear or none when it was never set, or as another kind of value.
  float GetFloat(std::string_view name) const { return Get<float>(name); }
  int GetInt(std::string_view name) const { return static_cast<int>(GetFloat(name)); }
  Color GetColor(std::string_view name) const;
  Vector4 GetVector(std::string_view name) const { return Get<Vector4>(name); }
  Texture* GetTexture(std::string_view name) const { return Get<Ref<Texture>>(name); }

  // What its properties say about hue, saturation and brightness, which every shader has.
  Toning tone() const;

  std::unique_ptr<Material> Copy() const;

  // All that it does to what is drawn with it: a row of bytes to compare. Materials and textures can be
  // written at any time, and don't say so.
  std::string Manner() const;

  // Whether it does not matter that a picture is only a part of the texture that it is drawn from.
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
