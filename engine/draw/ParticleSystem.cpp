// Each frame has three steps: existing particles fly on, new ones are added, and those that have ended are
// removed. A new particle starts at its own moment within the frame, from where the source was at that
// moment, so that a fast source leaves no gaps.
#include "engine/draw/ParticleSystem.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

namespace engine {

void ParticleSystem::OnEnabled() {
  Clear();
  time_ = -delay;
  nextOfFlow_ = 0;
  nextBurst_ = 0;
}

void ParticleSystem::Clear() {
  particles_.clear();
  last_.reset();
  Redraw();
}

bool ParticleSystem::IsAlive() const {
  if (enabled() && (WillEmit() || !particles_.empty())) return true;
  for (Object* child : object().children()) {
    auto* below = child->Get<ParticleSystem>();
    if (below && below->enabled() && below->IsAlive()) return true;
  }
  return false;
}

bool ParticleSystem::WillEmit() const {
  return emits && (loop || nextBurst_ < bursts.size() || (rate > 0 && nextOfFlow_ < duration));
}

void ParticleSystem::OnSettled() {
  if (particles_.empty() && !WillEmit() && !last_) return;
  Plane now(transform().LocalToWorld());
  Vector2 down{0, -gravity};
  down = staysBehind ? down * now.Scale() : now.Back().Turn(down) * now.Scale();

  float time = last_ ? Clock::FrameTime() : 0;  // the first frame must show the start
  Step step(time, drag, down);
  for (Particle& particle : particles_) step.Move(particle);
  Emit(now, time, down);
  std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
  last_ = now;
  Redraw();
  if (particles_.empty() && !WillEmit()) last_.reset();
}

void ParticleSystem::Emit(const Plane& now, float step, Vector2 gravity) {
  time_ += step;
  EmitCycle(now, step, gravity);
  while (loop && duration > 0 && time_ >= duration) {
    time_ -= duration;
    nextOfFlow_ -= duration;
    nextBurst_ = 0;
    EmitCycle(now, step, gravity);
  }
}

void ParticleSystem::EmitCycle(const Plane& now, float step, Vector2 gravity) {
  Random& random = Random::Looks();
  auto add = [&](float moment, float share) {
    float age = std::min(time_ - moment, step);
    Add(last_ && step ? Lerp(now, *last_, age / step) : now, share, age, gravity);
  };
  for (; nextBurst_ < bursts.size() && bursts[nextBurst_].time <= time_; ++nextBurst_) {
    const Burst& burst = bursts[nextBurst_];
    int count = emits ? static_cast<int>(std::lround(burst.count.Draw(random))) : 0;
    for (int i = 0; i < count; ++i) {
      add(burst.time, (static_cast<float>(i) + random.Range(0.2f, 0.8f)) / static_cast<float>(count));
    }
  }
  if (rate <= 0) return;
  for (; nextOfFlow_ <= time_ && nextOfFlow_ < duration; nextOfFlow_ += 1 / rate) {
    if (emits) add(nextOfFlow_, random.Value());
  }
}

// share: the direction within the spread, 0 to 1.
void ParticleSystem::Add(const Plane& source, float share, float age, Vector2 gravity) {
  Random& random = Random::Looks();
  float angle = glm::radians(direction + spread * (share - 0.5f));
  Vector2 way{std::cos(angle), std::sin(angle)};

  Particle particle;
  Vector2 place{random.Value(), random.Value()};
  if (shape) place = shape->silhouette().Place(place.x, place.y);
  particle.place = area * (place - 0.5f) + way * radius.Draw(random);
  particle.velocity = way * speed.Draw(random);
  particle.age = 0;
  particle.life = lifetime.Draw(random);
  particle.size = size.Draw(random);
  particle.turn = glm::radians(turn.Draw(random));
  particle.spin = glm::radians(spin.Draw(random));
  particle.color = startColor.Draw(random);
  particle.variant = variants > 1 ? random.Range(0, variants) : 0;
  if (staysBehind) {
    particle.place = source.Place(particle.place);
    particle.velocity = source.Turn(particle.velocity);
    particle.size *= source.Scale();
    particle.turn += std::atan2(source.x.y, source.x.x);
  }
  if (age > 0) Step(age, drag, gravity).Move(particle);
  particles_.push_back(particle);
}

// Exact for a step of any length, so that an effect looks the same at any frame rate.
ParticleSystem::Step::Step(float time, float drag, Vector2 gravity)
    : time(time),
      keep(std::exp(-drag * time)),
      reach(drag > 0 ? (1 - keep) / drag : time),
      pull(gravity * reach),
      fall(gravity * (drag > 0 ? (time - reach) / drag : time * time / 2)) {}

void ParticleSystem::Step::Move(Particle& particle) const {
  particle.place += particle.velocity * reach + fall;
  particle.velocity = particle.velocity * keep + pull;
  particle.turn += particle.spin * time;
  particle.age += time;
}

std::optional<Sorting> ParticleSystem::sorting() const {
  if (!sortingLayer) return {};
  return Sorting{*sortingLayer, sortingOrder};
}

void ParticleSystem::BuildMesh(MeshBuilder& mesh) {
  if (particles_.empty()) return;
  Plane toObject = staysBehind ? Plane(transform().LocalToWorld()).Back() : Plane();
  Rect uv = sprite ? sprite->Uv() : Rect{0, 0, 1, 1};
  uv.width /= static_cast<float>(std::max(variants, 1));
  float shape = 1;  // the width of a particle that is 1 high
  if (sprite && sprite->rect.height > 0) {
    shape = sprite->rect.width / sprite->rect.height / static_cast<float>(std::max(variants, 1));
  }

  std::array<Vertex, 4> corners;
  for (Vertex& corner : corners) corner.tone.glow = additive ? 255 : 0;
  for (const Particle& particle : particles_) {
    float life = particle.age / particle.life;
    float half = particle.size / 2 * (sizeOverLife ? sizeOverLife.Evaluate(life) : 1);
    Vector2 right{std::cos(particle.turn), std::sin(particle.turn)};
    float speed = alongWay ? glm::length(particle.velocity) : 0;
    if (speed > 0) right = particle.velocity / speed;
    Vector2 up{-right.y, right.x};
    right = toObject.Turn(right * half * shape);
    up = toObject.Turn(up * half);
    Vector2 middle = toObject.Place(particle.place);

    Color32 color = particle.color * colorOverLife.At(life);
    float left = uv.x + uv.width * static_cast<float>(particle.variant);
    const Vector2 places[] = {middle - right - up, middle - right + up, middle + right + up,
                              middle + right - up};
    const Vector2 uvs[] = {
        {left, uv.y}, {left, uv.y + uv.height}, {left + uv.width, uv.y + uv.height}, {left + uv.width, uv.y}};
    for (size_t i = 0; i < 4; ++i) {
      corners[i].position = {places[i], 0};
      corners[i].uv[0] = uvs[i];
      corners[i].color = color;
    }
    mesh.AddQuad(corners);
  }
}

}  // namespace engine
