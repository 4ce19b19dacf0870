// Whole games, from the first step to the end of the celebration, are the same on every machine, in every
// build and thread, and whether they are drawn or not. Levels and tuning belong to this test, so that
// designers can change those of the game.
//
// Each game has one number, a hash over the state of the game after each step. A changed hash shows that the
// rules changed, but not how. Accept new hashes only if the change was intended and every test that can say
// what is wrong passes. A rule that only these hashes cover lacks a test of its own.
#include <array>
#include <atomic>
#include <thread>
#include <typeinfo>

#include "engine/base/Random.h"
#include "game/match3/pieces/GrowingElementChip.h"
#include "game/match3/play/BoardCheck.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

constexpr std::array<uint64_t, 20> hashes{
    5287839855863648280u,  4447281188249091696u,  9035687539728768757u,  6744283014549961278u,
    9266197689196188046u,  10131195684109450414u, 15130157950374581438u, 2982098251436285112u,
    16814408926812571066u, 15630679446245675114u, 14208385185442112124u, 6131972704243284530u,
    1408863861829771005u,  397299790480838293u,   4825553756516187552u,  10507845093678209789u,
    256094932060332863u,   3319597798860986059u,  596841016806951646u,   7664866299563658837u};

// Levels that together have everything that can lie on a board.

LevelDefinition Level(const std::vector<std::string>& rows, std::vector<GoalConfig> goals) {
  LevelDefinition level = LevelFromRows(rows);
  level.goals = {25, std::move(goals)};
  return level;
}

std::vector<LevelDefinition> Levels() {
  const std::string open = "*+ *+ *+ *+ *+ *+ *+", row = "* * * * * * *";
  std::vector<LevelDefinition> levels{
      Level({open, row, "* * _x2 _x2 _x2 * *", "*i2 *i * * * *i *i2", "* *n * *k2 * *n *", row, row},
            {{.chipType = ChipType::Box, .collectCount = 8},
             {.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 45}}),
      Level({open, row, "* * h * h-q3 * *", "* * * & * * *", "* h! * * * * *", row, row},
            {{.chipType = ChipType::BunnyChip, .collectCount = 16},
             {.chipType = ChipType::GrowingElementPiece, .collectCount = 6}}),
      Level({open, row, "*> *> *> => *> *> *>", "* *w> * * * *w< *", "*^ *< * * * *> *v", "*> *^ * * * *^ *<",
             row},
            {{.chipType = ChipType::Chip, .itemColor = ItemColor::Blue, .collectCount = 40},
             {.chipType = ChipType::Chip, .itemColor = ItemColor::Yellow, .collectCount = 40}}),
      Level({open, "* * * * * * *", "*t *t2 _t * _t * *t", "*f *f * * * *f *f", "*: * * ##l2 * * *:", row,
             "*: * * * * * *:"},
            {{.chipType = ChipType::RockBlocker, .collectCount = 2},
             {.chipType = ChipType::Chip, .itemColor = ItemColor::Green, .collectCount = 45}}),
      Level(
          {"*+ d+ *+ *+ *+ d+ *+", row, "* *(0 . *j . *(1 *", "* . . . . . *", "* *)1 * * * *)0 *",
           "*/v> * *a *a * * */v<", "*e *e *e *e *e *e *e"},
          {{.chipType = ChipType::FallingGingerbreadMan, .collectCount = 3}, {.chipType = ChipType::Carpet}}),
      Level({open, row, "* *s2 *s * _ _ *", "* *s *s2 * _ _ *", "c * * # * * c", "* m * #l2 * u *", row},
            {{.chipType = ChipType::BurriedElement},
             {.chipType = ChipType::MonsterBlocker, .itemColor = ItemColor::Yellow, .collectCount = 1},
             {.chipType = ChipType::CookiePickup, .collectCount = 2}}),
      // So narrow that it has to be shuffled.
      Level({"*+ *+ *+ *+", "* * * *", "* * * *"},
            {{.chipType = ChipType::Chip, .itemColor = ItemColor::Purple, .collectCount = 30}}),
  };
  levels[5].burriedElements.elements = {{.position = {1, 4}, .size = {2, 2}}};
  levels[5].monsterElements.elements = {
      {.position = {4, 4}, .size = {2, 2}, .itemColor = ItemColor::Yellow, .numberToCollect = 25}};
  levels[4].extraFallingElements = {{{.minMovesBeforeActive = 2}}};
  levels[4].GetSlot({3, 6})->generatorSettings.maxFallingElementsToGenerate = 1;
  return levels;
}

void MakeLively(Match3Settings& tuning) {
  tuning.generalSettings.waitIfRocketHitsPowerup = true;
  tuning.gravitySettings = {.maxVelocity = 14, .gravityRange = {30, 40}, .minVelocityRange = {3, 4}};
  tuning.pipeSettings.minVelocity = 4;
  tuning.pipeSettings.maxVelocity = 12;
  tuning.pipeSettings.maxContinueVelocity = 8;
  tuning.swapChipsActionSettings.duration = 0.16f;
  tuning.showSwapNotPossibleActionSettings.duration = 0.11f;
  tuning.swipeAffectorSettings.minAffectorDuration = 0.2f;
  for (VanishSettings* vanish : std::initializer_list<VanishSettings*>{
           &tuning.destroyActionSettings, &tuning.destroyActionGrowSettings, &tuning.destroyBoxActionSettings,
           &tuning.destroyChipActionExplosionSettings, &tuning.destroyFromGravityAction}) {
    vanish->duration = 0.2f;
    vanish->holdGravityOnChip = true;
    vanish->holdGravityDuration = 0.08f;
  }
  tuning.destroyAfterSettings.durationToHoldMax = 0.3f;
  tuning.collectGoalSettings.travelDuration = tuning.collectBurriedEelementSettings.travelDuration = 0.45f;
  tuning.collectGoalSettings.scaleUpDuration = tuning.collectBurriedEelementSettings.scaleUpDuration = 0.15f;
  CollectPointsActionSettings& points = tuning.collectPointsActionSettings;
  points.enabled = points.enableForGoals = points.enableForPowerupBlow = points.enableForPowerupCreate = true;
  points.appearDuration = points.travelDuration = 0.2f;
  CreatePowerupActionSettings& creation = tuning.createPowerupActionSettings;
  creation.durationForChip = 0.18f;
  creation.delayForPowerup = 0.12f;
  creation.durationForPowerup = 0.26f;
  tuning.flyRocketPieceSettings.speedRange = {9, 22};
  tuning.flyRocketPieceSettings.accelerationTime = {0, 0.35f};
  tuning.flyRocketPieceSettings.initialDelay = 0.05f;
  SeekingMissileActionSettings& missile = tuning.seekingMissileSettings;
  missile.bigRadiusNormalized = 0.8f;
  missile.radiusRatio = 0.6f;
  missile.bigExitDistanceRange = {0.25f, 0.5f};
  missile.smallExitDistanceRange = {0.3f, 0.6f};
  missile.bigCircleAccelerationCurve = missile.smallCircleAccelerationCurve =
      missile.lineAccelerationCurve = {.range = {0.15f, 0.35f}, .duration = 0.5f};
  tuning.discoBallDestroyActionSettings.amplitudeRange = {0.02f, 0.05f};
  tuning.hammerHitSettings = {.timeWhenHammerHit = 0.35f, .duration = 0.6f};
  tuning.conveyorBeltSettings.duration = tuning.conveyorBeltSettings.pipeDuration = 0.35f;
  tuning.conveyorBeltSettings.travelCurve = tuning.conveyorBeltSettings.pipeTravelCurve =
      Curve::Linear(0, 0, 1, 1);
}

// A hash over everything that affects the game. Positions, scales, colours and lights on the screen don't.
class Hash {
 public:
  uint64_t value = 14695981039346656037u;

  void Add(int64_t number) { value = (value ^ static_cast<uint64_t>(number)) * 1099511628211u; }
  void Add(const char* text) {
    for (; *text; ++text) Add(*text);
  }
  // The next random number depends on all draws before it, so it stands for them.
  void Add(RandomProvider source) { Add(source.Range(0, 1 << 30)); }

  void Add(StagePlay& stage) {
    const Match3Board& board = stage.game().board;
    for (const Slot* slot : board.sortedSlotsUpdateList) Add(*slot);
    for (const ActionManager* queue : {&board.actionManager, &board.nonChangeStateActionMenager}) {
      for (const BoardAction* action : queue->actions) Add(typeid(*action).name());
    }
    for (const CollectItemsGoal& goal : stage.game().goals.goals) Add(goal.RemainingCount());
    Add(stage.state.MovesRemaining());
    Add(board.userMovesCount);
    Add(board.userScore);
    Add(board.currentCoins);
    Add(*board.randomProvider);
    Add(board.otherRandomProvider);
  }

 private:
  void Add(const Slot& slot) {
    for (const SlotComponent* component : slot.components) {
      Add(typeid(*component).name());
      Add(component->blockerLevel());
      Add(component->shownLayer());
      Add(component->isMoving());
    }
    if (const Chip* chip = slot.chip()) {
      Add(static_cast<int>(chip->chipType));
      Add(static_cast<int>(chip->itemColor));
      Add(chip->hasGrowingElement);
      Add(chip->carriesCoins);
    }
    Add(slot.hasCarpet());
    for (const Lock* lock : slot.slotLocks) {
      Add(lock->isSlotGravitySuspended + 2 * lock->isDestroySuspended + 4 * lock->isSlotMatchingSuspended +
          8 * lock->isAboutToBeDestroyed);
    }
  }
};

// A player who thinks for a while and follows the hints, but sometimes tries what can't be done, or hammers.
class Person {
 public:
  explicit Person(int seed) : mood_(static_cast<uint64_t>(seed)) {}

  void OnFrame(Match3Game& game, float time) {
    if (!game.board.isBoardSettled || game.isUserInteractionSuspended()) return;
    patience_ -= time;
    if (patience_ > 0) return;
    patience_ = mood_.Range(0.1f, 4.0f);
    auto cell = [&] {
      return IntVector2{mood_.Range(0, game.board.size.x), mood_.Range(0, game.board.size.y)};
    };
    const int idea = mood_.Range(0, 10);
    if (idea == 0) {
      const IntVector2 from = cell();
      game.TrySwitchSlots(from, from + IntVector2::upDownLeftRight[static_cast<size_t>(mood_.Range(0, 4))],
                          false);
      return;
    }
    if (idea == 1) {
      if (Slot* slot = game.GetSlot(cell())) game.PlaceHammer(mood_.Range(0, 2), *slot);
      return;
    }
    const Match3Game::PotentialMatch move = game.MoveForHint();
    if (move.potentialMatch) {
      game.TrySwitchSlots(move.potentialMatch->swipeSlot,
                          move.potentialMatch->positionOfSlotMissingForMatch(), false);
    } else if (move.powerupCombine) {
      game.TrySwitchSlots(move.powerupCombine->powerupSlot->position,
                          move.powerupCombine->exchangeSlot->position, false);
    } else if (move.powerupActivation && move.powerupActivation->isTap()) {
      game.TapOnSlot(move.powerupActivation->powerupSlot->position, nullptr);
    } else if (move.powerupActivation) {
      game.TrySwitchSlots(move.powerupActivation->powerupSlot->position,
                          move.powerupActivation->exchangeSlot->position, false);
    }
  }

 private:
  Random mood_;
  float patience_ = 0;
};

// Reads everything that a screen would read.
float Watch(Match3Game& game) {
  float seen = static_cast<float>(game.news.size() + game.board.bolts.size());
  for (const Shown* shown : game.board.shown.All()) {
    seen +=
        glm::length(shown->localPosition + shown->offset()) * shown->totalLocalScale().x + shown->brightness;
    if (shown->component) seen += static_cast<float>(shown->component->shownLayer());
  }
  return seen;
}

struct Table {
  std::vector<LevelDefinition> levels = Levels();
  Match3Settings tuning;

  Table() { MakeLively(tuning); }
};

// The automatic player plays half of the games. One game in four is played fast, in steps so long that
// everything arrives in one.
uint64_t Play(const Table& table, size_t number, bool isSeen) {
  const size_t count = table.levels.size();
  std::vector levels{table.levels[number % count]};
  if (number % 5 == 4) levels.push_back(table.levels[(number + 1) % count]);
  const bool isFast = number % 4 == 2;
  const float frame = isFast ? 0.5f : number % 4 == 3 ? 1 / 30.0f : 1 / 60.0f;
  Match3GameParams params{.randomSeed = static_cast<int>(number) + 1,
                          .timeScale = isFast ? 332.0f : 1.0f,
                          .isAIPlayer = number % 2 == 0,
                          .disableParticles = !isSeen};
  if (number % 3 == 0) params.activeBoosters = {ChipType::Bomb, ChipType::DiscoBall};

  StagePlay stage(table.tuning, levels, params);
  for (auto& game : stage.games()) {
    if (!isSeen) game->SuspendGameSounds();
  }
  Person person(params.randomSeed);
  Hash hash;
  float seen = 0;
  int steps = 0;
  auto step = [&] {
    if (++steps > 60000) throw std::runtime_error(Concat("game ", number, " does not end"));
    if (!params.isAIPlayer) person.OnFrame(stage.game(), frame);
    stage.OnFrame(frame);
    hash.Add(stage);
    for (const std::string& broken : BrokenRules(stage.game())) throw std::runtime_error(broken);
    if (isSeen) seen += Watch(stage.game());
  };

  while (!stage.outcome()) step();
  if (stage.outcome() == GameEndNews::Won) {
    stage.game().StartWinAnimation(50);
    while (!stage.game().isWinAnimationDone()) step();
  }
  hash.Add(static_cast<int>(*stage.outcome()));
  EXPECT_EQ(seen > 0, isSeen);
  return hash.value;
}

using Results = std::array<uint64_t, hashes.size()>;

std::string Text(const Results& results) {
  std::string text;
  for (uint64_t hash : results) text += Concat(hash, "u, ");
  return text;
}

using WholeGames = BoardTest;

TEST_F(WholeGames, AreTheSameSeenOrNot) {
  const Table table;
  for (bool isSeen : {true, false}) {
    Results results;
    for (size_t i = 0; i < results.size(); ++i) results[i] = Play(table, i, isSeen);
    EXPECT_EQ(Text(results), Text(hashes)) << (isSeen ? "seen" : "unseen");
    EXPECT_EQ(Errors(), std::vector<std::string>{});
  }
}

using Threads = BoardTest;

TEST_F(Threads, PlayTheSameGames) {
  const Table table;
  Results results;
  std::atomic<size_t> next = 0;
  {
    std::vector<std::jthread> threads;
    for (int i = 0; i < 8; ++i) {
      threads.emplace_back([&] {
        for (size_t game; (game = next++) < results.size();) results[game] = Play(table, game, game % 2);
      });
    }
  }
  EXPECT_EQ(Text(results), Text(hashes));
}

}  // namespace
}  // namespace QvMatch3
