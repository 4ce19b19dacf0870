// For each kind of component that a slot can hold: the answers to the slot's questions, and the reactions to
// its calls. A new kind of blocker is a new column here.
#include <map>
#include <sstream>

#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/ConveyorBeltBoardComponent.h"
#include "game/match3/pieces/GrowingElementChip.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/pieces/MagicHat.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/pieces/MovingElement.h"
#include "game/match3/pieces/WallBlocker.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

// All are at rest. The ice, rocks, baskets and chains have two layers, boxes and slates three.
//   . false, 0 or nothing       # true, or it reacts
//   r only when powerups replace the pieces
//   D destroyed, S spares what lies below, N spares the slot's neighbours
constexpr std::string_view answers = R"(
                                        chip moving light monster ice rock snowrock snow slate basket net box chain bubble buried wall hat rockethat pot plate gap
sortingOrder                            10   10     .     1000    20  10   200      110  5     30     50  100 50    150    2      .    10  10        .   .     .
isMovingElementRequired                 .    .      .     .       .   .    .        .    .     #      .   .   .     .      .      .    .   .         .   .     .
lastMoveFrameIndex                      -2   -2     .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
lastMoveTime                            -2   -2     .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
isSlotSwapSuspended                     .    .      .     #       #   #    #        #    .     #      #   #   #     #      .      .    #   #         #   .     #
isSlotTapSuspended                      .    .      .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
isSlotMatchingSuspended                 .    .      .     .       .   #    #        #    .     #      .   #   .     #      .      .    #   #         #   .     .
isSlotGravitySuspended                  .    .      .     #       .   #    #        #    .     .      #   #   #     #      .      .    #   #         #   .     #
isPlaceBubbleSuspended                  .    .      .     #       .   #    #        #    .     .      #   #   #     #      .      .    #   #         #   .     #
isMoving                                .    .      .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
isMoveIntoSlotSuspended                 .    .      .     #       .   #    #        #    .     #      #   #   #     #      .      .    #   #         #   .     #
blockerLevel                            .    .      .     .       2   2    2        1    3     2      1   3   2     1      1      .    .   .         .   .     .
isBlockingBurriedElement                .    .      .     .       .   #    #        #    #     .      .   #   .     #      .      .    .   .         .   .     .
isBlockingCarpetSpread                  .    .      .     .       .   #    #        #    #     .      #   #   #     #      .      .    .   .         .   .     .
isBlockingChip                          .    .      .     .       #   #    #        #    .     #      #   #   #     #      .      .    .   .         .   .     .
isMoveByConveyorSuspended               .    .      .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
canReactWithBomb                        #    .      .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
isAttachGrowingElementSuspended         .    .      .     #       #   #    #        #    .     #      #   #   #     #      .      .    #   #         #   .     #
isPowerupReplacementSuspended           .    .      .     .       #   #    #        #    .     #      #   #   #     #      .      .    .   .         .   .     .
isCreatePowerupWithThisSlotSuspended    .    .      .     #       .   .    .        .    .     .      .   .   .     .      .      .    #   #         #   .     #
isMovingWithConveyor                    #    #      .     #       #   #    #        .    .     #      #   #   #     .      #      #    #   #         #   #     #
isMovedByGravity                        #    #      .     .       #   .    .        .    .     #      .   .   .     .      .      .    .   .         .   .     .
isDestroyedByMatchingNextTo             .    .      .     .       .   .    .        #    .     #      #   #   .     #      .      .    #   #         #   .     .
isPreventingGravity                     .    .      .     #       .   #    #        #    .     .      #   #   #     #      .      .    #   #         #   .     #
isPreventingOtherChipsToFallIntoSlot    #    #      .     #       .   #    #        .    .     .      .   .   .     .      .      .    .   .         #   .     #
isPreventingReplaceByOtherChips         .    .      .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
OnSlotComponentMadeAStartMove           .    .      .     .       .   .    .        .    .     #      .   .   .     .      .      .    .   .         .   .     .
OnSlotComponentMadeATransformChange     .    .      .     .       #   .    .        .    .     #      .   .   .     .      .      .    .   .         .   .     .
AddToGoalsAtStart                       1    .      .     .       .   2    2        .    1     .      1   3   2     .      1      .    .   .         .   .     .
OnDestroyNeighbourSlotComponent         .    .      .     .       S   S    S        S    .     S      S   S   S     S      .      .    S   S         S   .     .
OnDestroySlotComponent                  .    .      .     .       DSN D    D        DSN  DS    DSN    DSN DSN DSN   DSN    D      .    DSN DSN       DSN .     .
IsCompatibleWithPickupGoal              0    .      .     .       .   22   22       .    14    .      8   8   9     .      15     .    10  .         19  .     .
isBlockingDirection                     .    .      .     .       .   .    .        .    .     .      .   .   .     .      .      #    .   .         .   .     .
IsAvailableForDiscoBombSuspended        .    .      .     .       r   #    #        #    .     #      r   #   r     #      .      .    #   #         #   .     .
Wobble                                  #    .      .     .       #   #    #        .    .     .      .   #   #     .      .      .    .   .         #   .     .
OnUpdate                                #    #      #     .       #   .    .        .    .     #      .   .   .     .      .      .    #   #         .   .     .
OnMovedBySlotGravity                    #    #      .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
OnCreatedBySlot                         #    #      .     .       .   .    .        .    .     .      .   .   .     .      .      .    .   .         .   .     .
)";

// One component between two empty slots.
struct Specimen {
  TestGame game{"_ _ _"};
  SlotComponent* it;

  explicit Specimen(std::string_view kind) : it(Make(kind, game.board())) { slot().AddComponent(it); }

  Slot& slot() { return game.At(1, 0); }
  Chip& AddPiece() { return *game.game().pieces.CreateChipInSlot(slot(), ChipType::Chip, ItemColor::Red); }

 private:
  static SlotComponent* Make(std::string_view kind, Match3Board& board) {
    BoardArena& arena = board.arena;
    using Holder = NetMatchOrDestroyNextToLock;
    if (kind == "chip") return arena.New<Chip>();
    if (kind == "moving") return arena.New<MovingElement>();
    if (kind == "light") return arena.New<LightSlotComponent>(board);
    if (kind == "monster") return arena.New<MonsterElementSlotComponent>();
    if (kind == "ice") return arena.New<IceBlocker>(2);
    if (kind == "rock") return arena.New<RockBlocker>(1, false);
    if (kind == "snowrock") return arena.New<RockBlocker>(1, true);
    if (kind == "snow") return arena.New<SnowCover>();
    if (kind == "slate") return arena.New<SlotColorSlate>(3);
    if (kind == "basket") return arena.New<BasketBlocker>(2);
    if (kind == "net") return arena.New<Holder>(Holder::Type::Net, 1);
    if (kind == "box") return arena.New<Holder>(Holder::Type::Box, 3);
    if (kind == "chain") return arena.New<Holder>(Holder::Type::Chain, 2);
    if (kind == "bubble") return arena.New<BubblesPieceBlocker>();
    if (kind == "buried") return arena.New<SlotBurriedElement>(LevelDefinition::BurriedElement{});
    if (kind == "wall") return arena.New<WallBlocker>(IntVector2::left);
    if (kind == "hat") return arena.New<MagicHat>();
    if (kind == "rockethat") return arena.New<MagicHatBomb>(ChipType::MagicHatRocket, 3);
    if (kind == "pot") return arena.New<GrowingElementChip>(ItemColor::Unknown);
    if (kind == "plate") return arena.New<ConveyorBeltPlate>();
    if (kind == "gap") return arena.New<EmptyConveyorSpace>();
    ADD_FAILURE() << "there is no component for " << kind;
    return nullptr;
  }
};

std::string Say(bool answer) {
  return answer ? "#" : ".";
}
std::string Say(int answer) {
  return answer ? std::to_string(answer) : ".";
}
std::string Say(const SlotDestroyResolution& answer) {
  std::string text = answer.isDestroyed ? "D" : "";
  if (answer.stopPropagation) text += "S";
  if (answer.isNeigbourDestroySuspendedForThisChipOnly) text += "N";
  return text.empty() ? "." : text;
}

using Question = std::function<std::string(Specimen&)>;

#define ANSWER(question) {#question, [](Specimen& s) { return Say(s.it->question()); }}

const std::map<std::string, Question> questions{
    ANSWER(sortingOrder),
    ANSWER(isMovingElementRequired),
    {"lastMoveFrameIndex", [](Specimen& s) { return Say(static_cast<int>(s.it->lastMoveFrameIndex())); }},
    {"lastMoveTime", [](Specimen& s) { return Say(static_cast<int>(s.it->lastMoveTime())); }},
    ANSWER(isSlotSwapSuspended),
    ANSWER(isSlotTapSuspended),
    ANSWER(isSlotMatchingSuspended),
    ANSWER(isSlotGravitySuspended),
    ANSWER(isPlaceBubbleSuspended),
    ANSWER(isMoving),
    ANSWER(isMoveIntoSlotSuspended),
    ANSWER(blockerLevel),
    ANSWER(isBlockingBurriedElement),
    ANSWER(isBlockingCarpetSpread),
    ANSWER(isBlockingChip),
    ANSWER(isMoveByConveyorSuspended),
    ANSWER(canReactWithBomb),
    ANSWER(isAttachGrowingElementSuspended),
    ANSWER(isPowerupReplacementSuspended),
    ANSWER(isCreatePowerupWithThisSlotSuspended),
    ANSWER(isMovingWithConveyor),
    ANSWER(isMovedByGravity),
    ANSWER(isDestroyedByMatchingNextTo),
    ANSWER(isPreventingGravity),
    ANSWER(isPreventingOtherChipsToFallIntoSlot),
    ANSWER(isPreventingReplaceByOtherChips),

    // The component lights the slot from which something set off.
    {"OnSlotComponentMadeAStartMove",
     [](Specimen& s) {
       s.it->OnSlotComponentMadeAStartMove({&s.game.At(0, 0), &s.slot(), s.it});
       return Say(!s.game.At(0, 0).backLight->intensityChanges.empty());
     }},
    // The component is drawn at the position of the other one.
    {"OnSlotComponentMadeATransformChange",
     [](Specimen& s) {
       Chip piece;
       piece.shown.localPosition = {7, 7, 0};
       s.it->OnSlotComponentMadeATransformChange(piece);
       return Say(s.it->shown.localPosition == piece.shown.localPosition);
     }},
    {"AddToGoalsAtStart",
     [](Specimen& s) {
       s.it->AddToGoalsAtStart(s.game.game());
       int count = 0;
       for (int type = 0; type < std::ssize(engine::enumNames<ChipType>); ++type)
         count += s.game.Counter(static_cast<ChipType>(type), ItemColor::Red).countAtStart;
       return Say(count);
     }},
    // Only stopPropagation has a meaning in this answer.
    {"OnDestroyNeighbourSlotComponent",
     [](Specimen& s) {
       return Say(SlotDestroyResolution{
           .stopPropagation =
               s.it->OnDestroyNeighbourSlotComponent(s.game.At(0, 0), s.game.Hit()).stopPropagation});
     }},
    {"OnDestroySlotComponent", [](Specimen& s) { return Say(s.it->OnDestroySlotComponent(s.game.Hit())); }},
    {"IsCompatibleWithPickupGoal",
     [](Specimen& s) {
       std::string types;
       for (int type = 0; type < std::ssize(engine::enumNames<ChipType>); ++type) {
         ChipTypeDef goal{static_cast<ChipType>(type), ItemColor::Red};
         if (s.it->IsCompatibleWithPickupGoal(goal)) types += std::to_string(type);
       }
       return types.empty() ? "." : types;
     }},
    {"isBlockingDirection",
     [](Specimen& s) {
       EXPECT_FALSE(s.it->isBlockingDirection(IntVector2::right));
       return Say(s.it->isBlockingDirection(IntVector2::left));
     }},
    {"IsAvailableForDiscoBombSuspended",
     [](Specimen& s) {
       bool whenReplacing = s.it->IsAvailableForDiscoBombSuspended(true);
       return whenReplacing && !s.it->IsAvailableForDiscoBombSuspended(false) ? "r" : Say(whenReplacing);
     }},
    {"Wobble",
     [](Specimen& s) {
       WobbleSettings settings{.duration = 1};
       s.it->Wobble(&settings);
       s.it->OnUpdate(0.1f);
       return Say(s.it->shown.wobbleLocalScale != Vector3(1));
     }},
    // True if the update sets any of the values that are drawn.
    {"OnUpdate",
     [](Specimen& s) {
       if (!s.it->isChip()) s.AddPiece();
       constexpr Vector3 odd{9, 9, 9};
       Shown& shown = s.it->shown;
       shown.localPosition = shown.slotOffsetPosition = odd;
       shown.brightness = 9;
       auto* hat = dynamic_cast<MagicHat*>(s.it);
       if (hat) hat->bunnyOffset = odd;
       s.it->OnUpdate(0.1f);
       return Say(shown.localPosition != odd || shown.slotOffsetPosition != odd || shown.brightness != 9 ||
                  (hat && hat->bunnyOffset != odd));
     }},
    {"OnMovedBySlotGravity",
     [](Specimen& s) {
       s.it->OnMovedBySlotGravity(s.game.At(0, 0), s.slot(), {});
       return Say(s.it->isMoving());
     }},
    {"OnCreatedBySlot",
     [](Specimen& s) {
       s.it->OnCreatedBySlot(s.slot());
       return Say(s.it->isMoving());
     }},
};

TEST_F(BoardTest, EveryComponentAnswersTheQuestionsOfItsSlot) {
  std::istringstream table{std::string(answers)};
  std::string line, word;
  std::getline(table, line);
  std::getline(table, line);
  std::istringstream header(line);
  std::vector<std::string> kinds;
  while (header >> word) kinds.push_back(word);

  size_t asked = 0;
  for (std::string question; table >> question; ++asked) {
    ASSERT_TRUE(questions.contains(question)) << question;
    for (auto& kind : kinds) {
      std::string expected;
      table >> expected;
      Specimen specimen(kind);
      EXPECT_EQ(questions.at(question)(specimen), expected) << kind << ": " << question;
    }
  }
  EXPECT_EQ(asked, questions.size());
}

}  // namespace
}  // namespace QvMatch3
