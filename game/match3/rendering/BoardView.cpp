#include "game/match3/rendering/BoardView.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/TypeName.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/play/BoardBuilder.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

constexpr float frameWidth = 0.25f;  // around the cells

// The element with which an empty basket falls, and the plates of a belt, which is drawn as a whole.
bool IsInvisible(PieceType type) {
  return type == PieceType::MovingElement || type == PieceType::ConveyorBeltPlate;
}

Steps DestroyLater(Ref<Object> object, float seconds) {
  co_await Seconds{seconds};
  if (object) object->Destroy();
}

}  // namespace

bool BoardView::PieceCreatorPool::Fits(const PieceLook& look) const {
  return type == look.pieceType && (chipTypeList.empty() || Contains(chipTypeList, look.chipType)) &&
         (itemColorList.empty() || Contains(itemColorList, look.itemColor));
}

void BoardView::Init(Match3Game& game) {
  game_ = &game;
  StopRunning();
  SetPlace({});
  for (auto& [number, body] : bodies_) LetGo(body);
  bodies_.clear();
  overlays_ = object().GetAllBelow<BoardOverlay>();
  for (BoardOverlay* overlay : overlays_) overlay->OnNewGame();
  ShowFloors();
  Refresh();
}

void BoardView::ShowFloors() {
  LevelDefinitionTilesSlotsProvider cells(game_->level);
  if (floor) floor->Show(cells);

  if (!conveyorFloor) return;
  ListSlotsProvider holes = HolesAndBelts(game_->level);
  conveyorFloor->object().SetActive(holes.MaxSlots() > 0);
  if (holes.MaxSlots() > 0) conveyorFloor->Show(holes);
}

void BoardView::FitInto(const Rect& area) {
  const Vector2 cells = Vector2(game_->board.size.x, game_->board.size.y) + 2 * frameWidth;
  const float scale = std::min({area.width / cells.x, area.height / cells.y, largestCell});
  transform().SetLocalScale({scale, scale, 1});
  transform().SetPosition({area.x + area.width / 2, area.y + area.height / 2, 0});
}

void BoardView::FitInto(const RectTransform& area) {
  const auto corners = area.WorldCorners();
  FitInto({corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y});
}

void BoardView::Refresh() {
  ++frame_;
  for (const Shown* shown : game_->board.shown.All()) ShowRecord(*shown);
  for (auto entry = bodies_.begin(); entry != bodies_.end();) {
    const bool isGone = entry->second.lastSeen != frame_;
    if (isGone) LetGo(entry->second);
    entry = isGone ? bodies_.erase(entry) : std::next(entry);
  }
  for (BoardOverlay* overlay : overlays_) overlay->Render(game_->board);
}

void BoardView::ShowRecord(const Shown& shown) {
  // A flower makes its piece when it lands, so the piece comes later in the list.
  if (shown.parent && !bodies_.contains(shown.parent->number)) ShowRecord(*shown.parent);
  auto found = bodies_.find(shown.number);
  Body* body = found != bodies_.end() ? &found->second : MakeBody(shown);
  const bool isNew = std::exchange(body->lastSeen, frame_) == 0;
  if (!body->object) return;
  for (PieceVisual* part : body->parts) part->Show(shown, *this);
  if (isNew) body->object->SetActive(true);  // only now that its parts are set up
}

// A record without a template gets an empty body, so that the search isn't repeated.
BoardView::Body* BoardView::MakeBody(const Shown& shown) {
  Body& body = bodies_[shown.number];
  auto pool = std::ranges::find_if(pieceCreatorPools, [&](auto& entry) { return entry.Fits(shown.look); });
  if (pool == pieceCreatorPools.end() || !pool->templateObject) {
    const PieceLook& look = shown.look;
    const bool isPowerup = look.pieceType == PieceType::PowerupChip;
    if (!IsInvisible(look.pieceType))
      Log::Error("NO POOL FOR ", isPowerup ? engine::ToText(look.chipType) : engine::ToText(look.pieceType));
    return &body;
  }
  body.object = pool->templateObject->Copy(boardContainer, false);
  body.parts = body.object->GetAllBelow<PieceVisual>();
  return &body;
}

void BoardView::LetGo(Body& body) {
  if (!body.object) return;
  float seconds = 0;
  for (PieceVisual* part : body.parts) seconds = std::max(seconds, part->OnGone());
  if (seconds <= 0) return body.object->Destroy();
  body.parts.front()->Run(DestroyLater(body.object, seconds));
}

TransformBehaviour* BoardView::Find(const Shown& shown) const {
  auto found = bodies_.find(shown.number);
  return found != bodies_.end() && found->second.object ? found->second.object->Get<TransformBehaviour>()
                                                        : nullptr;
}

std::optional<Vector3> BoardView::PlaceOf(int64_t number) const {
  auto found = bodies_.find(number);
  if (found == bodies_.end() || !found->second.object) return {};
  return found->second.object->transform().Position();
}

// Sliding the whole board.

void BoardView::StartInAnimation() {
  const WinScreenBoardInAnimation& settings = game_->tuning.winScreenInAnimation;
  StopRunning();
  Run(Slide({settings.offset, settings.scale}, {}, settings.duration, settings.curve));
}

void BoardView::StartWinScreenBoardAnimation() {
  const WinScreenBoardOutAnimation& settings = game_->tuning.winScreenBoardOutAnimation;
  const Transform& container = boardContainer->transform();
  const Place start{container.LocalPosition(), container.scale};
  StopRunning();
  Run(Slide(start, {start.position + settings.offset, start.scale}, settings.duration, settings.outCurve));
}

Steps BoardView::Slide(Place from, Place to, float duration, Curve curve) {
  for (float time = 0;; time += co_await NextFrame{}) {
    const float share = Eased(curve, duration > 0 ? Clamp01(time / duration) : 1);
    SetPlace({LerpUnclamped(from.position, to.position, share), LerpUnclamped(from.scale, to.scale, share)});
    if (time >= duration) co_return;
  }
}

void BoardView::SetPlace(const Place& place) {
  boardContainer->transform().SetLocalPosition(place.position);
  boardContainer->transform().SetLocalScale(place.scale);
}

}  // namespace QvMatch3
