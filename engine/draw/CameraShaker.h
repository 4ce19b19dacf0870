// Shakes only the picture on the screen: neither the camera nor any object moves. So touches hit what they
// aim at, and afterwards everything is exactly where it was.
//
// Shakes are measured in the units of this object: on a board, in cells. They end when it becomes inactive.
#pragma once

#include "engine/draw/View.h"
#include "engine/scene/Component.h"

namespace engine {

class CameraShaker : public Component {
 public:
  struct Shake {
    float magnitude = 1;
    float roughness = 0;                       // swings a second
    float fadeInTime = 0, fadeOutTime = 0;     // one after the other; then the shake ends
    Vector3 posInfluence{0}, rotInfluence{0};  // times the magnitude: units, and degrees
  };

  void Start(const Shake& shake);  // several can run at once

  // The view with all current shakes.
  static View Shaken(View view);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

  FIELDS()

 private:
  struct Running {
    Shake shake;
    uint32_t number;
    float time = 0;
  };
  std::vector<Running> running_;
  uint32_t started_ = 0;
};

}  // namespace engine
