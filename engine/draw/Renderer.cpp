// A frame in three steps:
//
//   1. All drawables are looked over, in drawing order. Those whose mesh is out of date build it.
//   2. If anything looks different from the last time, all meshes go into one buffer: in the world's units,
//      cut off where a group says so, sorted into few batches.
//   3. Each camera draws the batches that it sees. A blurred screen among them takes what was drawn until
//      then.
#include "engine/draw/Renderer.h"

#include <map>
#include <set>
#include <utility>

#include "engine/draw/Batches.h"
#include "engine/draw/BlurredScreen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Device.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Glyphs.h"
#include "engine/draw/PicturePages.h"
#include "engine/scene/Guard.h"

namespace engine {
namespace {

struct GroupState {
  float alpha = 1;
  int clip = -1;  // the innermost, in the list of clips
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
  std::unique_ptr<Device> device;  // none: draws nothing
  std::unique_ptr<PicturePages> pages;
  std::map<std::string, Device::Program> programs;
  Texture white{Picture{1, 1, {Color32{}}}};  // for what has no picture
  Rect window, screen;                        // in pixels; the screen is a part of the window
  Counts counts;

  std::vector<GroupState> groups;
  std::vector<NestedClip> clips, lastClips;
  int orderVersion = 0, glyphsVersion = 0;  // that the last frame was made from
  int seenStraight = -1;                    // a bit for each layer that no camera sees from the side

  Batches batches;

  using Order = std::vector<DrawOrder::Entry>;

  void Look();
  void LookAtGroups();
  // Whether anything is seen differently from the last time.
  bool LookAtCameras();
  bool LookAtDrawables(const Order& order);
  bool LookAt(Drawable& drawable, const Color& tint, bool lettersMoved);
  void Build(Drawable& drawable);
  void Collect(const Order& order);
  void Add(const DrawOrder::Entry& entry);
  void Paint();
  void DrawThrough(const View& view, int layers, bool toScreen);
  size_t FirstSeen(const View& view, int layers) const;
  bool Hides(const Batches::Batch& batch, const View& view) const;
  void Take(BlurredScreen& picture, const Batches::Batch& batch, const View& view);
  void Use(const Material& material, const View& view);
};

Renderer::Renderer(Output output) : state_(std::make_unique<State>()) {
  if (output == Output::Nothing) return;
  state_->device = std::make_unique<Device>();
  state_->pages = std::make_unique<PicturePages>(*state_->device);
}

Renderer::~Renderer() = default;

const Renderer::Counts& Renderer::counts() const {
  return state_->counts;
}

Rect Renderer::ScreenIn(int windowWidth, int windowHeight) {
  Vector2 screen = RectTransform::screen;
  float scale =
      std::min(static_cast<float>(windowWidth) / screen.x, static_cast<float>(windowHeight) / screen.y);
  Vector2 size = glm::round(screen * scale);
  return {std::floor((static_cast<float>(windowWidth) - size.x) / 2),
          std::floor((static_cast<float>(windowHeight) - size.y) / 2), size.x, size.y};
}

void Renderer::Draw(int windowWidth, int windowHeight) {
  State& s = *state_;
  s.counts = {};
  s.window = {0, 0, static_cast<float>(windowWidth), static_cast<float>(windowHeight)};
  s.screen = ScreenIn(windowWidth, windowHeight);
  s.Look();
  if (s.device) s.Paint();
}

Picture Renderer::ReadScreen() const {
  if (!state_->device) return {};
  // Drawn anew: the window's picture may have gone when it was shown, and since then parts of the world too.
  state_->Look();
  state_->Paint();
  state_->device->DrawInto(nullptr, state_->screen);
  return state_->device->Read(state_->screen);
}

void Renderer::State::Look() {
  const Order& order = DrawOrder::Get();
  LookAtGroups();
  bool changed = LookAtCameras();
  changed |= LookAtDrawables(order);
  if (glyphsVersion != Glyphs::version()) LookAtDrawables(order);  // letters had to make room
  if (changed && device) Collect(order);
  counts.vertices = static_cast<int>(batches.mesh.vertices.size());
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
  look.texture = look.material->texture ? look.material->texture.get() : drawable.texture();
  look.onPage = look.material->TakesPartOfTexture() && (!look.texture || look.texture->fixed());
  look.layer = drawable.object().layer;
  return std::exchange(drawable.look_, look) != look || build;
}

void Renderer::State::Build(Drawable& drawable) {
  drawable.meshOutOfDate_ = false;
  drawable.mesh_.Clear();
  Guard(drawable, [&] { drawable.BuildMesh(drawable.mesh_); });
  ++counts.meshesBuilt;
}

void Renderer::State::Collect(const Order& order) {
  batches.Clear();
  for (const DrawOrder::Entry& entry : order) {
    bool seen = entry.drawable->look_.tint.a && !entry.drawable->mesh_.mesh().triangles.empty();
    if (seen) Add(entry);
  }
  device->Upload(batches.mesh.vertices, batches.AllTriangles());
}

void Renderer::State::Add(const DrawOrder::Entry& entry) {
  const Drawable& drawable = *entry.drawable;
  const Drawable::Look& look = drawable.look_;
  PicturePages::Place picture{look.texture ? look.texture : &white};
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
  }
  for (uint32_t corner : own.triangles) mesh.triangles.push_back(static_cast<uint32_t>(firstVertex) + corner);

  int clip = entry.group < 0 ? -1 : groups[static_cast<size_t>(entry.group)].clip;
  for (; clip >= 0; clip = clips[static_cast<size_t>(clip)].outer) {
    clips[static_cast<size_t>(clip)].clip.Apply(mesh, firstVertex);
  }
  batches.Add({look.material, picture.page, look.layer}, firstVertex, seenStraight >> look.layer & 1);
}

void Renderer::State::Paint() {
  device->DrawInto(nullptr, window);
  Color black{0, 0, 0, 1};
  device->Clear(&black);
  counts.drawCalls = 0;

  auto cameras = Camera::InOrder();
  for (Camera* camera : cameras) {
    if (RenderTexture* target = camera->target) {
      target->DrawInto(*device);
    } else {
      device->DrawInto(nullptr, screen);
    }
    device->Clear(camera->clears ? &camera->background : nullptr);
    DrawThrough(camera->view(), camera->layers, !camera->target);
  }
  if (cameras.empty()) {
    device->DrawInto(nullptr, screen);
    DrawThrough(View::Screen(), -1, true);
  }
}

void Renderer::State::DrawThrough(const View& view, int layers, bool toScreen) {
  const Material* used = nullptr;
  for (size_t i = toScreen ? FirstSeen(view, layers) : 0; i < batches.All().size(); ++i) {
    const Batches::Batch& batch = batches.All()[i];
    if (!(layers >> batch.kind.layer & 1)) continue;
    auto* blurred = toScreen ? dynamic_cast<BlurredScreen*>(batch.kind.texture) : nullptr;
    if (blurred && blurred->IsDue()) {
      Take(*blurred, batch, view);
      used = nullptr;
    }
    const Material& material = *batch.kind.material;
    if (used != &material) Use(material, view);
    used = &material;
    device->Bind(0, batch.kind.texture->OnDevice(*device), material.wrap);
    device->Draw({material.blend, material.stencil, material.depth, material.writesColor}, batch.first,
                 batch.triangles.size());
    ++counts.drawCalls;
  }
}

// What lies behind a blurred screen is in it already.
size_t Renderer::State::FirstSeen(const View& view, int layers) const {
  for (size_t i = batches.All().size(); i-- > 0;) {
    const Batches::Batch& batch = batches.All()[i];
    auto* blurred = dynamic_cast<const BlurredScreen*>(batch.kind.texture);
    if (blurred && blurred->taken() && (layers >> batch.kind.layer & 1) && Hides(batch, view)) return i;
  }
  return 0;
}

// Whether a batch of one upright rectangle lies over all that the view shows, and lets nothing through.
bool Renderer::State::Hides(const Batches::Batch& batch, const View& view) const {
  Vector2 low = view.pixels, high{0};
  for (uint32_t corner : batch.triangles) {
    const Vertex& vertex = batches.mesh.vertices[corner];
    if (vertex.color.a < 255) return false;
    Vector2 place(view.ToScreen(vertex.position));
    low = glm::min(low, place);
    high = glm::max(high, place);
  }
  constexpr float rounding = 0.01f;
  return low.x < rounding && low.y < rounding && high.x > view.pixels.x - rounding &&
         high.y > view.pixels.y - rounding;
}

// Copies what the screen shows now, and blurs it across, then up. The batch is the rectangle that shows it.
void Renderer::State::Take(BlurredScreen& picture, const Batches::Batch& batch, const View& view) {
  Vector2 size(picture.width(), picture.height());
  picture.DrawInto(*device);
  device->CopyWindow(screen, {0, 0, size.x, size.y});

  Material blur;
  blur.shader = "Blur";
  auto pass = [&](RenderTexture& from, RenderTexture& to, Vector2 step, const Color& veil) {
    blur.SetVector("_Step", Vector4(step / size, 0, 0));
    blur.SetColor("_Veil", veil);
    to.DrawInto(*device);
    Use(blur, view);
    device->Bind(0, from.OnDevice(*device), Wrap::Clamp);
    device->Draw({.blend = Blend::None}, batch.first, batch.triangles.size());
  };
  pass(picture, picture.halfway, {1, 0}, {0, 0, 0, 0});
  pass(picture.halfway, picture, {0, 1}, picture.veil);
  picture.SetTaken(Hides(batch, view));
  device->DrawInto(nullptr, screen);
}

// Makes the material's shader the one that draws, with all its properties.
void Renderer::State::Use(const Material& material, const View& view) {
  auto found = programs.find(material.shader);
  if (found == programs.end()) {
    found = programs.emplace(material.shader, device->MakeProgram(material.shader)).first;
    if (!found->second.object.Lives()) found->second = device->MakeProgram("Sprite");
  }
  const Device::Program& program = found->second;
  device->Use(program);
  // What this material does not set must not stay as the one before left it.
  for (const Device::Program::Uniform& uniform : program.uniforms) {
    if (uniform.unit > 0) {
      Texture* texture = material.GetTexture(uniform.name);
      device->Bind(uniform.unit, (texture ? *texture : white).OnDevice(*device), material.wrap);
    } else if (uniform.numbers == 1) {
      device->Set(uniform, Vector4(material.GetFloat(uniform.name)));
    } else if (uniform.numbers > 1) {
      device->Set(uniform, material.GetVector(uniform.name));
    }
  }
  device->Set(program, "worldToScreen", view.projection * view.toCamera);
  const Color& color = material.color;
  device->Set(program, "materialColor", Vector4(color.r, color.g, color.b, color.a));
  device->Set(program, "pictureArea", Vector4(material.textureScale, material.textureOffset));
}

}  // namespace engine
