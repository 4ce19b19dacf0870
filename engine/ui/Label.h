// Shows a text in its rectangle.
//
// In content the style's fields are written directly in the label, so "color" is the colour of the letters.
// The tint that every drawable has can only be set by code.
#pragma once

#include "engine/base/AuthoredText.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Element.h"

namespace engine {

class Label : public Element {
 public:
  // Authored fields. Once the label is shown, change the text through SetText, and call Redraw after any
  // other change.
  AuthoredText text;
  TextStyle style;
  Align align = Align::Center;
  VerticalAlign verticalAlign = VerticalAlign::Middle;
  bool wrap = true;    // false: lines end only at line breaks in the text
  bool shrink = true;  // reduces the size until the text fits into the rectangle
  float smallestSize = 8;

  Label() { catchesTouches = false; }  // its rectangle mostly overlaps other elements

  void SetText(std::string to);

  // Sets another colour for outline and shadow, such as that of a disabled button. Absent: the label's own.
  void Wear(std::optional<Color> outline);

  TextLayout Layout() const;  // the current layout, in local units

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
