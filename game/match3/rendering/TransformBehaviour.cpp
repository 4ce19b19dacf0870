#include "game/match3/rendering/TransformBehaviour.h"

#include "engine/ui/Canvas.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/SortingOf.h"

namespace QvMatch3 {
namespace {

Canvas* CanvasOf(const Label& text) {  // the text's own canvas if that sets a layer; otherwise null
  Canvas* canvas = text.object().Get<Canvas>();
  return canvas && canvas->sortingLayer ? canvas : nullptr;
}

// The rules assume a fixed place for the panel. On the way there, a thing is shifted more and more towards
// the panel's real place on the screen.
Vector3 PlaceOf(const Shown& shown, const BoardView& view) {
  if (shown.target == Shown::Target::None || !view.placeOfTarget) return shown.localPosition;
  std::optional<Vector3> target = view.placeOfTarget(shown);
  if (!target) return shown.localPosition;
  return shown.localPosition + (view.ToBoard(*target) - view.game().PanelPosition()) * shown.towardsTarget;
}

// The rectangle around the thing's own centre in which it may be seen; empty if it may be seen everywhere.
std::optional<Rect> VisiblePart(const Shown& shown) {
  constexpr float reach = 2;      // in cells, farther than any thing
  constexpr float emerging = 30;  // in cells: how far the edge moves away on the whole way to a goal
  if (!shown.mouth) return {};
  const Vector3 outwards = shown.mouth->outside - shown.mouth->cell;  // by one cell
  const Vector3 way = shown.localPosition - shown.mouth->cell;
  Vector2 low(-reach), high(reach);
  for (int axis : {0, 1}) {
    if (outwards[axis] == 0) continue;
    const float distance = std::min(way[axis] * outwards[axis], 1.0f);  // a goal may be far outside
    if (distance > 0.99f && shown.towardsTarget == 0) return Rect{};    // even if it is larger than a cell
    const float edge = 0.5f - distance + emerging * shown.towardsTarget;
    (outwards[axis] > 0 ? high : low)[axis] = outwards[axis] * edge;
  }
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

}  // namespace

void TransformBehaviour::ReadOwn() {
  for (SpriteRenderer* sprite : spriteRenderers) own_.push_back({sprite->color, *sprite->sorting()});
  for (SquareClothRenderer* cloth : clothRenderers) own_.push_back({cloth->color, *cloth->sorting()});
  for (Label* text : textRenderers) {
    const Canvas* canvas = CanvasOf(*text);
    own_.push_back({text->color, canvas ? Sorting{*canvas->sortingLayer, canvas->sortingOrder} : Sorting{}});
  }
}

void TransformBehaviour::Show(const Shown& shown, BoardView& view) {
  if (own_.empty()) ReadOwn();
  if (shown.parent && !hangsOn_) {
    TransformBehaviour* below = view.Find(*shown.parent);
    if (below && below->childrenContainer) object().SetParent(hangsOn_ = below->childrenContainer, false);
  }

  transform().SetLocalPosition(hangsOn_ ? Vector3(0) : PlaceOf(shown, view));
  transform().SetLocalEuler({0, 0, shown.localRotationOffset});
  if (offsetTransform) offsetTransform->transform().SetLocalPosition(shown.offset());
  if (scalerTransform) scalerTransform->transform().SetLocalScale(shown.totalLocalScale());

  if (frameCut) frameCut->visiblePart = VisiblePart(shown);
  auto own = own_.begin();
  auto show = [&](Drawable& drawable) {
    const Color &mine = own->color, &its = shown.color;
    drawable.color = {mine.r * its.r, mine.g * its.g, mine.b * its.b, mine.a * its.a * shown.alpha};
    drawable.tone.brightness = shown.brightness;
  };
  const Shown& leading = hangsOn_ ? *shown.parent : shown;  // a thing that hangs on another is sorted with it
  const SpriteSortingSettings asked = leading.sorting.value_or(SpriteSortingSettings());
  if (asked != sortingAsked_) sorting_ = SortingOf(sortingAsked_ = asked);
  auto sort = [&](auto& renderer) {  // the parts keep their order among themselves
    renderer.sortingLayer = sorting_ ? sorting_->layer : own->sorting.layer;
    renderer.sortingOrder = own->sorting.order + (sorting_ ? sorting_->order : 0);
  };
  for (SpriteRenderer* sprite : spriteRenderers) show(*sprite), sort(*sprite), ++own;
  for (SquareClothRenderer* cloth : clothRenderers) {
    show(*cloth), sort(*cloth), ++own;
    cloth->SetBrightness(shown.brightness);
  }
  for (Label* text : textRenderers) {
    show(*text);
    if (Canvas* canvas = CanvasOf(*text)) sort(*canvas);
    ++own;
    if (std::exchange(text_, shown.count) != shown.count) text->SetText(std::to_string(shown.count));
  }
}

}  // namespace QvMatch3
