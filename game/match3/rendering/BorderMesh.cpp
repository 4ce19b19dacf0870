#include "game/match3/rendering/BorderMesh.h"

#include <algorithm>

namespace QvMatch3 {
namespace {

constexpr Rect wholePicture{0, 0, 1, 1};

// Which neighbours of a cell exist.
struct Around {
  bool left, right, up, down, upLeft, upRight, downLeft, downRight;

  Around(const TilesSlotsProvider& slots, IntVector2 cell) {
    auto has = [&](int x, int y) { return slots.GetSlot(cell + IntVector2{x, y}).isOccupied; };
    left = has(-1, 0), right = has(1, 0), up = has(0, 1), down = has(0, -1);
    upLeft = has(-1, 1), upRight = has(1, 1), downLeft = has(-1, -1), downRight = has(1, -1);
  }
};

template <class Visit>
void EachOccupied(TilesSlotsProvider& slots, float slotSize, Visit visit) {
  Vector2 start = slots.StartPosition(slotSize);
  for (const TilesSlotsProvider::Slot& slot : slots.GetAllSlots()) {
    if (!slot.isOccupied) continue;
    visit(start + Vector2(slot.position.x, slot.position.y) * slotSize, Around(slots, slot.position));
  }
}

class Frame {
 public:
  Frame(MeshBuilder& mesh, const BorderShape& shape) : mesh_(mesh), shape_(shape) {}

  void Add(Vector2 place, const Around& around) {
    corner_ = place;
    AddStrips(around);
    AddInnerCorners(around);
    AddOuterCorners(around);
  }

 private:
  MeshBuilder& mesh_;
  const BorderShape& shape_;
  Vector2 corner_{0};  // the lower left one of the cell

  // How far the frame reaches out of the cells.
  float Outside() const { return shape_.borderSize - shape_.borderOffset; }

  // Whether the frame along one side of a cell turns outwards at its end. next is the neighbour at that end,
  // diagonal the cell in front of that neighbour.
  bool Turns(bool next, bool diagonal) const {
    return diagonal && (next || !shape_.dontConnectDiagonalSlots);
  }

  // How much of a cell's side the corner at its end takes.
  float CornerPart(bool next, bool diagonal) const {
    return Turns(next, diagonal) ? Outside() : next ? 0 : shape_.borderOffset;
  }

  // x and y are measured from the cell's lower left corner.
  void AddPiece(float x, float y, float width, float height, const Rect& uv) {
    mesh_.AddRect({corner_.x + x, corner_.y + y, width, height}, uv);
  }

  // A shorter strip shows a shorter part of the picture, so that all are equally sharp.
  void AddStrips(const Around& a) {
    const float size = shape_.slotSize, border = shape_.borderSize, in = size - shape_.borderOffset;
    auto shown = [&](float length) { return std::min(0.5f, 0.25f * length / border); };
    auto upright = [&](float x, float low, float high, float u) {
      const float length = size - low - high;
      AddPiece(x, low, border, length, {u, 0.25f, 0.25f, shown(length)});
    };
    auto level = [&](float y, float low, float high, float v) {
      const float length = size - low - high;
      AddPiece(low, y, length, border, {0.25f, v, shown(length), 0.25f});
    };
    if (!a.left) upright(-Outside(), CornerPart(a.down, a.downLeft), CornerPart(a.up, a.upLeft), 0);
    if (!a.right) upright(in, CornerPart(a.down, a.downRight), CornerPart(a.up, a.upRight), 0.75f);
    if (!a.down) level(-Outside(), CornerPart(a.left, a.downLeft), CornerPart(a.right, a.downRight), 0);
    if (!a.up) level(in, CornerPart(a.left, a.upLeft), CornerPart(a.right, a.upRight), 0.75f);
  }

  void AddCorner(float x, float y, float u, float v) {
    AddPiece(x, y, shape_.borderSize, shape_.borderSize, {u, v, 0.25f, 0.25f});
  }

  // Each corner is drawn by the cell that has it at its upper end, so that none is drawn twice.
  void AddInnerCorners(const Around& a) {
    const float size = shape_.slotSize, offset = shape_.borderOffset;
    const float in = size - offset;         // where the frame beyond the right or upper side starts
    const float before = size - Outside();  // where a corner starts that ends on the cell's upper right
    if (!a.up && Turns(a.left, a.upLeft)) AddCorner(-offset, in, 0.25f, 0.25f);
    if (!a.left && Turns(a.up, a.upLeft)) AddCorner(-Outside(), before, 0.5f, 0.5f);
    if (!a.right && Turns(a.up, a.upRight)) AddCorner(in, before, 0.25f, 0.5f);
    if (!a.up && Turns(a.right, a.upRight)) AddCorner(before, in, 0.5f, 0.25f);
  }

  void AddOuterCorners(const Around& a) {
    const float out = -Outside(), in = shape_.slotSize - shape_.borderOffset;
    auto ends = [&](bool side, bool other, bool diagonal) {
      return !side && !other && !Turns(false, diagonal);
    };
    if (ends(a.up, a.left, a.upLeft)) AddCorner(out, in, 0, 0.75f);
    if (ends(a.up, a.right, a.upRight)) AddCorner(in, in, 0.75f, 0.75f);
    if (ends(a.down, a.left, a.downLeft)) AddCorner(out, out, 0, 0);
    if (ends(a.down, a.right, a.downRight)) AddCorner(in, out, 0.75f, 0);
  }
};

// Draws a cell in three columns and rows. The outer ones are as wide as the part of the frame that covers the
// cell, and are drawn only where they lead to a neighbour. So a corner between two neighbours stays open if
// the diagonal cell there is missing.
void AddNotchedCell(MeshBuilder& mesh, Vector2 place, const Around& a, const BorderShape& shape) {
  const bool there[3][3] = {{a.down && a.left && a.downLeft, a.down, a.down && a.right && a.downRight},
                            {a.left, true, a.right},
                            {a.up && a.left && a.upLeft, a.up, a.up && a.right && a.upRight}};
  const float edge = shape.borderOffset / shape.slotSize;
  const float from[] = {0, edge, 1 - edge, 1};
  for (int y = 0; y < 3; ++y) {
    for (int x = 0; x < 3; ++x) {
      if (!there[y][x]) continue;
      Rect part{from[x], from[y], from[x + 1] - from[x], from[y + 1] - from[y]};
      Vector2 corner = place + part.Min() * shape.slotSize;
      mesh.AddRect({corner.x, corner.y, part.width * shape.slotSize, part.height * shape.slotSize}, part);
    }
  }
}

// Draws a cell that is shortened on each side without a neighbour.
void AddPlainCell(MeshBuilder& mesh, Vector2 place, const Around& a, const BorderShape& shape) {
  const float edge = shape.borderOffset / shape.slotSize;
  float left = a.left ? 0 : edge, down = a.down ? 0 : edge;
  Rect part{left, down, 1 - left - (a.right ? 0 : edge), 1 - down - (a.up ? 0 : edge)};
  Vector2 corner = place + part.Min() * shape.slotSize;
  mesh.AddRect({corner.x, corner.y, part.width * shape.slotSize, part.height * shape.slotSize}, part);
}

bool HasNotch(const Around& a) {
  return (a.up && ((a.right && !a.upRight) || (a.left && !a.upLeft))) ||
         (a.down && ((a.right && !a.downRight) || (a.left && !a.downLeft)));
}

}  // namespace

void AddBorder(MeshBuilder& mesh, TilesSlotsProvider& slots, const BorderShape& shape) {
  Frame frame(mesh, shape);
  EachOccupied(slots, shape.slotSize, [&](Vector2 place, const Around& a) { frame.Add(place, a); });
}

void AddFloor(MeshBuilder& mesh, TilesSlotsProvider& slots, const BorderShape& shape) {
  EachOccupied(slots, shape.slotSize, [&](Vector2 place, const Around& a) {
    if (!shape.dontConnectDiagonalSlots) {
      mesh.AddRect({place.x, place.y, shape.slotSize, shape.slotSize}, wholePicture);
    } else if (HasNotch(a)) {
      AddNotchedCell(mesh, place, a, shape);
    } else {
      AddPlainCell(mesh, place, a, shape);
    }
  });
}

}  // namespace QvMatch3
