// Shows a text in its rectangle.
//
// In content the style's fields stand directly in the label, so "color" is that of the letters; the tint that
// every drawable has is only for code.
#pragma once

#include "engine/base/AuthoredText.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Element.h"

namespace engine {

class Label : public Element {
 public:
  // As authored. Once it is shown, change the text through SetText, and call Redraw after changing the
  // others.
  AuthoredText text;
  TextStyle style;
  Align align = Align::Center;
  VerticalAlign verticalAlign = VerticalAlign::Middle;
  bool wrap = true;    // else lines end only where the text says so
  bool shrink = true;  // until it fits into the rectangle
  float smallestSize = 8;

  Label() { catchesTouches = false; }  // its rectangle mostly lies over others

  void SetText(std::string to);

  // Another outline and shadow for the time being: those of a button that can't be pressed. None: its own.
  void Wear(std::optional<Color> outline);

  TextLayout Layout() const;  // as it is now, in its own units

  Texture* texture() const override;
  void BuildMesh(MeshBuilder& mesh) override;

  template <class Visitor>
  void VisitFields(Visitor& visit) {
    FIELDS_EACH(visible, material, catchesTouches, text)
    style.VisitFields(visit);
    FIELDS_EACH(align, verticalAlign, wrap, shrink, smallestSize)
  }

 protected:
  Material& UsualMaterial() const override;

 private:
  std::optional<Color> worn_;
};

}  // namespace engine
