#include "engine/draw/Trail.h"

#include "engine/base/Clock.h"
#include "engine/draw/Plane.h"
#include "engine/draw/Strip.h"
#include "engine/scene/Object.h"

namespace engine {

void Trail::Show() {
  if (visible) return;
  visible = true;
  Clear();
}

void Trail::Hide() {
  visible = false;
  Clear();
}

void Trail::Clear() {
  places_.clear();
  Redraw();
}

void Trail::OnSettled() {
  if (!visible || (!emits && places_.empty())) return;
  for (Place& place : places_) place.age += Clock::FrameTime();
  while (!places_.empty() && places_.back().age >= lifetime) places_.pop_back();

  if (emits) {
    Plane now(transform().LocalToWorld());
    float scale = now.Scale();
    // The newest place moves with the object until it is far enough from the one before.
    bool isFar = places_.size() < 2 || glm::distance(places_[1].place, now.origin) >= spacing * scale;
    if (isFar) places_.push_front({});
    places_.front() = {now.origin, 0, width * scale};
  }
  Redraw();
}

std::optional<Sorting> Trail::sorting() const {
  if (!sortingLayer) return {};
  return Sorting{*sortingLayer, sortingOrder};
}

void Trail::BuildMesh(MeshBuilder& mesh) {
  Plane toObject = Plane(transform().LocalToWorld()).Back();
  float scale = toObject.Scale();
  std::vector<StripPoint> points;
  for (const Place& place : places_) {
    float life = place.age / lifetime;
    float share = widthOverLife ? widthOverLife.Evaluate(life) : 1 - life;
    points.push_back({toObject.Place(place.place), place.width * scale * share, colorOverLife.At(life)});
  }
  AddStrip(mesh, points, sprite ? sprite->Uv() : Rect{0, 0, 1, 1}, {.glow = uint8_t(additive ? 255 : 0)});
}

}  // namespace engine
