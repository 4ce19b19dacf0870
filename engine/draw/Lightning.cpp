#include "engine/draw/Lightning.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/draw/Strip.h"
#include "engine/scene/Object.h"

namespace engine {

void Lightning::OnEnabled() {
  seed_ = Random::Looks().Next();
  shape_ = 0;
  Redraw();
}

void Lightning::OnSettled() {
  shape_ += restlessness * Clock::FrameTime();
  auto whole = static_cast<uint64_t>(shape_);
  seed_ += whole;
  shape_ -= static_cast<float>(whole);
  Redraw();
}

// The result depends only on shape, strand and kink, so that nothing needs to be stored.
float Lightning::Swerve(int strand, int kink) const {
  auto of = [&](uint64_t shape) {
    Random random(shape * 1009 + static_cast<uint64_t>(strand * 211 + kink));
    return random.Range(-1.0f, 1.0f);
  };
  return Lerp(of(seed_), of(seed_ + 1), shape_);
}

void Lightning::BuildMesh(MeshBuilder& mesh) {
  if (!source || !destination) return;
  Vector2 from(transform().ToLocal(source->Position())), to(transform().ToLocal(destination->Position()));
  float length = glm::distance(from, to);
  if (length <= 0 || kinkEvery <= 0) return;
  Vector2 way = (to - from) / length, side{-way.y, way.x};

  constexpr int mostKinks = 64;
  float distance = std::max(kinkEvery, length / mostKinks);
  std::vector<StripPoint> points;
  for (int strand = 0; strand < strands; ++strand) {
    float thickness = width / static_cast<float>(strand + 1);
    points.clear();
    for (int kink = 0; static_cast<float>(kink) * distance < length; ++kink) {
      float at = static_cast<float>(kink) * distance;
      float room = std::min(1.0f, std::min(at, length - at) / distance);  // so that the line meets both ends
      Vector2 place = from + way * at + side * (swerve * room * Swerve(strand, kink));
      points.push_back({place, thickness * Lerp(0.3f, 1.0f, room), colorOverLength.At(at / length)});
    }
    points.push_back({to, thickness * 0.3f, colorOverLength.At(1)});
    AddStrip(mesh, points, sprite ? sprite->Uv() : Rect{0, 0, 1, 1}, {.glow = uint8_t(additive ? 255 : 0)});
  }
}

}  // namespace engine
