#include "engine/draw/Painter.h"

#include <algorithm>
#include <utility>

#include "engine/draw/Camera.h"
#include "engine/draw/CameraShaker.h"
#include "engine/draw/Changes.h"
#include "engine/draw/Patches.h"

namespace engine {
namespace {

// An opaque picture needs no blending. Without graphics hardware this saves a third of the time.
Blend BlendOf(const Batches::Batch& batch) {
  const Material& material = *batch.kind.material;
  bool isOpaque = material.blend == Blend::Alpha && material.shader == "Sprite" && material.color.a == 1 &&
                  !batch.thin && batch.kind.texture->isOpaque();
  return isOpaque ? Blend::None : material.blend;
}

const BlurredScreen* BlurIn(const Batches::Batch& batch) {
  return dynamic_cast<const BlurredScreen*>(batch.kind.texture);
}

}  // namespace

Batches& Painter::Begin() {
  if (!std::exchange(isNew_, true)) std::swap(before_, batches_);
  batches_.Clear();
  return batches_;
}

void Painter::Upload() {
  device_.Upload(batches_.mesh.vertices, batches_.AllTriangles());
}

bool Painter::Paint(const Rect& window, const Rect& screen) {
  drawCalls = 0;
  std::vector<Sight> sights = Sights();
  bool whole = lost_ || lags_ || window != window_ || screen != screen_ || sights != sights_;
  lost_ = lags_ = false;
  window_ = window;
  screen_ = screen;
  sights_ = std::move(sights);

  std::vector<Change> changes = FindChanges();
  if (!whole && changes.empty()) return false;
  std::vector<Rect> parts{screen};
  if (!whole && CanBePatched()) parts = PatchesFor(changes);
  for (const Rect& part : parts) PaintPart(part);
  if (std::ranges::any_of(parts, [&](auto& part) { return Blur::ReachesAround(part, screen, window); })) {
    blur_.FillAround(screen, window);
  }
  return !parts.empty();
}

std::vector<Painter::Sight> Painter::Sights() {
  std::vector<Sight> sights;
  for (const Camera* camera : Camera::InOrder()) {
    View view = camera->target ? camera->view() : CameraShaker::Shaken(camera->view());
    sights.push_back(
        {view, camera->layers, camera->clears, camera->background, camera->target, camera->LooksStraight()});
  }
  if (sights.empty()) sights.push_back({CameraShaker::Shaken(View::Screen())});
  return sights;
}

std::vector<Painter::Change> Painter::FindChanges() {
  std::vector<Change> changes;
  // Changes behind a batch that covers the screen are invisible.
  size_t hiddenBefore = std::exchange(hidden_, sights_.size() == 1 ? Cover(sights_[0]).value_or(0) : 0);
  auto add = [&](size_t batch, const Batches& in, const Rect& area) {
    if (batch >= (&in == &batches_ ? hidden_ : hiddenBefore)) {
      changes.push_back({area, in.All()[batch].kind.layer});
    }
  };
  for (size_t i = 0; i < batches_.All().size(); ++i) {
    Batches::Batch& batch = batches_.All()[i];
    std::string manner = MannerOf(batch.kind);
    if (std::exchange(batch.manner, manner) == manner || isNew_) continue;
    for (const Rect& area : batch.areas) add(i, batches_, area);
  }
  if (std::exchange(isNew_, false)) {
    CompareShapes(before_, batches_,
                  [&](const Batches& in, const Batches::Shape& shape) { add(shape.batch, in, shape.area); });
  }
  return changes;
}

// A change is visible only at its own place if all cameras see the world straight from the front, and no blur
// spreads the change.
bool Painter::CanBePatched() const {
  if (!windowKeepsPicture) return false;
  for (const Sight& sight : sights_) {
    if (sight.target || !sight.isStraight) return false;
  }
  for (size_t i = hidden_; i < batches_.All().size(); ++i) {
    const BlurredScreen* blurred = BlurIn(batches_.All()[i]);
    if (blurred && !blurred->taken()) return false;
  }
  return true;
}

std::vector<Rect> Painter::PatchesFor(const std::vector<Change>& changes) const {
  Patches patches;
  for (const Sight& sight : sights_) {
    Vector2 scale = Vector2(screen_.width, screen_.height) / sight.view.pixels;
    for (const Change& change : changes) {
      if (!(sight.layers >> change.layer & 1)) continue;
      Vector2 from = change.area.Min(), to = change.area.Max(), low = screen_.Max(), high = screen_.Min();
      for (Vector2 corner : {from, {from.x, to.y}, to, {to.x, from.y}}) {
        Vector2 pixel = Vector2(sight.view.ToScreen(Vector3(corner, 0))) * scale + screen_.Min();
        low = glm::min(low, glm::floor(pixel) - 1.0f);
        high = glm::max(high, glm::ceil(pixel) + 1.0f);
      }
      low = glm::max(low, screen_.Min());
      high = glm::min(high, screen_.Max());
      if (low.x < high.x && low.y < high.y) patches.Add({low.x, low.y, high.x - low.x, high.y - low.y});
    }
  }
  return patches.All();
}

void Painter::PaintPart(const Rect& part) {
  constexpr Color black{0, 0, 0, 1};
  bool isFirst = true, usesDepth = std::ranges::any_of(batches_.All(), [](const Batches::Batch& batch) {
                         return batch.kind.material->depth || batch.kind.material->stencil != Stencil{};
                       });
  for (const Sight& sight : sights_) {
    if (sight.target) {
      sight.target->DrawInto(device_);
      device_.Clear(sight.clears ? &sight.background : nullptr);
    } else {
      device_.DrawInto(nullptr, screen_);
      device_.Limit(part);
      const Color* color = isFirst ? &black : nullptr;
      if (sight.clears) color = &sight.background;
      if (Cover(sight)) color = nullptr;
      if (color || usesDepth) device_.Clear(color, usesDepth);
      isFirst = false;
    }
    DrawThrough(sight, part);
  }
  if (isFirst) {  // all cameras draw into textures
    device_.DrawInto(nullptr, screen_);
    device_.Clear(&black);
  }
}

// The area of the world that a part of the window shows.
Rect Painter::SeenIn(const Rect& part, const Sight& sight) const {
  Vector2 scale = sight.view.pixels / Vector2(screen_.width, screen_.height);
  Vector2 from = (part.Min() - screen_.Min()) * scale, to = (part.Max() - screen_.Min()) * scale;
  Vector2 low = sight.view.ToWorld({from, 0}), high = low;
  for (Vector2 corner : {Vector2(from.x, to.y), to, Vector2(to.x, from.y)}) {
    Vector2 place = sight.view.ToWorld({corner, 0});
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Painter::DrawThrough(const Sight& sight, const Rect& part) {
  std::optional<Rect> seen;  // absent: everything
  if (part != screen_) seen = SeenIn(part, sight);
  const Material* used = nullptr;
  bool minded = false;  // whether the shader in use supports tones
  for (size_t i = sight.target ? 0 : Cover(sight).value_or(0); i < batches_.All().size(); ++i) {
    const Batches::Batch& batch = batches_.All()[i];
    if (!(sight.layers >> batch.kind.layer & 1)) continue;
    if (seen && !batch.Meets(*seen)) continue;
    auto* blurred = sight.target ? nullptr : dynamic_cast<BlurredScreen*>(batch.kind.texture);
    if (blurred && blurred->IsDue()) {
      blur_.Take(screen_, *blurred);
      blurred->SetTaken(Hides(batch, sight.view));
      device_.DrawInto(nullptr, screen_);
      used = nullptr;
    } else if (blurred && !blurred->taken()) {
      lags_ = true;
    }
    const Material& material = *batch.kind.material;
    if (used != &material || minded != batch.toned) programs_.Use(material, sight.view, batch.toned);
    used = &material;
    minded = batch.toned;
    device_.Bind(0, batch.kind.texture->OnDevice(device_), material.wrap);
    device_.Draw({BlendOf(batch), material.stencil, material.depth, material.writesColor}, batch.first,
                 batch.triangles.size());
    ++drawCalls;
  }
}

// The frontmost batch that hides everything behind it: a picture that fills the screen, or a blurred screen,
// which already contains what lies behind.
std::optional<size_t> Painter::Cover(const Sight& sight) const {
  for (size_t i = batches_.All().size(); i-- > 0;) {
    const Batches::Batch& batch = batches_.All()[i];
    if (!(sight.layers >> batch.kind.layer & 1)) continue;
    const BlurredScreen* blurred = BlurIn(batch);
    const Material& material = *batch.kind.material;
    bool isPicture = batch.triangles.size() == 6 && BlendOf(batch) == Blend::None && !material.depth &&
                     material.stencil == Stencil{} && material.writesColor;
    if ((blurred ? blurred->taken() : isPicture) && Hides(batch, sight.view)) return i;
  }
  return {};
}

// Whether a batch of one rectangle covers the whole view, and lets nothing through.
bool Painter::Hides(const Batches::Batch& batch, const View& view) const {
  constexpr float rounding = 0.01f;
  if (batch.thin) return false;
  bool corners[2][2] = {};  // the corners of the view that it covers
  for (uint32_t corner : batch.triangles) {
    Vector2 place(view.ToScreen(batches_.mesh.vertices[corner].position));
    bool right = place.x > view.pixels.x - rounding, top = place.y > view.pixels.y - rounding;
    if ((right || place.x < rounding) && (top || place.y < rounding)) corners[right][top] = true;
  }
  return corners[0][0] && corners[0][1] && corners[1][0] && corners[1][1];
}

}  // namespace engine
