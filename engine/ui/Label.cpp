#include "engine/ui/Label.h"

#include "engine/draw/Glyphs.h"

namespace engine {

void Label::SetText(std::string to) {
  if (text == to) return;
  text = std::move(to);
  Redraw();
}

void Label::Wear(std::optional<Color> outline) {
  if (worn_ == outline) return;
  worn_ = outline;
  Redraw();
}

TextLayout Label::Layout() const {
  TextStyle shown = style;
  if (worn_) {
    shown.outlineColor = *worn_;
    shown.shadowColor = {worn_->r, worn_->g, worn_->b, style.shadowColor.a};
  }
  return {text, shown, {Area(), align, verticalAlign, wrap, shrink, smallestSize}};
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
