#include "game/match3/pieces/MonsterElements.h"

#include <algorithm>

#include "game/match3/actions/CollectGoalAction.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

void MonsterElements::Init(Match3Game& game, const LevelDefinition& level) {
  for (auto& element : level.monsterElements.elements) {
    pieces.push_back(game.board.arena.New<MonsterElementPieces>());
    pieces.back()->Init(game, element);
  }
}

void MonsterElements::AddToGoalsAtStart(Match3Game& game) const {
  for (auto* monster : pieces)
    game.AddToGoalAtStart({ChipType::MonsterBlocker, monster->element.itemColor}, 1);
}

MonsterElementPieces* MonsterElements::GetPieceThatNeedsFeeding(const ChipTypeDef& what) const {
  if (what.chipType != ChipType::Chip) return nullptr;
  auto found = std::ranges::find_if(pieces, [&](auto* monster) {
    return monster->isMoreChipsRequiredToCollect() && monster->element.itemColor == what.itemColor;
  });
  return found == pieces.end() ? nullptr : *found;
}

bool MonsterElements::IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& what) const {
  ChipTypeDef food{ChipType::Chip, what.itemColor};
  return what.chipType == ChipType::MonsterBlocker && GetPieceThatNeedsFeeding(food) && slot.chip() &&
         slot.chip()->IsCompatibleWithPickupGoal(food);
}

void MonsterElementPieces::Init(Match3Game& game, const LevelDefinition::MonsterElement& element) {
  this->element = element;
  shown.look = {.pieceType = PieceType::MonsterElement, .itemColor = element.itemColor, .size = element.size};
  shown.localPosition = (game.LocalPositionOfCenter(element.position) +
                         game.LocalPositionOfCenter(element.oppositeCornerPosition())) *
                        0.5f;
  shown.count = element.numberToCollect;
  game.board.shown.Add(shown);
  for (int x = 0; x < element.size.x; ++x) {
    for (int y = 0; y < element.size.y; ++y) {
      Slot* slot = game.board.GetSlot(element.position + IntVector2{x, -y});
      if (!slot) continue;
      slotComponents.push_back(game.board.arena.New<MonsterElementSlotComponent>());
      slot->AddComponent(slotComponents.back());
    }
  }
}

void MonsterElementPieces::OnCollected(Match3Game& game) {
  if (isCollected()) return;
  ++collectedCount;
  shown.count = element.numberToCollect - collectedCount;
  game.CreateParticles(shown.localPosition,
                       {PositionType::OnDestroyChip, ChipType::MonsterBlocker, element.itemColor});
  if (isCollected()) Leave(game);
}

void MonsterElementPieces::Leave(Match3Game& game) {
  CollectGoalAction::Params flight{.goal = game.GetActiveGoal({ChipType::MonsterBlocker, element.itemColor}),
                                   .moveTransform = &shown};
  for (auto* marker : slotComponents) {
    flight.otherAffectedSlots.push_back(marker->lastConnectedSlot);
    marker->RemoveFromGame();
  }
  slotComponents.clear();
  game.Start<CollectGoalAction>(flight);
}

}  // namespace QvMatch3
