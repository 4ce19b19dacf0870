// Each axis swings from one side to the other and back. How far it swings depends only on the shake's number,
// so that a replayed game shakes in the same way.
#include "engine/draw/CameraShaker.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/scene/Object.h"
#include "engine/scene/Screen.h"

namespace engine {
namespace {

Static<std::vector<CameraShaker*>> active;

// A pseudo-random number from 0 to 1.
float Chance(uint32_t shake, uint32_t axis, uint32_t swing) {
  uint32_t mixed = (shake * 6 + axis) * 0x9E3779B9u ^ swing * 0x85EBCA6Bu;
  mixed = (mixed ^ mixed >> 16) * 0x7FEB352Du;
  mixed = (mixed ^ mixed >> 15) * 0x846CA68Bu;
  return static_cast<float>(mixed >> 8) / (1 << 24);
}

// The position of one end of a swing, from -1 to 1.
float End(uint32_t shake, uint32_t axis, uint32_t swing) {
  bool other = swing % 2 != (Chance(shake, axis, 0) < 0.5f);
  float far = LerpUnclamped(0.5f, 1.0f, Chance(shake, axis, swing + 1));
  return other ? far : -far;
}

// The axes are out of step, so that the path is round and not a line.
float Swing(uint32_t shake, uint32_t axis, float swings) {
  swings += static_cast<float>(axis) / 2;
  float whole = std::floor(swings), t = swings - whole;
  auto swing = static_cast<uint32_t>(whole);
  return LerpUnclamped(End(shake, axis, swing), End(shake, axis, swing + 1), t * t * (3 - 2 * t));
}

float Strength(const CameraShaker::Shake& shake, float time) {
  if (time < shake.fadeInTime) return time / shake.fadeInTime;
  return 1 - InverseLerp(0, shake.fadeOutTime, time - shake.fadeInTime);
}

// The scale at which the shake shows nothing beyond the scenery. The offset is in half screens.
float Enlarged(Vector2 offset) {
  if (Screen::hasSides()) return 1;                                 // the sides are no scenery
  Vector2 left = Screen::most / Screen::Size() - glm::abs(offset);  // what remains of the scenery
  return 1 / std::clamp(std::min(left.x, left.y), 0.5f, 1.0f);
}

}  // namespace

void CameraShaker::Start(const Shake& shake) {
  if (shake.magnitude != 0) running_.push_back({shake, ++started_});
}

void CameraShaker::OnEnabled() {
  active->push_back(this);
}

void CameraShaker::OnDisabled() {
  std::erase(*active, this);
  running_.clear();
}

void CameraShaker::OnFrame() {
  for (Running& one : running_) one.time += Clock::FrameTime();
  std::erase_if(running_,
                [](const Running& one) { return one.time >= one.shake.fadeInTime + one.shake.fadeOutTime; });
}

View CameraShaker::Shaken(View view) {
  Vector3 offset{0}, angles{0};
  for (CameraShaker* shaker : *active) {
    Vector3 unit = glm::abs(shaker->transform().WorldScale());
    for (auto& [shake, number, time] : shaker->running_) {
      float strength = shake.magnitude * Strength(shake, time);
      for (int axis = 0; axis < 3; ++axis) {
        auto place = static_cast<uint32_t>(axis);
        float swings = time * shake.roughness;
        offset[axis] += shake.posInfluence[axis] * unit[axis] * strength * Swing(number, place, swings);
        angles[axis] += shake.rotInfluence[axis] * strength * Swing(number, place + 3, swings);
      }
    }
  }
  if (offset == Vector3(0) && angles == Vector3(0)) return view;

  view.toCamera = glm::translate(glm::mat4_cast(FromEuler(angles)), offset) * view.toCamera;
  bool perspective = view.projection[3][3] == 0;
  if (!perspective) {
    float larger = Enlarged({offset.x * view.projection[0][0], offset.y * view.projection[1][1]});
    view.projection = glm::scale(Matrix4(1), {larger, larger, 1}) * view.projection;
  }
  return view;
}

}  // namespace engine
