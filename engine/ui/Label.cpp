#include "engine/ui/Label.h"

#include "engine/draw/Glyphs.h"

namespace engine {

void Label::SetText(std::string to) {
  if (text == to) return;
  text = std::move(to);
  Redraw();
}

TextLayout Label::Layout() const {
  return {text, style, {Area(), align, verticalAlign, wrap, shrink, smallestSize}};
}

Texture* Label::texture() const {
  return Glyphs::texture();
}

Material& Label::UsualMaterial() const {
  return Glyphs::material();
}

void Label::BuildMesh(MeshBuilder& mesh) {
  Layout().Build(mesh);
}

}  // namespace engine
