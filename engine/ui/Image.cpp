// The picture is divided into stretches along each axis. Each pair of a horizontal and a vertical stretch is
// one quad. A partial fill then cuts the quads.
#include "engine/ui/Image.h"

#include <numbers>

namespace engine {
namespace {

constexpr int mostTiles = 200;  // in a row; if there were more, each tile gets larger

struct Stretch {
  float from, to;            // in the element
  float pixelFrom, pixelTo;  // in the sprite
};

// One axis of the sprite, and of the rectangle that it fills.
struct Axis {
  float start, length;  // of the rectangle
  float pixels;         // of the sprite, margins included
  float marginLow, marginHigh;
  float borderLow, borderHigh;  // from the sprite's edge

  float visiblePixels() const { return pixels - marginLow - marginHigh; }
  float cornerPixels() const {
    return std::max(borderLow - marginLow, 0.0f) + std::max(borderHigh - marginHigh, 0.0f);
  }
};

void Repeat(std::vector<Stretch>& to, const Stretch& all, int count) {
  float step = (all.to - all.from) / static_cast<float>(count);
  for (int i = 0; i < count; ++i) {
    float from = all.from + step * static_cast<float>(i);
    to.push_back({from, i + 1 == count ? all.to : from + step, all.pixelFrom, all.pixelTo});
  }
}

std::vector<Stretch> Plain(const Axis& axis) {
  float scale = axis.visiblePixels() > 0 ? axis.length / axis.visiblePixels() : 0;
  float end = axis.start + axis.length;
  return {{axis.start - axis.marginLow * scale, end + axis.marginHigh * scale, 0, axis.pixels}};
}

// Whole tiles, then the part of a last tile that fits.
std::vector<Stretch> Tiled(const Axis& axis) {
  float tile = std::max(axis.pixels, axis.length / mostTiles);
  std::vector<Stretch> stretches;
  for (float left = axis.length; left > tile * 0.001f; left -= tile) {
    float from = axis.start + axis.length - left, part = std::min(1.0f, left / tile);
    stretches.push_back({from, from + tile * part, 0, axis.pixels * part});
  }
  return stretches;
}

// Corner, middle, corner; a repeated middle shows whole tiles only, so that its pattern meets the corners.
std::vector<Stretch> Sliced(const Axis& axis, float scale, bool repeat) {
  if (axis.borderLow <= 0 && axis.borderHigh <= 0) return Plain(axis);
  float start = axis.start - axis.marginLow * scale, end = axis.start + axis.length + axis.marginHigh * scale;
  float low = start + axis.borderLow * scale, high = end - axis.borderHigh * scale;
  float pixelLow = axis.borderLow, pixelHigh = axis.pixels - axis.borderHigh;
  float tile = (pixelHigh - pixelLow) * scale;

  std::vector<Stretch> stretches;
  if (low > start) stretches.push_back({start, low, 0, pixelLow});
  if (high - low > 0.01f) {  // anything less is a rounding error between two corners
    float tiles = repeat && tile > 0 ? std::round((high - low) / tile) : 1;
    Repeat(stretches, {low, high, pixelLow, pixelHigh},
           static_cast<int>(std::clamp(tiles, 1.0f, float{mostTiles})));
  }
  if (end > high) stretches.push_back({high, end, pixelHigh, axis.pixels});
  return stretches;
}

struct Corner {
  Vector2 place, uv;
};
using Shape = std::vector<Corner>;

Shape Corners(const Rect& place, const Rect& uv) {
  Vector2 a = place.Min(), b = place.Max(), p = uv.Min(), q = uv.Max();
  return {{a, p}, {{a.x, b.y}, {p.x, q.y}}, {b, q}, {{b.x, a.y}, {q.x, p.y}}};
}

// The part of the shape on the given side of a line through the point.
Shape Cut(const Shape& shape, Vector2 point, Vector2 side) {
  Shape rest;
  for (size_t i = 0; i < shape.size(); ++i) {
    const Corner &a = shape[i], &b = shape[(i + 1) % shape.size()];
    float inA = glm::dot(a.place - point, side), inB = glm::dot(b.place - point, side);
    if (inA >= 0) rest.push_back(a);
    if (inA * inB >= 0) continue;
    float t = inA / (inA - inB);
    rest.push_back({LerpUnclamped(a.place, b.place, t), LerpUnclamped(a.uv, b.uv, t)});
  }
  return rest;
}

void Add(MeshBuilder& mesh, const Shape& shape, Color32 color) {
  if (shape.size() < 3) return;
  int first = mesh.VertexCount();
  for (const Corner& corner : shape) mesh.AddVertex(Vector3(corner.place, 0), color, corner.uv);
  for (int i = 2; i < static_cast<int>(shape.size()); ++i) mesh.AddTriangle(first, first + i - 1, first + i);
}

// Adds the filled part of the shape. It ends at a line that moves across the area, or turns about its centre.
void AddFilled(MeshBuilder& mesh, const Shape& shape, const Rect& area, FillFrom from, float fill,
               Color32 color) {
  Vector2 min = area.Min(), max = area.Max(), reached = min + (max - min) * fill,
          left = max - (max - min) * fill;
  switch (from) {
    case FillFrom::Left:
      return Add(mesh, Cut(shape, reached, {-1, 0}), color);
    case FillFrom::Right:
      return Add(mesh, Cut(shape, left, {1, 0}), color);
    case FillFrom::Bottom:
      return Add(mesh, Cut(shape, reached, {0, -1}), color);
    case FillFrom::Top:
      return Add(mesh, Cut(shape, left, {0, 1}), color);
    case FillFrom::Clockwise:
    case FillFrom::Counterclockwise:
      break;
  }
  float way = from == FillFrom::Clockwise ? 1.0f : -1.0f, angle = fill * 2 * std::numbers::pi_v<float>;
  Vector2 middle = area.Center(), before{-std::cos(angle) * way, std::sin(angle)};
  Shape first = Cut(shape, middle, {way, 0}), second = Cut(shape, middle, {-way, 0});
  Add(mesh, fill < 0.5f ? Cut(first, middle, before) : first, color);
  if (fill > 0.5f) Add(mesh, Cut(second, middle, before), color);
}

Rect FitInto(const Rect& area, Vector2 size) {
  if (size.x <= 0 || size.y <= 0) return area;
  size *= std::min(area.width / size.x, area.height / size.y);
  Vector2 corner = area.Center() - size / 2.0f;
  return {corner.x, corner.y, size.x, size.y};
}

struct Grid {
  std::vector<Stretch> columns, rows;
};

Grid CutUp(const Sprite* sprite, ImageMode mode, Rect area) {
  if (!sprite) return {{{area.x, area.x + area.width, 0, 0}}, {{area.y, area.y + area.height, 0, 0}}};

  auto &margin = sprite->margin, &border = sprite->border;
  Axis across{area.x, area.width, sprite->rect.width, margin.left, margin.right, border.left, border.right};
  Axis up{area.y, area.height, sprite->rect.height, margin.bottom, margin.top, border.bottom, border.top};
  if (mode == ImageMode::Tiled) return {Tiled(across), Tiled(up)};
  if (mode == ImageMode::Plain || border == Sprite::Edges{}) return {Plain(across), Plain(up)};

  // If the corners don't fit into the rectangle, all shrink by one factor, so that round ends stay round.
  float scale = std::min({1.0f, area.width / std::max(across.cornerPixels(), 1.0f),
                          area.height / std::max(up.cornerPixels(), 1.0f)});
  return {Sliced(across, scale, sprite->tileMiddle), Sliced(up, scale, sprite->tileMiddle)};
}

}  // namespace

void Image::SetSprite(Sprite* to) {
  if (sprite == to) return;
  sprite = to;
  Redraw();
}

void Image::SetFill(float to) {
  if (fill == to) return;
  fill = to;
  Redraw();
}

void Image::Wear(Sprite* look, Color tint) {
  if (worn_ == look && tint_ == tint) return;
  worn_ = look;
  tint_ = tint;
  Redraw();
}

Texture* Image::texture() const {
  return shown() ? shown()->texture : nullptr;
}

void Image::BuildMesh(MeshBuilder& mesh) {
  const Sprite* look = shown();
  Rect area = Area();
  if (keepsAspect && look) {
    auto& margin = look->margin;
    area = FitInto(area, look->size() - Vector2(margin.left + margin.right, margin.bottom + margin.top));
  }
  if (area.width <= 0 || area.height <= 0 || fill <= 0) return;

  Grid grid = CutUp(look, mode, area);
  for (const Stretch& row : grid.rows) {
    for (const Stretch& column : grid.columns) {
      Rect place{column.from, row.from, column.to - column.from, row.to - row.from};
      Rect part{column.pixelFrom, row.pixelFrom, column.pixelTo - column.pixelFrom,
                row.pixelTo - row.pixelFrom};
      Rect uv = look ? look->Uv(part) : Rect{0, 0, 1, 1};
      if (fill >= 1) {
        mesh.AddRect(place, uv, tint_);
      } else {
        AddFilled(mesh, Corners(place, uv), area, fillFrom, fill, tint_);
      }
    }
  }
}

}  // namespace engine
