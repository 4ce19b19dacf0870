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

std::optional<FrameCut::Mouth> MouthOf(const Shown& shown, const BoardView& view) {
  const Slot* slot = shown.component ? shown.component->slot : nullptr;
  if (!shown.pipeCell && (!slot || !slot->canGenerateChip)) return {};
  const Vector3 cell = shown.pipeCell ? *shown.pipeCell : slot->localPositionOfCenter();
  const Vector3 way = shown.localPosition - cell;
  const bool isSideways = std::abs(way.x) > std::abs(way.y);
  if (std::abs(isSideways ? way.x : way.y) < 0.01f) return {};
  const IntVector2 outwards =
      isSideways ? IntVector2(way.x > 0 ? 1 : -1, 0) : IntVector2(0, way.y > 0 ? 1 : -1);
  if (!shown.pipeCell && view.game().GetSlot(slot->position + outwards)) return {};
  return FrameCut::Mouth{cell, outwards};
}

std::optional<Rect> VisiblePart(const Shown& shown, const FrameCut::Mouth& mouth) {
  constexpr float reach = 2;      // in cells, farther than any piece
  constexpr float emerging = 10;  // in cells: how far the cut moves away on the whole way to a goal
  const Vector2 side(mouth.outwards.x, mouth.outwards.y);
  const float distance = glm::dot(Vector2(shown.localPosition - mouth.cell), side);
  const float edge = 0.5f - distance + emerging * shown.towardsTarget;
  if (edge > reach) return {};
  const float begin = side.x + side.y > 0 ? -reach : -edge;
  return side.x != 0 ? Rect{begin, -reach, reach + edge, 2 * reach}
                     : Rect{-reach, begin, 2 * reach, reach + edge};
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

  if (frameCut) {
    // A piece that is hit while it comes in has no slot any more, but is still partly behind the frame.
    const bool isHit = shown.component && !shown.component->slot;
    if (!isHit) mouth_ = MouthOf(shown, view);
    frameCut->visiblePart = mouth_ ? VisiblePart(shown, *mouth_) : std::nullopt;
  }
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
