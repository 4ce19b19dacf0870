// How something is drawn: by which shader, blended how, and with what values for the shader's named
// properties.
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

namespace engine {

enum class Blend : uint8_t { Alpha, Add, Multiply, None };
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

  void SetFloat(std::string_view name, float value);
  void SetInt(std::string_view name, int value);
  void SetColor(std::string_view name, Color value);
  void SetVector(std::string_view name, Vector4 value);
  void SetTexture(std::string_view name, Texture* value);

  // 0, white or none when nobody has set it.
  float GetFloat(std::string_view name) const;
  int GetInt(std::string_view name) const;
  Color GetColor(std::string_view name) const;
  Vector4 GetVector(std::string_view name) const;
  Texture* GetTexture(std::string_view name) const;

  using Value = std::variant<float, int, Vector4, Ref<Texture>>;
  const std::map<std::string, Value, std::less<>>& properties() const { return properties_; }

  std::unique_ptr<Material> Copy() const;

  FIELDS(shader, blend, wrap, stencil, depth, writesColor, color, texture, textureScale, textureOffset)

 private:
  std::map<std::string, Value, std::less<>> properties_;
};

}  // namespace engine
