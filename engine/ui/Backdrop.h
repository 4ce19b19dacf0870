// Fills the space behind a dialog with a blurred picture of the screen as it was before, under a translucent
// layer of the element's colour. It is centred on the screen, and may be smaller.
#pragma once

#include "engine/draw/BlurredScreen.h"
#include "engine/ui/Element.h"

namespace engine {

class Backdrop : public Element {
 public:
  void ShowSameAs(const Backdrop& other) { screen_ = other.screen_; }

  // Takes a new picture, after something behind the dialog has changed.
  void TakeAnew() {
    if (screen_) OnEnabled();
  }

  void OnEnabled() override { screen_ = std::make_shared<BlurredScreen>(color); }
  void OnDisabled() override { screen_.reset(); }

  Color tint() const override { return {}; }  // the picture already contains the colour
  Texture* texture() const override { return screen_.get(); }
  void BuildMesh(MeshBuilder& mesh) override {
    const Rect area = Area();
    const Vector2 part = glm::min(Vector2(area.width, area.height) / Screen::Size(), 1.0f);
    mesh.AddRect(area, {(1 - part.x) / 2, (1 - part.y) / 2, part.x, part.y});
  }

 private:
  std::shared_ptr<BlurredScreen> screen_;
};

}  // namespace engine
