// Every level that passes the level check can be played to its end. Faults appear where two features meet
// that no level of the game combines yet. So the levels here are generated at random from everything that
// boards support, each with many instances of a few features.
#include "engine/base/Random.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/LevelCheck.h"
#include "game/match3/levels/LevelSigns.h"
#include "game/match3/levels/LevelText.h"
#include "game/match3/play/BoardCheck.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

class RandomLevel {
 public:
  LevelDefinition level;

  explicit RandomLevel(int seed) : dice_(static_cast<uint64_t>(seed)) {
    level.size = {Roll(3, 9), Roll(3, 9)};
    level.EnsureSizeAndInit();
    level.numChips = Roll(3, 7);
    level.isPreventingGeneratorChipMatching = Roll(0, 3) == 0;
    const bool hasExits = Roll(0, 3) == 0;
    for (Cell& cell : level.slots) {
      cell.slotType = SlotType::PlayingSpace;
      cell.generatorSettings.isGeneratorOn = cell.position.y == level.size.height - 1;
      cell.isExitForFallingChip = hasExits && cell.position.y == 0;
    }

    for (int i = Roll(1, 5); i > 0; --i) Sprinkle();
    for (int i = Roll(-1, 3); i > 0; --i) AddBelt();
    for (int i = Roll(-2, 3); i > 0; --i) AddPortal(i);
    for (int i = Roll(-3, 3); i > 0; --i) Place(level.burriedElements.elements.emplace_back());
    for (int i = Roll(-3, 3); i > 0; --i) {
      auto& monster = level.monsterElements.elements.emplace_back();
      Place(monster);
      monster.itemColor = Color();
      monster.numberToCollect = Roll(1, 20);
    }
    if (Roll(0, 4) == 0) AddGenerator();
    AddGoals();
  }

 private:
  using Cell = LevelDefinition::SlotDefinition;

  Random dice_;

  int Roll(int low, int high) { return dice_.Range(low, high); }
  ItemColor Color() { return static_cast<ItemColor>(Roll(0, level.numChips)); }
  Cell& AnyCell() { return level.slots[static_cast<size_t>(Roll(0, static_cast<int>(level.slots.size())))]; }

  // Adds one random sign of the level format to some cells or to most.
  void Sprinkle() {
    const std::vector<LevelSign>& signs = LevelSigns::Common().all();
    const LevelSign& sign = signs[static_cast<size_t>(Roll(0, static_cast<int>(signs.size())))];
    const int among = Roll(2, 20);
    for (Cell& cell : level.slots) {
      if (Roll(0, among) > 0) continue;
      sign.LayOver(cell);
      sign.Count(cell, Roll(0, 3));
    }
  }

  // A straight, bent or closed belt.
  void AddBelt() {
    IntVector2 place = AnyCell().position;
    IntVector2 way = IntVector2::upDownLeftRight[static_cast<size_t>(Roll(0, 4))];
    const int side = Roll(1, 5);
    for (int i = 0, end = Roll(2, 4 * side + 1); i < end; ++i) {
      Cell* cell = level.GetSlot(place);
      if (!cell || cell->isPartOfConveyor) return;
      if (i > 0 && i % side == 0) way = {-way.y, way.x};
      cell->isPartOfConveyor = true;
      cell->conveyorDirection = way;
      place += way;
    }
  }

  void AddPortal(int number) {
    Cell *entrance = &AnyCell(), *exit = &AnyCell();
    if (entrance->position.y < exit->position.y) std::swap(entrance, exit);  // or pieces fall in a circle
    entrance->portalEntranceIndex = exit->portalExitIndex = number;
  }

  // Elements extend from their top left cell to the right and downward.
  void Place(auto& element) {
    element.size = {Roll(1, 4), Roll(1, 4)};
    element.position = {Roll(0, level.size.width - element.size.x + 1),
                        Roll(element.size.y - 1, level.size.height)};
  }

  // A generator that creates other things than the rest, and releases gingerbread men.
  void AddGenerator() {
    level.generatorSlotSettings = {{.weight = static_cast<float>(Roll(0, 50)),
                                    .hasIce = Roll(0, 2) > 0,
                                    .iceLevel = Roll(1, 4),
                                    .chipSettings = {{static_cast<ChipType>(Roll(0, 11)), Color(), 1}}}};
    auto& generator = level.slots.back().generatorSettings;
    generator.slotGeneratorSetupIndex = 0;
    generator.maxFallingElementsToGenerate = Roll(0, 3);
    level.extraFallingElements.fallingElementsList.resize(
        static_cast<size_t>(generator.maxFallingElementsToGenerate));
    level.generatorSetups = {{level.slots.back().position, {{Color()}, {Color()}}}};
  }

  // Goals: some pieces of one colour, nine of what hats and pots make, and all of most other kinds.
  void AddGoals() {
    level.goals = {20, {{.itemColor = Color(), .collectCount = Roll(1, 60)}}};
    for (int i = 1; i < std::ssize(engine::enumNames<ChipType>); ++i) {
      const auto type = static_cast<ChipType>(i);
      const ChipType maker = type == ChipType::BunnyChip             ? ChipType::MagicHat
                             : type == ChipType::GrowingElementPiece ? ChipType::GrowingElement
                                                                     : ChipType::Unknown;
      const int made = level.CountChips(maker) > 0 ? 9 : 0;
      if (CountsForGoals(type) && made + level.CountChips(type) > 0 && Roll(0, 3) > 0)
        level.goals.goals.push_back(
            {.chipType = type, .itemColor = ItemColor::AnyColor, .collectCount = made});
    }
  }
};

// Describes what keeps the automatic player from ending the game. Empty if it gets to the end, or if the
// rules end the game because no move is left. Most games are played fast.
std::string Hindrance(const LevelDefinition& level, int seed, const Match3Settings& tuning) {
  const bool isFast = seed % 4 > 0;
  StagePlay stage(tuning, {level},
                  {.activeBoosters = {ChipType::Bomb, ChipType::DiscoBall},
                   .randomSeed = seed,
                   .timeScale = isFast ? 332.0f : 1.0f,
                   .isAIPlayer = true,
                   .aiMovesNoticed = 8,
                   .isHudDissabled = isFast});
  const Match3Board& board = stage.game().board;
  int64_t lastMove = 0;
  while (!stage.outcome()) {
    const int moves = board.userMovesCount;
    stage.OnFrame(isFast ? 0.5f : 1 / 60.0f);
    for (const std::string& broken : BrokenRules(stage.game())) return broken;
    if (board.userMovesCount > moves) lastMove = board.currentFrameIndex;
    if (board.currentFrameIndex - lastMove > 120 * 60) return "it never comes to rest";
    if (moves > 1000) return "it can't be won";
  }
  return {};
}

// Seeds of levels that once revealed a fault. All are fixed now.
constexpr int found[] = {
    // Belts that waited for empty baskets
    23115, 36869, 37850, 38832, 41847, 102013, 139744, 151423, 163705,
    // Cascades that ran in a circle
    2098, 5231, 8148, 10950, 12995, 17368,
    // Powerups that replaced things to be collected
    1760, 2643, 2918, 9304,
    // Shuffles that always built the same move
    11505, 15811};

using RandomLevels = BoardTest;

TEST_F(RandomLevels, ArePlayedToTheirEnd) {
  RegisterBoardAssets();
  int played = 0;
  auto play = [&](int seed) {
    const LevelDefinition level = RandomLevel(seed).level;
    if (!CheckLevel(level, nullptr).empty()) return;
    ++played;
    EXPECT_EQ(Hindrance(level, seed, *Match3Settings::instance()), "") << seed << ": " << TextOfLevel(level);
  };
  for (int seed : found) play(seed);
  for (int seed = 1; seed <= 1000; ++seed) play(seed);
  EXPECT_GT(played, 200);
}

}  // namespace
}  // namespace QvMatch3
