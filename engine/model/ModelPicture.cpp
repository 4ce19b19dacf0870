#include "engine/model/ModelPicture.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/base/Clock.h"
#include "engine/draw/Brushes.h"
#include "engine/scene/Object.h"
#include "engine/scene/Screen.h"

namespace engine {
namespace {

constexpr float fine = 2;              // texels for each pixel of the window, so that edges are smooth
constexpr int step = 64, most = 2048;  // texels: the size of the picture grows in steps, up to a limit
constexpr float leastStep = 1.25f;  // pixels of the window: a slow figure is repainted after moving this far

// Calls the function for each mesh, with the matrices from the mesh to the world, one per bone.
template <class Function>
void EachMesh(const Figure& figure, Function function) {
  if (!figure.model || !figure.enabled()) return;
  const Model& model = *figure.model;
  const Matrix4& toWorld = figure.transform().LocalToWorld();
  const std::vector<Matrix4>& nodes = figure.Nodes();
  std::vector<Matrix4> bones;
  for (size_t i = 0; i < model.nodes.size(); ++i) {
    const Model::Node& node = model.nodes[i];
    if (node.mesh < 0) continue;
    bones.clear();
    if (node.skin < 0) {
      bones.push_back(toWorld * nodes[i]);
    } else {
      const Model::Skin& skin = model.skins[static_cast<size_t>(node.skin)];
      for (size_t bone = 0; bone < skin.bones.size(); ++bone) {
        bones.push_back(toWorld * nodes[static_cast<size_t>(skin.bones[bone])] * skin.toBone[bone]);
      }
    }
    function(model.meshes[static_cast<size_t>(node.mesh)], bones);
  }
}

}  // namespace

bool ModelPicture::HasChanged() const {
  if (part_ && Device::Current() && !picture_.isKept()) return true;
  if (!Clock::IsDue(rate)) return false;
  return Scale() != scale_ || (Looks() != seen_ && (rate <= 0 || HasMovedVisibly()));
}

bool ModelPicture::HasMovedVisibly() const {
  const std::vector<Vector3> corners = Corners();
  const float least = leastStep / Scale();
  return !std::ranges::equal(corners, corners_, [&](const Vector3& now, const Vector3& before) {
    return glm::distance(Vector2(now), Vector2(before)) < least;
  });
}

float ModelPicture::Scale() const {
  return transform().WorldScale().y * Screen::PixelsPerUnit();
}

std::vector<uint32_t> ModelPicture::Looks() const {
  std::vector<uint32_t> looks{eye ? eye->version() : 0};
  for (const Ref<Figure>& figure : figures) {
    if (!figure || !figure->enabled()) continue;
    looks.push_back(figure->version());
    looks.push_back(figure->transform().version());
  }
  return looks;
}

void ModelPicture::BuildMesh(MeshBuilder& mesh) {
  seen_ = Looks();
  scale_ = Scale();
  const std::optional<Rect> around = Around();
  part_ = around ? std::optional(MakeRoom(*around)) : std::nullopt;
  if (!part_) return;
  const Vector2 whole(part_->width, part_->height);
  const Vector2 from = (around->Min() - part_->Min()) / whole,
                size = Vector2(around->width, around->height) / whole;
  mesh.AddRect(*around, {from.x, from.y, size.x, size.y});
}

View ModelPicture::Over(const Rect& part) const {
  View view;
  if (eye) view.toCamera = glm::inverse(eye->LocalToWorld());
  const Matrix4 whole =
      glm::perspectiveLH_NO(glm::radians(fieldOfView), area.width / area.height, nearest, farthest);
  const Vector2 size(area.width, area.height), partSize(part.width, part.height);
  const Vector2 moved = (area.Center() - part.Center()) * 2.0f / partSize;
  view.projection = glm::translate(Matrix4(1), Vector3(moved, 0)) *
                    glm::scale(Matrix4(1), Vector3(size / partSize, 1)) * whole;
  view.pixels = partSize;
  return view;
}

Vector2 ModelPicture::ToPicture(Vector3 world) const {
  return Vector2(Over(area).ToScreen(world)) + area.Min();
}

// For each bone, the eight corners of the box around what it moves, as the eye sees them. z is the distance.
std::vector<Vector3> ModelPicture::Corners() const {
  const View view = Over(area);
  std::vector<Vector3> corners;
  corners.reserve(corners_.size());
  for (const Ref<Figure>& figure : figures) {
    if (!figure) continue;
    EachMesh(*figure, [&](const Model::Mesh& mesh, const std::vector<Matrix4>& bones) {
      for (size_t bone = 0; bone < mesh.boxes.size(); ++bone) {
        if (!mesh.boxes[bone]) continue;
        const auto& [low, high] = *mesh.boxes[bone];
        for (int corner = 0; corner < 8; ++corner) {
          const Vector4 place(corner & 1 ? low.x : high.x, corner & 2 ? low.y : high.y,
                              corner & 4 ? low.z : high.z, 1);
          corners.push_back(view.ToScreen(Vector3(bones[bone] * place)) + Vector3(area.Min(), 0));
        }
      }
    });
  }
  return corners;
}

// The rectangle around all corners in front of the eye.
std::optional<Rect> ModelPicture::Around() {
  pieces_.clear();
  corners_ = Corners();
  Vector2 lowest(INFINITY), highest(-INFINITY);
  for (size_t i = 0; i < corners_.size(); i += 8) {
    Vector3 low(INFINITY), high(-INFINITY);
    for (const Vector3& corner : std::span(corners_).subspan(i, 8)) {
      if (corner.z < nearest) continue;
      low = glm::min(low, corner);
      high = glm::max(high, corner);
    }
    if (low.x > high.x) continue;
    pieces_.push_back({{low.x, low.y, high.x - low.x, high.y - low.y}, high.z});
    lowest = glm::min(lowest, Vector2(low));
    highest = glm::max(highest, Vector2(high));
  }
  if (lowest.x >= highest.x || lowest.y >= highest.y) return {};
  return Rect{lowest.x, lowest.y, highest.x - lowest.x, highest.y - lowest.y};
}

// The part of the view that is painted. It covers whole texels, and mostly keeps its size, since a new
// texture costs more than a few clear pixels.
Rect ModelPicture::MakeRoom(const Rect& around) {
  const float texels =
      std::clamp(scale_ * fine, 0.01f, static_cast<float>(most) / std::max(around.width, around.height));
  const Vector2 low = glm::floor(around.Min() * texels / fine) * fine,
                high = glm::ceil(around.Max() * texels);
  const auto room = [](float needed, int has) {
    const int wanted = (static_cast<int>(needed) + step - 1) / step * step;
    return wanted <= has && has <= wanted + 4 * step ? has : wanted;
  };
  picture_.Resize(room(high.x - low.x, picture_.width()), room(high.y - low.y, picture_.height()));
  return {low.x / texels, low.y / texels, static_cast<float>(picture_.width()) / texels,
          static_cast<float>(picture_.height()) / texels};
}

void ModelPicture::PaintTexture(const Brushes& brushes) {
  if (!part_) return;
  const View view = Over(*part_);
  picture_.Clear({0, 0, 0, 0});
  for (const Ref<Figure>& figure : figures) {
    if (figure) Paint(*figure, view, brushes);
  }
  int number = 0;
  for (const Occluder& occluder : occluders) Hide(occluder, ++number, view, brushes);
}

void ModelPicture::Paint(const Figure& figure, const View& view, const Brushes& brushes) const {
  EachMesh(figure, [&](const Model::Mesh& mesh, const std::vector<Matrix4>& bones) {
    for (const Model::Part& part : mesh.parts) {
      const Model::Look& look = figure.model->looks[static_cast<size_t>(part.material)];
      const Material& material = *look.material;
      brushes.programs.UseForSolid(material, view, bones, lamp);
      Texture& texture = material.texture ? *material.texture : brushes.programs.white;
      brushes.device.Bind(0, texture.OnDevice(brushes.device), material.wrap);
      brushes.device.Draw({.blend = material.blend, .depth = material.depth, .oneSided = look.oneSided},
                          mesh.OnDevice(brushes.device), part.first, part.count);
    }
  });
}

// The area where an object may hide a figure, in texels: around those of its triangles that have a figure
// behind them. It is kept small, since each texel costs time without graphics hardware.
std::optional<Rect> ModelPicture::Hidden(const Solid& shape, const View& view) const {
  std::vector<Vector3> seen;
  for (const SolidVertex& corner : shape.vertices) {
    seen.push_back(view.ToScreen(corner.position) + Vector3(part_->Min(), 0));
  }
  Vector2 low(INFINITY), high(-INFINITY);
  for (size_t i = 0; i + 2 < shape.triangles.size(); i += 3) {
    const Vector3 a = seen[shape.triangles[i]], b = seen[shape.triangles[i + 1]],
                  c = seen[shape.triangles[i + 2]];
    Vector3 from = glm::min(a, glm::min(b, c)), to = glm::max(a, glm::max(b, c));
    if (from.z < nearest) std::tie(from, to) = std::pair(Vector3(-INFINITY), Vector3(INFINITY));
    for (const Piece& piece : pieces_) {
      const Vector2 least = glm::max(Vector2(from), piece.area.Min()),
                    most = glm::min(Vector2(to), piece.area.Max());
      if (from.z > piece.farthest || least.x > most.x || least.y > most.y) continue;
      low = glm::min(low, least);
      high = glm::max(high, most);
    }
  }
  if (low.x > high.x) return {};
  const Vector2 texels = Vector2(picture_.width(), picture_.height()) / view.pixels;
  low = glm::floor((low - part_->Min()) * texels);
  high = glm::ceil((high - part_->Min()) * texels);
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

// The occluder's shape marks where it is nearer than the figures, and there its pictures erase them.
void ModelPicture::Hide(const Occluder& occluder, int number, const View& view,
                        const Brushes& brushes) const {
  const auto isHere = [&](const Occluder::Layer& layer) { return layer.sprite && layer.place.Meets(*part_); };
  if (std::ranges::none_of(occluder.layers, isHere)) return;
  const std::optional<Rect> hidden = Hidden(occluder.shape.solid, view);
  if (!hidden) return;
  brushes.device.Limit(*hidden);
  Material marker, eraser;
  marker.shader = "Shape";  // uses no texture
  brushes.programs.UseForSolid(marker, view, std::array{Matrix4(1)}, lamp);
  brushes.device.Draw({.stencil = {.write = Stencil::Write::Replace, .value = number},
                       .depth = true,
                       .writesColor = false,
                       .writesDepth = false,
                       .oneSided = true},
                      occluder.shape.OnDevice(brushes.device), 0, occluder.shape.solid.triangles.size());

  for (const Occluder::Layer& layer : occluder.layers) {
    if (!isHere(layer)) continue;
    const PicturePages::Place picture = brushes.pages.Find(layer.sprite->texture);
    const Rect uv = layer.sprite->Uv();
    eraser.textureScale = Vector2(uv.width, uv.height) * picture.scale;
    eraser.textureOffset = uv.Min() * picture.scale + picture.offset;
    const Vector2 size(part_->width, part_->height);
    View flat;  // moves a square from -1 to 1 to the layer's place
    flat.projection = glm::scale(
        glm::translate(Matrix4(1), Vector3((layer.place.Center() - part_->Center()) * 2.0f / size, 0)),
        Vector3(Vector2(layer.place.width, layer.place.height) / size, 1));
    brushes.programs.Use(eraser, flat);
    brushes.device.Bind(0, picture.page->OnDevice(brushes.device), Wrap::Clamp);
    brushes.device.Cover({.blend = Blend::Erase, .stencil = {.test = Stencil::Test::Equal, .value = number}});
  }
}

}  // namespace engine
