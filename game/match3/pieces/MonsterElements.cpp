#include "game/match3/pieces/MonsterElements.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/board/Match3GameHost.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

void MonsterElements::Init(Match3GameHost& game, const LevelDefinition& level) {
  for (auto& element : level.monsterElements.elements) {
    pieces.push_back(game.board->arena.New<MonsterElementPieces>());
    pieces.back()->Init(game, element);
  }
}

void MonsterElements::AddToGoalsAtStart(Match3GameHost& game) const {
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

void MonsterElementPieces::Init(Match3GameHost& game, const LevelDefinition::MonsterElement& element) {
  this->element = element;
  if (auto* shown = game.CreateMonsterElementBehaviour()) {
    shown->Init(element);
    shown->transformBehaviour()->SetLocalPosition(LocalPositionOfCenter(game));
    shown->SetCount(element.numberToCollect);
    elementBehaviour = shown;
  }
  for (int x = 0; x < element.size.x; ++x) {
    for (int y = 0; y < element.size.y; ++y) {
      Slot* slot = game.board->GetSlot(element.position + IntVector2{x, -y});
      if (!slot) continue;
      slotComponents.push_back(game.board->arena.New<MonsterElementSlotComponent>());
      slot->AddComponent(slotComponents.back());
    }
  }
}

Vector3 MonsterElementPieces::LocalPositionOfCenter(const Match3GameHost& game) const {
  if (elementBehaviour) return elementBehaviour->transformBehaviour()->localPosition();
  return (game.board->LocalPositionOfCenter(element.position) +
          game.board->LocalPositionOfCenter(element.oppositeCornerPosition())) *
         0.5f;
}

void MonsterElementPieces::OnCollected(Match3GameHost& game) {
  if (isCollected()) return;
  ++collectedCount;
  if (elementBehaviour) {
    elementBehaviour->SetCount(element.numberToCollect - collectedCount);
    elementBehaviour->DoEatAnimation();
    game.CreateParticles(LocalPositionOfCenter(game),
                         {PositionType::OnDestroyChip, ChipType::Chip, element.itemColor});
  }
  if (isCollected()) Leave(game);
}

void MonsterElementPieces::Leave(Match3GameHost& game) {
  CollectGoalParams flight;
  for (auto* marker : slotComponents) {
    flight.otherAffectedSlots.push_back(marker->lastConnectedSlot);
    marker->RemoveFromGame();
  }
  flight.goal = game.GetActiveGoal({ChipType::MonsterBlocker, element.itemColor});
  if (elementBehaviour) {
    elementBehaviour->SetCount(0);
    flight.moveTransform = elementBehaviour->transformBehaviour();
  }
  game.Run(flight);
}

}  // namespace QvMatch3
