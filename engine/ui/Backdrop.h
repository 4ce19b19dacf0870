// Fills the screen behind a dialog with what was there before: blurred, and under a veil of its colour.
#pragma once

#include "engine/draw/BlurredScreen.h"
#include "engine/ui/Element.h"

namespace engine {

class Backdrop : public Element {
 public:
  void ShowSameAs(const Backdrop& other) { screen_ = other.screen_; }

  void OnEnabled() override { screen_ = std::make_shared<BlurredScreen>(color); }
  void OnDisabled() override { screen_.reset(); }

  Color tint() const override { return {}; }  // the veil is in the picture
  Texture* texture() const override { return screen_.get(); }
  void BuildMesh(MeshBuilder& mesh) override { mesh.AddRect(Area(), {0, 0, 1, 1}); }

 private:
  std::shared_ptr<BlurredScreen> screen_;
};

}  // namespace engine
