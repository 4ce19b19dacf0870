// A frame in three steps:
//
//   1. All drawables are checked, in drawing order. Those whose mesh is out of date rebuild it.
//   2. If anything looks different from the last time, all meshes go into one buffer: in the world's units,
//      cut off where a group says so, sorted into few batches.
//   3. Each camera draws the batches that it sees, where something is new (Painter.h).
#include "engine/draw/Renderer.h"

#include <set>
#include <unordered_set>
#include <utility>

#include "engine/draw/Brushes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Clip.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Glyphs.h"
#include "engine/draw/Painter.h"
#include "engine/draw/PictureSet.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Screen.h"

namespace engine {
namespace {

struct GroupState {
  float alpha = 1;
  int clip = -1;  // index of the innermost one in clips
};

struct NestedClip {
  Clip clip;
  int outer = -1;

  bool operator==(const NestedClip&) const = default;
};

uint8_t Times(uint8_t a, uint8_t b) {
  return static_cast<uint8_t>((a * b + 127) / 255);
}

}  // namespace

struct Renderer::State {
  std::unique_ptr<Device> device;  // null: draws nothing, and the members below are null, too
  std::unique_ptr<Programs> programs;
  std::unique_ptr<PicturePages> pages;
  std::unique_ptr<Painter> painter;
  Rect window, screen;     // in pixels; the screen is a part of the window
  bool isUnshown = false;  // something was drawn into the window, but not shown yet
  Counts counts;

  std::vector<GroupState> groups;
  std::vector<NestedClip> clips, lastClips;
  int orderVersion = 0, glyphsVersion = 0;  // for which the last frame was made
  int seenStraight = -1;                    // a bit for each layer that no camera sees from the side

  using Order = std::vector<DrawOrder::Entry>;

  void Look();
  void LookAtGroups();
  // These return whether anything looks different from the last frame.
  bool LookAtCameras();
  bool LookAtDrawables(const Order& order);
  bool LookAt(Drawable& drawable, const Color& tint, bool lettersMoved);
  void Build(Drawable& drawable);
  void Collect(const Order& order);
  void Add(const DrawOrder::Entry& entry, Batches& batches);
  void LetPicturesGo();
  bool Paint();
};

Renderer::Renderer(Output output) : state_(std::make_unique<State>()) {
  if (output == Output::Nothing) return;
  state_->device = std::make_unique<Device>();
  state_->programs = std::make_unique<Programs>(*state_->device);
  state_->pages = std::make_unique<PicturePages>(*state_->device);
  state_->painter = std::make_unique<Painter>(*state_->device, *state_->programs);
}

Renderer::~Renderer() = default;

const Renderer::Counts& Renderer::counts() const {
  return state_->counts;
}

void Renderer::TryWindow(int windowWidth, int windowHeight, const std::function<void()>& show) {
  if (!state_->device || !state_->device->isSoftware()) return;
  Device& device = *state_->device;
  bool keeps = true;
  for (int i = 1; i <= 4 && keeps; ++i) {  // a window has three buffers at most
    Color32 color(static_cast<uint8_t>(i), 0, 0);
    Color shade{static_cast<float>(i) / 255, 0, 0, 1};
    device.DrawInto(nullptr, {0, 0, static_cast<float>(windowWidth), static_cast<float>(windowHeight)});
    device.Clear(&shade);
    show();
    keeps = device.Read({0, 0, 1, 1}).At(0, 0) == color;
  }
  state_->painter->windowKeepsPicture = keeps;
}

bool Renderer::Draw(int windowWidth, int windowHeight) {
  State& s = *state_;
  s.counts = {};
  s.window = {0, 0, static_cast<float>(windowWidth), static_cast<float>(windowHeight)};
  s.screen = Screen::In({windowWidth, windowHeight});
  if (s.device) PictureSet::Receive(*s.device, *s.pages);
  s.Look();
  if (s.device && PictureSet::isAnyLeaving()) s.LetPicturesGo();
  if (s.device && s.Paint()) s.isUnshown = true;
  return std::exchange(s.isUnshown, false);
}

void Renderer::Forget() {
  if (state_->painter) state_->painter->Forget();
}

Picture Renderer::ReadScreen() const {
  if (!state_->device) return {};
  // Drawn again: the window may have lost its picture, and parts of the world may be gone since then.
  state_->Look();
  state_->painter->Forget();
  state_->isUnshown = true;
  state_->Paint();
  state_->device->DrawInto(nullptr, state_->window);
  return state_->device->Read(state_->window);
}

void Renderer::State::Look() {
  const Order& order = DrawOrder::Get();
  LookAtGroups();
  bool changed = LookAtCameras();
  changed |= LookAtDrawables(order);
  if (glyphsVersion != Glyphs::version()) LookAtDrawables(order);  // the glyph texture has been cleared
  if (changed && device) Collect(order);
}

// Drawables that are faded out, or hidden for a moment, count as seen.
void Renderer::State::LetPicturesGo() {
  std::unordered_set<const Texture*> seen;
  for (const DrawOrder::Entry& entry : DrawOrder::Get()) {
    const Material& material = entry.drawable->MaterialInUse();
    seen.insert({entry.drawable->texture(), material.texture});
    for (auto& [name, value] : material.properties.values) {
      if (auto* texture = std::get_if<Ref<Texture>>(&value)) seen.insert(*texture);
    }
  }
  PictureSet::LetGo(seen, *pages);
}

bool Renderer::State::Paint() {
  bool painted = painter->Paint(window, screen);
  counts.drawCalls = painter->drawCalls;
  counts.vertices = painter->vertices();
  return painted;
}

bool Renderer::State::LookAtCameras() {
  int straight = -1;
  for (const Camera* camera : Camera::InOrder()) {
    if (!camera->LooksStraight()) straight &= ~camera->layers;
  }
  return std::exchange(seenStraight, straight) != straight;
}

void Renderer::State::LookAtGroups() {
  groups.clear();
  clips.clear();
  for (const DrawOrder::Group& group : DrawOrder::Groups()) {
    GroupState outer = group.outer < 0 ? GroupState{} : groups[static_cast<size_t>(group.outer)];
    GroupState own{outer.alpha * group.component->Alpha(), outer.clip};
    if (auto area = group.component->Clip()) {
      clips.push_back({Clip::To(*area, group.component->transform().LocalToWorld()), outer.clip});
      own.clip = static_cast<int>(clips.size()) - 1;
    }
    groups.push_back(own);
  }
}

bool Renderer::State::LookAtDrawables(const Order& order) {
  bool changed = clips != lastClips || orderVersion != DrawOrder::version();
  bool lettersMoved = glyphsVersion != Glyphs::version();
  lastClips = clips;
  orderVersion = DrawOrder::version();
  glyphsVersion = Glyphs::version();

  counts.drawables = 0;
  std::set<Texture*> fresh;
  for (const DrawOrder::Entry& entry : order) {
    Drawable& drawable = *entry.drawable;
    Color tint = drawable.visible ? drawable.tint() : Color{0, 0, 0, 0};
    if (entry.group >= 0) tint.a *= groups[static_cast<size_t>(entry.group)].alpha;
    changed |= LookAt(drawable, tint, lettersMoved);
    Texture* texture = drawable.look_.texture;
    if (device && texture && texture->isNew()) fresh.insert(texture);
  }
  counts.picturesAwaited += static_cast<int>(fresh.size());
  if (!fresh.empty()) Texture::Decode(std::vector(fresh.begin(), fresh.end()));
  return changed;
}

bool Renderer::State::LookAt(Drawable& drawable, const Color& tint, bool lettersMoved) {
  Drawable::Look look;
  look.tint = tint;
  if (!look.tint.a) return std::exchange(drawable.look_, {.tint = look.tint}).tint.a != 0;
  ++counts.drawables;

  look.moved = drawable.transform().version();
  if (look.moved != drawable.look_.moved) {
    RectTransform* rect = drawable.object().rect();
    Rect area = rect ? rect->rect() : Rect{};
    if (std::exchange(drawable.area_, area) != area) drawable.Redraw();
  }
  bool build = drawable.meshOutOfDate_ || drawable.HasChanged() || lettersMoved;
  if (build) Build(drawable);

  look.material = &drawable.MaterialInUse();
  look.tone = drawable.tone;
  if (!look.material->properties.values.empty()) look.tone = look.tone * look.material->tone();
  look.texture = look.material->texture ? look.material->texture.get() : drawable.texture();
  look.onPage = look.material->TakesPartOfTexture() && (!look.texture || look.texture->fixed());
  look.layer = drawable.object().layer;
  return std::exchange(drawable.look_, look) != look || build;
}

void Renderer::State::Build(Drawable& drawable) {
  drawable.meshOutOfDate_ = false;
  drawable.mesh_.Clear();
  Guard(drawable, [&] {
    drawable.BuildMesh(drawable.mesh_);
    if (device) drawable.PaintTexture({*device, *programs, *pages});
  });
  ++counts.meshesBuilt;
}

void Renderer::State::Collect(const Order& order) {
  Batches& batches = painter->Begin();
  for (const DrawOrder::Entry& entry : order) {
    bool seen = entry.drawable->look_.tint.a && !entry.drawable->mesh_.mesh().triangles.empty();
    if (seen) Add(entry, batches);
  }
  painter->Upload();
}

void Renderer::State::Add(const DrawOrder::Entry& entry, Batches& batches) {
  const Drawable& drawable = *entry.drawable;
  const Drawable::Look& look = drawable.look_;
  PicturePages::Place picture{look.texture ? look.texture : &programs->white};
  if (look.onPage) picture = pages->Find(look.texture);

  const Mesh& own = drawable.mesh_.mesh();
  Mesh& mesh = batches.mesh;
  size_t firstVertex = mesh.vertices.size();
  const Matrix4& toWorld = drawable.transform().LocalToWorld();
  for (const Vertex& vertex : own.vertices) {
    Vertex& added = mesh.vertices.emplace_back(vertex);
    added.position = Vector3(toWorld * Vector4(vertex.position, 1));
    added.uv[0] = vertex.uv[0] * picture.scale + picture.offset;
    added.color = {Times(vertex.color.r, look.tint.r), Times(vertex.color.g, look.tint.g),
                   Times(vertex.color.b, look.tint.b), Times(vertex.color.a, look.tint.a)};
    if (look.tone != Tone{}) added.tone = vertex.tone * look.tone;
  }
  for (uint32_t corner : own.triangles) mesh.triangles.push_back(static_cast<uint32_t>(firstVertex) + corner);

  int clip = entry.group < 0 ? -1 : groups[static_cast<size_t>(entry.group)].clip;
  for (; clip >= 0; clip = clips[static_cast<size_t>(clip)].outer) {
    clips[static_cast<size_t>(clip)].clip.Apply(mesh, firstVertex);
  }
  batches.Add(&drawable, {look.material, picture.page, look.layer}, firstVertex,
              seenStraight >> look.layer & 1);
}

}  // namespace engine
