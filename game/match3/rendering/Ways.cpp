#include "game/match3/rendering/Ways.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/TypeName.h"
#include "game/core/QvUtil.h"
#include "game/match3/pieces/ConveyorBeltBoardComponent.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/Icons.h"

namespace QvMatch3 {
namespace {

void Show(const Ref<Object>& object, bool isShown) {
  if (object) object->SetActive(isShown);
}

float TurnOf(IntVector2 direction) {  // degrees from upright, anticlockwise
  return -QvUtil::VisualRotationAngleUpAxis(Vector3(direction.x, direction.y, 0));
}

}  // namespace

void WallBehaviour::Show(const Shown& shown, BoardView&) {
  const IntVector2 side = shown.look.direction;
  QvMatch3::Show(wallVertical, side.x != 0);
  QvMatch3::Show(wallHorizontal, side.x == 0);
  for (const Ref<Object>& wall : {wallVertical, wallHorizontal}) {
    if (wall) wall->transform().SetLocalPosition({side.x * 0.5f, side.y * 0.5f, 0});
  }
}

void PipeBehaviour::Show(const Shown& shown, BoardView& view) {
  if (std::exchange(isShown_, true)) return;
  const bool isExit = shown.look.isExit;
  if (rotator)
    rotator->transform().SetLocalEuler({0, 0, TurnOf(shown.look.direction) - (isExit ? 0.0f : 180.0f)});
  for (const Ref<Object>& part : visibleWhenEntrance) QvMatch3::Show(part, !isExit);
  for (const Ref<Object>& part : visibleWhenExit) QvMatch3::Show(part, isExit);
  const Color color = view.game().tuning.pipeSettings.GetColor(shown.look.colorIndex);
  for (SpriteRenderer* sprite : coloredSprites) {
    if (sprite) sprite->color = {color.r, color.g, color.b, sprite->color.a};
  }
}

void JumpRampBehaviour::Show(const Shown& shown, BoardView& view) {
  if (rotator) rotator->transform().SetLocalEuler({0, 0, TurnOf(shown.look.direction)});
  if (!arrows) return;
  constexpr int steps = 50;      // two pixels each; finer ones would need a new picture in every frame
  constexpr float fade = 0.25f;  // of the cell, at each end
  offset_ = std::fmod(offset_ + Clock::FrameTime() * view.game().tuning.exitScrollSpeed, 1.0f);
  const int step = static_cast<int>(offset_ * steps);
  if (std::exchange(step_, step) == step) return;
  arrows->Clear();
  arrows->AddCell({0, 0}, {0, 1}, static_cast<float>(step) / steps, {}, fade);
}

void SpecialGeneratorBehaviour::Show(const Shown& shown, BoardView& view) {
  if (std::exchange(isShown_, true)) return;
  Match3Game& game = view.game();
  const Slot* slot = game.GetSlot(game.BoardPositionFromLocalPositionRound(shown.localPosition));
  if (!slot || !slot->generatorSlotSettings) return;
  // A generator of ice shows only the ice, whatever is in it.
  using Setting = LevelDefinition::ChipGenerationSettings::ChipSetting;
  const std::vector<Setting> ice{{.chipType = ChipType::IceOnChip, .itemColor = ItemColor::Unknown}};
  const auto& settings =
      slot->generatorSlotSettings->hasIce ? ice : slot->generatorSlotSettings->chipSettings;
  const float width = availableSize / static_cast<float>(std::max<size_t>(1, settings.size()));
  for (float x = (width - availableSize) / 2; const auto& setting : settings) {
    const float place = std::exchange(x, x + width);
    Sprite* icon = IconOf(game.tuning, setting.chipType, setting.itemColor);
    if (!icon) {
      Log::Warning("MISSING DISPLAY FOR ", engine::ToText(setting.chipType));
      continue;
    }
    auto* sprite = pool.Next<SpriteRenderer>(true);
    if (!sprite) return;
    sprite->sprite = icon;
    sprite->transform().SetLocalPosition({place, 0, 0});
    sprite->transform().SetLocalScale(Vector3(width / icon->bounds().width));
  }
}

void ConveyorBeltBehaviour::Render(const Match3Board& board) {
  std::vector<const ConveyorBeltBoardComponent*> belts;
  float sum = 0;
  for (const BoardComponent* component : board.boardComponents) {
    auto* belt = dynamic_cast<const ConveyorBeltBoardComponent*>(component);
    if (!belt) continue;
    belts.push_back(belt);
    sum += belt->tile + belt->color.r + belt->color.g + belt->color.b;
  }
  if (std::exchange(shown_, sum) == sum || !strips) return;
  strips->Clear();
  for (const ConveyorBeltBoardComponent* belt : belts) {
    for (const auto& [cell, way] : belt->ground)
      strips->AddCell(Vector2(board.LocalPositionOfCenter(cell)), {way.x, way.y}, belt->tile, belt->color);
  }
}

}  // namespace QvMatch3
