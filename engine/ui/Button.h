// A button. It shrinks under the finger, springs back, and runs its calls when it is clicked.
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerEvents.h"

namespace engine {

class Button : public Component,
               public PointerDownHandler,
               public PointerUpHandler,
               public PointerClickHandler {
 public:
  struct Look {
    Ref<Sprite> sprite;  // null: the image's own
    Color tint;
    std::optional<Color> outline;  // of the label; absent: the label's own

    FIELDS(sprite, tint, outline)
  };

  bool interactable = true;
  CallList onClick;

  Ref<Image> image;  // shows the looks below; null: the image on the same object
  Ref<Label> label;  // shows their outline; may be null
  Look pressed, disabled;
  float pressedScale = 0.92f;

  // How far it is pressed over time: 1 is fully pressed; below 0 it is larger than usual.
  Curve press{{{0, 0, 0, 22}, {0.07f, 1, 0, 0}}};
  Curve release{{{0, 1, 0, -30}, {0.08f, -0.625f, 0, 0}, {0.18f, 0, 0, 0}}};

  void SetInteractable(bool to);

  void OnEnabled() override;
  void OnLateFrame() override;  // after animations, which may also scale it
  void OnDisabled() override;

  void OnPointerDown(const PointerEvent&) override;
  void OnPointerUp(const PointerEvent&) override;
  void OnPointerClick(const PointerEvent&) override;

  HANDLERS(SetInteractable)
  FIELDS(interactable, onClick, image, label, pressed, disabled, pressedScale, press, release)

 private:
  enum class Phase { Resting, GoingDown, ComingUp };

  bool held_ = false;
  Phase phase_ = Phase::Resting;
  float time_ = 0;               // in the phase
  float depth_ = 0, from_ = 0;   // now, and when it was pressed
  Vector3 own_{1}, written_{1};  // the scale without and with the effect of pressing

  void Enter(Phase phase);
  void SetDepth(float depth);
  void ShowLook();
};

}  // namespace engine
