// Stages on the game screen, from the first board to the result that is reported to the listener.
#include <gtest/gtest.h>

#include <set>

#include "engine/ui/Group.h"
#include "game/core/AuthoringTool.h"
#include "game/core/Ticks.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PlayerInventory.h"
#include "game/economy/PriceTables.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/screens/GameScreen.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/WholeGame.h"
#include "tests/game/analytics/HeardRecords.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/support/BoardText.h"
#include "tests/support/Person.h"

namespace QvMatch3 {
namespace {

// A swap in the second column matches three red ones.
const std::vector<std::string> rows{"R+ G+ R+ R+", "G R G B", "B Y B Y", "G B Y G"};
constexpr IntVector2 from{1, 3}, to{1, 2};

LevelDefinition Level(int moves, int redOnes) {
  LevelDefinition level = LevelFromRows(rows);
  level.goals = {moves, {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = redOnes}}};
  return level;
}

class PlayStage : public WholeGame, public Match3GameListener {
 protected:
  std::shared_ptr<TestPublisher> publisher_;
  std::unique_ptr<Person> person_;
  GameScreen* screen_ = nullptr;
  std::vector<LevelDefinition> levels_;
  int started_ = 0;
  std::vector<GameCompleteParams> completed_;
  std::function<void()> onComplete_;

  void OnGameStarted(const GameStartedParams&) override { ++started_; }
  void OnGameComplete(const GameCompleteParams& params) override {
    completed_.push_back(params);
    if (onComplete_) onComplete_();
  }

  void SetUp() override {
    WholeGame::SetUp();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    publisher_ = TestPublisher::Join();
    person_ = std::make_unique<Person>("MainUI", 270, 480);
    ASSERT_TRUE(person_->WaitUntil([] { return TopScreen() == "DecorateRoomScreen"; }));
    screen_ = NavigationManager::instance()->GetObject<GameScreen>();
    ASSERT_TRUE(screen_);
  }

  void Show() {
    StageParams params{.game = {.setRandomSeed = true, .randomSeed = 3}, .listener = this};
    for (auto& level : levels_) params.levels.push_back(&level);
    screen_->Show(params);
  }
  void Play(std::vector<LevelDefinition> levels) {
    levels_ = std::move(levels);
    Show();
    ASSERT_TRUE(person_->WaitUntil([&] { return screen_->stage() != nullptr; }));
  }

  StagePlay& stage() { return screen_->stage()->stage(); }
  Match3Game& game() { return stage().game(); }
  bool isPlayable() { return game().gameStarted && game().board.isBoardSettled; }

  Vector2 PlaceOf(IntVector2 cell) {
    const auto board = static_cast<size_t>(stage().state.currentGameProgressIndex);
    const BoardView& view = *screen_->boards().boards[board]->view;
    return Vector2(view.ToWorld(game().LocalPositionOfCenter(cell))) + Screen::Size() * 0.5f;
  }
  void Move() {
    ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));
    const int before = stage().state.userMovesCount();
    person_->Drag(PlaceOf(from), PlaceOf(to), 5);
    ASSERT_TRUE(person_->WaitUntil([&] { return stage().state.userMovesCount() > before; }, 2));
  }
  void Tap(const std::string& path) {
    Object* button = World::Find(path);
    ASSERT_TRUE(button && button->active()) << path;
    person_->Wait(0.5);  // until it has come in
    person_->Tap(*button);
  }
  void PressHammer(size_t which = 0) {
    person_->Tap(*screen_->powerupsPanel->powerups()[which]->object().Find("Button"));
  }
  void Exit() {
    Tap("Screens/GameScreen/Menu/Gear");
    Tap("Screens/GameScreen/Menu/Drawer/Exit");
  }
  // How far the middle of a board is to the right, in widths of the screen.
  float BoardAt(size_t index) {
    return screen_->boards().boards[index]->transform().Position().x / screen_->ScreenWorldSize().x;
  }
};

TEST_F(PlayStage, OneBoardIsWon) {
  Play({Level(5, 3)});
  EXPECT_EQ(started_, 1);
  EXPECT_TRUE(game().gameStarted) << "a single board does not slide";
  const std::string moves = "Screens/GameScreen/GoalsPanel/Moves/";
  EXPECT_EQ(World::Find(moves + "Count")->Get<Label>()->text, "5");
  EXPECT_EQ(World::Find(moves + "Word")->Get<Label>()->text, "moves");
  Move();
  ASSERT_TRUE(person_->WaitUntil([&] { return !completed_.empty(); }));
  person_->Wait(1);
  ASSERT_EQ(completed_.size(), 1u);
  EXPECT_TRUE(completed_[0].isWin);
  EXPECT_EQ(completed_[0].game, &game());
  EXPECT_TRUE(game().board.isUpdateSuspended);
  EXPECT_FALSE(Shows("Screens/GameScreen/Menu/Drawer/Exit"));

  auto again = screen_->record().PlayAgain();
  EXPECT_EQ(RowsOfBoard(again->game().board), RowsOfBoard(game().board));
  EXPECT_EQ(again->outcome(), GameEndNews::Won);

  // The celebration: the remaining moves are used up, and bring coins.
  int64_t coins = 0;
  screen_->StartWinAnimation(50, {screen_, [&](int64_t more) { coins = more; }});
  person_->Wait(0.4);
  EXPECT_TRUE(Shows("Screens/GameScreen/GoalsPanel/Goals/Room/Row")) << "the last goal has just got its tick";
  std::set<std::string> counts;
  ASSERT_TRUE(person_->WaitUntil(
      [&] {
        const std::string& count = World::Find(moves + "Count")->Get<Label>()->text;
        counts.insert(count);
        EXPECT_EQ(World::Find(moves + "Word")->Get<Label>()->text, count == "1" ? "move" : "moves");
        return coins > 0;
      },
      30));
  EXPECT_GE(coins, 4);
  EXPECT_EQ(counts, (std::set<std::string>{"0", "1", "2", "3", "4"}));

  // The back key ends it early, like a tap.
  int ends = 0;
  screen_->StartWinAnimation(50, {screen_, [&](int64_t) { ++ends; }});
  ASSERT_TRUE(person_->WaitUntil([] { return Shows("Screens/GameScreen/TapToContinue"); }));
  person_->Key(SDLK_ESCAPE);
  person_->Wait(0.1);
  EXPECT_EQ(ends, 1);

  Show();
  EXPECT_EQ(started_, 2) << "the scene is there, so it starts at once";
}

// The key also works in the middle of a cascade, and while a move is being taught.
TEST_F(PlayStage, ABoardCountsAsWonWhileAnAuthorHoldsTheKey) {
  LevelDefinition taught = Level(5, 9);
  taught.tutorialMatches = {{true, {{0, 3}, {2, 3}, {3, 3}}, from, to}};
  for (const LevelDefinition& level : {Level(5, 9), taught}) {
    Play({level});
    const bool isTaught = !level.tutorialMatches.empty();
    if (isTaught) {
      ASSERT_TRUE(person_->WaitUntil([&] { return screen_->tutorialHand->object().active(); }));
    } else {
      Move();
      person_->Letter('w');
      person_->Wait(0.1);
      EXPECT_TRUE(completed_.empty()) << "players have no such key";
      person_->LetGo('w');
      AuthoringTool::Open();
    }
    EXPECT_FALSE(game().board.isBoardFullySettled());
    person_->Letter('w');
    ASSERT_TRUE(person_->WaitUntil([&] { return !completed_.empty(); }, 1));
    EXPECT_TRUE(completed_[0].isWin);
    person_->LetGo('w');

    std::optional<int64_t> coins;
    screen_->StartWinAnimation(0, [&](int64_t more) { coins = more; });
    ASSERT_TRUE(person_->WaitUntil([&] { return coins.has_value(); }, 20));
    EXPECT_GT(*coins, 0) << "the remaining moves pay coins";
    EXPECT_FALSE(screen_->tutorialHand->object().active());
    EXPECT_TRUE(game().isUserInteractionSuspended());
    auto again = GameRecord::FromText(screen_->record().ToText(), "a record")->PlayAgain();
    EXPECT_EQ(again->outcome(), GameEndNews::Won);
    EXPECT_EQ(again->game().additionalCoins(), coins);
    EXPECT_EQ(RowsOfBoard(again->game().board), RowsOfBoard(game().board));
    completed_.clear();
  }
}

TEST_F(PlayStage, ThreeBoardsSlideInAndPassOneByOne) {
  Play({Level(5, 3), Level(6, 3), Level(7, 3)});
  const auto& settings = Match3Settings::instance()->multiLevelAnimationSettings;
  EXPECT_EQ(started_, 1);
  EXPECT_FLOAT_EQ(BoardAt(2), 0);
  EXPECT_EQ(stage().state.MovesRemaining(), 18);
  person_->Wait(settings.initialDelay + settings.durationPerScreen);
  EXPECT_FALSE(game().gameStarted);
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 360, 480);  // a wider screen, on the way
  ASSERT_TRUE(person_->WaitUntil([&] { return game().gameStarted; }, 2 * settings.durationPerScreen + 0.1));
  for (size_t i = 0; i < 3; ++i) {
    EXPECT_FLOAT_EQ(BoardAt(i), 0);
    EXPECT_FALSE(stage().games()[(i + 1) % 3]->gameStarted && i == 0);
    Move();
    if (i == 2) break;
    ASSERT_TRUE(
        person_->WaitUntil([&] { return stage().state.currentGameProgressIndex > static_cast<int>(i); }));
    person_->Wait(settings.initialDelay);
    EXPECT_NEAR(BoardAt(i + 1), 1, 0.1f) << "the burst of its last goal is seen first";
    person_->Wait(0.5);
    EXPECT_NEAR(BoardAt(i + 1), 0.5f, 0.1f);
    EXPECT_FALSE(game().gameStarted);
    ASSERT_TRUE(person_->WaitUntil([&] { return game().gameStarted; }, 0.7));
  }
  ASSERT_TRUE(person_->WaitUntil([&] { return !completed_.empty(); }));
  EXPECT_TRUE(completed_[0].isWin);
  EXPECT_EQ(completed_[0].game, stage().games()[2].get());
  EXPECT_EQ(stage().state.MovesRemaining(), 15);
}

TEST_F(PlayStage, WhatIsCollectedBurstsAtItsCounter) {
  for (auto& [wanted, burst] : {std::pair{30, "GoalCollected"}, {3, "GoalComplete"}}) {
    Play({Level(5, wanted)});
    const GoalsPanelGoal* counter = screen_->goalsPanel->GetGoal(&game().goals.goals[0]);
    auto bursts = [&] {
      auto& effects = screen_->boards().boards[0]->particles->object().children();
      return std::ranges::any_of(effects, [&](const Object* effect) {
        return effect->name == burst && glm::distance(Vector2(effect->transform().Position()),
                                                      Vector2(counter->transform().Position())) < 1;
      });
    };
    Move();
    EXPECT_TRUE(person_->WaitUntil(bursts, 2)) << burst;
  }
}

TEST_F(PlayStage, NobodyLeavesUnasked) {
  Play({Level(5, 30)});
  Tap("Screens/GameScreen/Menu/Gear");
  person_->Key(SDLK_ESCAPE);
  person_->Wait(0.5);
  EXPECT_FALSE(Shows("Screens/GameScreen/Menu/Beside")) << "the back key closes the menu";
  EXPECT_TRUE(completed_.empty());
  person_->Key(SDLK_ESCAPE);
  person_->Wait(0.1);
  ASSERT_EQ(completed_.size(), 1u) << "nothing is lost before the first move";
  EXPECT_FALSE(completed_[0].stageState->wasPlayed());

  Play({Level(5, 30)});
  Move();
  person_->Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "ExitGameConfirmDialog");
  EXPECT_TRUE(game().board.isUpdateSuspended);
  person_->Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "GameScreen");
  EXPECT_FALSE(game().board.isUpdateSuspended);
  Exit();
  Tap("Dialogs/ExitGameConfirmDialog/Look/Panel/Leave");
  person_->Wait(0.1);
  ASSERT_EQ(completed_.size(), 2u);
  EXPECT_FALSE(completed_[1].isWin);
  EXPECT_TRUE(completed_[1].stageState->costsLife());
}

TEST_F(PlayStage, TheGearBringsOutTheSoundSwitches) {
  const std::string drawer = "Screens/GameScreen/Menu/Drawer/";
  const QvPlayerSettings& settings = *QvPlayerSettings::instance();
  Play({Level(5, 30)});
  person_->Tap(*World::Find(drawer + "Music"));
  EXPECT_FALSE(settings.isMusicOff()) << "the drawer isn't open yet";
  Tap("Screens/GameScreen/Menu/Gear");
  Tap(drawer + "Music");
  EXPECT_TRUE(settings.isMusicOff());
  EXPECT_FALSE(settings.isSoundFXOff());
  Tap(drawer + "Effects");
  Tap(drawer + "Music");
  EXPECT_FALSE(settings.isMusicOff());
  EXPECT_TRUE(settings.isSoundFXOff());
  EXPECT_TRUE(Shows(drawer + "Music/On") && Shows(drawer + "Effects/Off"));
}

TEST_F(PlayStage, TheQuestionOffersALifeToWhoLacksOne) {
  const std::string offer = "Dialogs/ExitGameConfirmDialog/Look/FreeLives";
  levels_ = {Level(5, 30)};
  struct {
    int lives;
    bool costsLife, isOffered;
  } cases[] = {{5, false, false}, {4, false, true}, {4, true, false}, {3, true, true}};
  auto isOffered = [&](bool costsLife) {
    screen_->Show({.levels = {levels_.data()}, .listener = this, .costsLife = costsLife});
    if (!person_->WaitUntil([&] { return screen_->stage() != nullptr; })) return false;
    stage().state.hammersUsed = 1;
    person_->Key(SDLK_ESCAPE);
    person_->Wait(1.1);
    EXPECT_EQ(TopScreen(), "ExitGameConfirmDialog");
    const bool isThere = Shows(offer);
    person_->Key(SDLK_ESCAPE);
    return isThere;
  };
  for (auto& test : cases) {
    EnergyManager::instance()->SetOwnedPlayCoins(test.lives);
    EXPECT_EQ(isOffered(test.costsLife), test.isOffered) << test.lives << " " << test.costsLife;
  }
  PlayerInventory::instance()->BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited, Ticks::perHour);
  EXPECT_FALSE(isOffered(true)) << "lives are unlimited";
}

TEST_F(PlayStage, MoreMovesAreBoughtAndGivenUpOnTheFirstOfTwoBoards) {
  WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
  const auto& offers = BuyMovesPricesConfig::instance()->offers;
  wallet.SetCurrency(CurrencyType::coins, offers[0].price.cost - 1);
  Play({Level(1, 60), Level(0, 60)});
  const std::string dialog = "Dialogs/OutOfMovesDialog", panel = dialog + "/Look/Panel";
  Move();
  ASSERT_TRUE(person_->WaitUntil([&] { return Shows(dialog); }));
  EXPECT_EQ(World::Find(panel + "/Offer/Moves/Count")->Get<Label>()->text, "+5");
  EXPECT_EQ(World::Find(panel + "/Buy/Price")->Get<Label>()->text, std::to_string(offers[0].price.cost));
  EXPECT_FALSE(screen_->powerupsPanel->powerups()[0]->arrowAnimator->object().activeSelf())
      << "the player owns no hammer";

  // The dialog for free coins lies in front. When it has closed, the new balance is shown.
  Tap(panel + "/Buy");
  EXPECT_EQ(TopScreen(), "FreeCoinsDialog");
  EXPECT_FALSE(Shows(dialog));
  wallet.AddCurrency(CurrencyType::coins, 11);
  person_->Key(SDLK_ESCAPE);
  ASSERT_TRUE(Shows(dialog));
  EXPECT_EQ(World::Find(dialog + "/Look/Coins/Count")->Get<Label>()->text,
            std::to_string(offers[0].price.cost + 10));

  Tap(panel + "/Buy");
  EXPECT_EQ(wallet.CurrencyCount(CurrencyType::coins), 10);
  EXPECT_EQ(TopScreen(), "GameScreen");
  EXPECT_EQ(stage().state.MovesRemaining(), offers[0].movesCount);
  EXPECT_EQ(BuyMovesPricesConfig::instance()->GetOffer(stage().state).price.cost, offers[1].price.cost);

  game().board.additionalMoves = 0;  // as if they were spent
  ASSERT_TRUE(person_->WaitUntil([&] { return Shows(dialog); }));
  person_->Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "ExitGameConfirmDialog") << "the back key asks before it gives up";
  person_->Key(SDLK_ESCAPE);
  Tap(panel + "/GiveUp");
  person_->Wait(0.1);
  ASSERT_EQ(completed_.size(), 1u);
  EXPECT_FALSE(completed_[0].isWin);
  EXPECT_EQ(completed_[0].game, stage().games()[0].get());
}

TEST_F(PlayStage, AVideoGivesMovesOnceForEachBoard) {
  const auto& prices = *BuyMovesPricesConfig::instance();
  const std::string dialog = "Dialogs/OutOfMovesDialog", video = dialog + "/Look/Panel/Video";
  Play({Level(1, 60)});
  Move();
  ASSERT_TRUE(person_->WaitUntil([&] { return Shows(dialog); }));
  const auto height = [&] { return World::Find(dialog + "/Look/Panel")->rect()->rect().height; };
  const float heightWithVideo = height();
  Tap(video);
  ASSERT_TRUE(person_->WaitUntil([&] { return !Shows(dialog); }, 2));
  EXPECT_EQ(stage().state.MovesRemaining(), 3);
  EXPECT_EQ(&prices.GetOffer(stage().state), &prices.offers[1]);

  game().board.additionalMoves = 0;
  ASSERT_TRUE(person_->WaitUntil([&] { return Shows(dialog); }));
  EXPECT_FALSE(Shows(video));
  EXPECT_LT(height(), heightWithVideo - 100) << "the panel is smaller without the video button";
  screen_->ButtonCallback_OnWatchVideo();  // the video was asked for just before the last move
  ASSERT_TRUE(person_->WaitUntil([&] { return !Shows(dialog); }, 2));
  EXPECT_EQ(stage().state.MovesRemaining(), 5);
  EXPECT_EQ(&prices.GetOffer(stage().state), &prices.offers[1])
      << "moves from this video don't lead to the next offer";
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));
}

TEST_F(PlayStage, FiveMovesForAVideoAreOfferedOnceForEachBoard) {
  const std::string offer = "Screens/GameScreen/FreeMoves";
  Play({Level(6, 60)});
  Move();
  ASSERT_TRUE(person_->WaitUntil([&] { return Shows(offer); }));
  EXPECT_EQ(World::Find("Screens/GameScreen/MovesBanner/Title/Label")->Get<Label>()->text, "5 moves");
  Tap(offer);
  ASSERT_TRUE(person_->WaitUntil([&] { return stage().state.MovesRemaining() == 10; }, 2));
  EXPECT_FALSE(Shows(offer));
  game().board.additionalMoves = 1;  // four were made
  Move();
  EXPECT_EQ(stage().state.MovesRemaining(), 5);
  ASSERT_TRUE(person_->WaitUntil([] { return Shows("Screens/GameScreen/MovesBanner"); }));
  EXPECT_FALSE(Shows(offer));

  Play({Level(6, 60)});
  Move();
  EXPECT_TRUE(person_->WaitUntil([&] { return Shows(offer); })) << "each board has its own offer";
  screen_->StartWinAnimation(0, {});
  person_->Wait(0.1);
  EXPECT_FALSE(Shows(offer)) << "a win needs no more moves";
}

TEST_F(PlayStage, AVideoPaysNothingInTheNextStage) {
  publisher_->video = "open close pause pause pause reward";
  Play({Level(6, 60)});
  Move();
  screen_->ButtonCallback_OnWatchVideo();
  person_->Wait(1);
  Exit();
  Tap("Dialogs/ExitGameConfirmDialog/Look/Panel/Leave");
  person_->Wait(0.1);
  Play({Level(6, 60)});
  person_->Wait(4);
  EXPECT_EQ(stage().state.MovesRemaining(), 6);
}

TEST_F(PlayStage, AHandShowsTheFirstMoveInAnyWindow) {
  Play({*LevelDB::instance()->Get("first-swap")});
  const LevelDefinition::TutorialMatch match = levels_[0].tutorialMatches[0];
  const Object& hand = *World::Find("Screens/GameScreen/TutorialHand/Hand");
  const char* sheet = "Stage/Boards/Board/Cells/Highlights/Tutorial";
  ASSERT_TRUE(person_->WaitUntil([&] { return hand.active() && Shows(sheet); }));
  PressHammer();
  EXPECT_EQ(TopScreen(), "GameScreen") << "none is sold or aimed while a move is taught";
  for (int width : {270, 360}) {
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, 480);
    person_->Frame();
    EXPECT_LT(glm::distance(Person::PlaceOf(hand), PlaceOf(match.slotToSwipe)), 1) << width;
  }
  person_->Drag(PlaceOf(match.slotToSwipe), PlaceOf(match.exchangeSlot), 5);
  ASSERT_TRUE(person_->WaitUntil([&] { return stage().state.userMovesCount() == 1; }, 2));
  person_->Wait(0.1);
  EXPECT_FALSE(hand.active() || Shows(sheet));
}

TEST_F(PlayStage, ATaughtMoveIsSeenInFullLight) {
  Play({*LevelDB::instance()->Get("fireworks")});
  const LevelDefinition::TutorialMatch match = levels_[0].tutorialMatches[0];
  const Object& hand = *World::Find("Screens/GameScreen/TutorialHand/Hand");
  const char* sheet = "Stage/Boards/Board/Cells/Highlights/Tutorial";
  ASSERT_TRUE(person_->WaitUntil([&] { return hand.active() && Shows(sheet); }));
  person_->Press(PlaceOf(match.slotToSwipe));
  person_->Wait(0.3);
  EXPECT_TRUE(hand.active() && Shows(sheet)) << "a touch is not the move";
  person_->MoveTo(PlaceOf(match.exchangeSlot));
  person_->Wait(0.25);
  EXPECT_FALSE(hand.active() || Shows(sheet)) << "the hint disappears as soon as the move begins";
  EXPECT_EQ(stage().state.userMovesCount(), 0);
  EXPECT_TRUE(game().GetSlot({4, 0})->isSlotMatchingSuspended()) << "nothing else can be done yet";
}

TEST_F(PlayStage, ABoardWithoutAnyMoveCostsNothingAndSaysWhy) {
  LevelDefinition level = LevelFromRows({"R+ R+"});
  level.goals = Level(5, 30).goals;
  Play({level});
  ASSERT_TRUE(person_->WaitUntil([] { return TopScreen() == "TextDialog"; }, 20));
  EXPECT_FALSE(Shows("Dialogs/TextDialog/Look/Panel/Speaker")) << "this message has no speaker";
  EXPECT_TRUE(completed_.empty());
  person_->Wait(1);
  person_->Tap(Vector2(540, 300));
  person_->Wait(0.1);
  ASSERT_EQ(completed_.size(), 1u);
  EXPECT_FALSE(completed_[0].isWin);
  EXPECT_FALSE(completed_[0].stageState->costsLife());

  Play({level});
  ASSERT_TRUE(person_->WaitUntil([] { return TopScreen() == "TextDialog"; }, 20));
  screen_->OnClosing(Application::Closing::ByButton);
  EXPECT_EQ(completed_.size(), 2u) << "closing the window there gives the life back, too";
}

TEST_F(PlayStage, OnlyWhoIsCloseIsToldSo) {
  const std::string panel = "Dialogs/OutOfMovesDialog/Look/Panel";
  int wanted = 30;
  for (const char* words : {"Still missing:", "So close! Still missing:"}) {
    Play({Level(1, wanted)});
    Move();
    ASSERT_TRUE(person_->WaitUntil([&] { return Shows(panel); }));
    EXPECT_EQ(World::Find(panel + "/Missing")->Get<Label>()->text, words);
    wanted += 1 - stage().state.goals.allGoals[0].RemainingCount();  // the same move leaves one
    Tap(panel + "/GiveUp");
    person_->Wait(0.5);  // until the dialog has left
  }
}

// Describes everything visible around a board: objects, texts, alpha and fill.
void Describe(const Object& object, std::string& into) {
  if (!object.activeSelf()) return;
  into += object.Path();
  if (auto* label = object.Get<Label>()) into += " \"" + label->text + "\"";
  if (auto* group = object.Get<Group>()) into += Concat(" alpha ", group->alpha);
  if (auto* image = object.Get<Image>())
    into += Concat(" ", image->sprite ? image->sprite->name() : "", " ", image->fill);
  into += "\n";
  for (const Object* child : object.children()) Describe(*child, into);
}

TEST_F(PlayStage, AReplayStartsWithNothingLeftOfTheLastGame) {
  levels_ = {Level(5, 3)};
  std::vector<Json> heard;
  HearRecords(heard);
  auto start = [&] {
    heard.clear();
    screen_->Show({.game = {.setRandomSeed = true, .randomSeed = 3},
                   .levels = {levels_.data()},
                   .activeBoosters = {{BoosterType::VerticalRocketBooster}},
                   .stage = &Match3StagesDB::instance()->currentStage(),
                   .listener = this});
    EXPECT_TRUE(person_->WaitUntil([&] { return screen_->stage() && isPlayable(); }));
    person_->Wait(1);
    std::string seen;
    Describe(screen_->object(), seen);
    for (const std::string& row : RowsOfBoard(game().board)) seen += row + "\n";
    for (const Json& record : heard) {
      if (KindOf(record) == "booster_used_event") seen += record.at("attributes").at("context");
    }
    return seen;
  };
  const std::string first = start();
  EXPECT_TRUE(first.ends_with("VerticalRocketBooster"));
  Move();
  Tap("Screens/GameScreen/Menu/Gear");
  ASSERT_TRUE(person_->WaitUntil([&] { return !completed_.empty(); }));
  screen_->StartWinAnimation(50, {});
  ASSERT_TRUE(person_->WaitUntil([] { return Shows("Screens/GameScreen/TapToContinue"); }));
  EXPECT_EQ(start(), first);
}

TEST_F(PlayStage, AListenerMayStartTheNextStageAtOnce) {
  onComplete_ = [&] {
    if (completed_.size() > 1) return;
    const StageState& state = *completed_[0].stageState;
    Show();
    EXPECT_EQ(state.userMovesCount(), 1)
        << "the state that the listener received stays valid during its call";
  };
  Play({Level(5, 3)});
  Move();
  ASSERT_TRUE(person_->WaitUntil([&] { return started_ == 2; }));
  EXPECT_EQ(stage().state.userMovesCount(), 0);
  Move();
  ASSERT_TRUE(person_->WaitUntil([&] { return completed_.size() == 2; }));
  NavigationManager::instance()->Pop(true);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_FALSE(screen_->stage());
}

TEST_F(PlayStage, WhatARowOfWinsHasEarnedIsShownBeforeItComes) {
  levels_ = {Level(5, 30)};
  screen_->Show({.game = {.giftBoosterLevel = 2},
                 .levels = {levels_.data()},
                 .activeBoosters = {{BoosterType::VerticalRocketBooster}, {BoosterType::BombBooster}}});
  auto powerups = [&] {
    return std::ranges::count_if(game().board.sortedSlotsUpdateList,
                                 [](const Slot* slot) { return slot->chip() && slot->chip()->isPowerup(); });
  };
  const std::string gift = "Screens/GameScreen/GiftBoosters/WinStreak/Panel";
  ASSERT_TRUE(person_->WaitUntil([&] { return Shows(gift + "/Two"); }));
  EXPECT_FALSE(Shows(gift + "/Three"));
  EXPECT_EQ(powerups(), 0);
  ASSERT_TRUE(person_->WaitUntil([&] { return !Shows(gift); }, 2.1));
  ASSERT_TRUE(person_->WaitUntil([&] { return powerups() == 2; }, 3));
}

TEST_F(PlayStage, AHammerIsAimedOrPutBack) {
  const PowerupsDB::PowerupDefinition& hammer = *PowerupsDB::instance()->Powerup(PowerupType::Hammer);
  hammer.SetOwnedCount(1);
  PowerupsDB::instance()->Powerup(PowerupType::PowerHammer)->SetOwnedCount(1);
  Play({Level(5, 30)});
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));
  auto press = [&] {
    person_->Wait(0.1);
    PressHammer();
  };
  press();
  EXPECT_TRUE(Shows("Screens/GameScreen/Aiming"));
  EXPECT_FALSE(Shows("Screens/GameScreen/GoalsPanel"));
  person_->Tap(Vector2(540, 20));
  EXPECT_FALSE(Shows("Screens/GameScreen/Aiming"));
  EXPECT_TRUE(Shows("Screens/GameScreen/GoalsPanel"));
  EXPECT_EQ(hammer.ownedCount(), 1);

  Chip& corner = *game().GetSlot({0, 0})->chip();
  const auto become = [&](ChipType kind) { corner.chipType = corner.shown.look.chipType = kind; };
  become(ChipType::FallingGingerbreadMan);
  press();
  person_->Tap(PlaceOf({0, 0}));
  EXPECT_FALSE(Shows("Screens/GameScreen/Aiming"));
  EXPECT_EQ(hammer.ownedCount(), 1) << "it would do nothing there";
  become(ChipType::Chip);

  press();
  hammer.SetOwnedCount(0);
  person_->Tap(PlaceOf({0, 0}));
  EXPECT_EQ(hammer.usedCount(), 0) << "it was used on another device meanwhile";
  hammer.SetOwnedCount(1);

  press();
  person_->Tap(PlaceOf({0, 0}));
  EXPECT_EQ(hammer.ownedCount(), 0);
  become(ChipType::FallingGingerbreadMan);
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));
  EXPECT_EQ(hammer.ownedCount(), 1) << "a hammer that hits nothing is given back";
  EXPECT_EQ(hammer.usedCount(), 0);
  become(ChipType::Chip);

  press();
  person_->Tap(PlaceOf({0, 0}));
  EXPECT_EQ(hammer.ownedCount(), 0);
  EXPECT_EQ(hammer.usedCount(), 1);
  EXPECT_EQ(stage().state.hammersUsed, 1);
  EXPECT_EQ(stage().state.userMovesCount(), 0);
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));
  PressHammer(1);
  person_->Tap(PlaceOf({0, 0}));
  EXPECT_EQ(stage().state.powerHammersUsed, 1);
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));

  WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
  wallet.SetCurrency(CurrencyType::coins, hammer.buyPrice.cost - 1);
  press();
  Tap("Dialogs/BuyPowerupDialog/Look/Panel/Buy");
  EXPECT_EQ(TopScreen(), "FreeCoinsDialog");
  person_->Wait(0.1);
  EXPECT_TRUE(game().board.isUpdateSuspended) << "the board waits";
  wallet.AddCurrency(CurrencyType::coins, 1);
  person_->Key(SDLK_ESCAPE);
  Tap("Dialogs/BuyPowerupDialog/Look/Panel/Buy");
  EXPECT_EQ(hammer.ownedCount(), hammer.buyQuanitty);
  EXPECT_EQ(wallet.CurrencyCount(CurrencyType::coins), 0);
  EXPECT_FALSE(Shows("Dialogs/BuyPowerupDialog"));
  EXPECT_FALSE(game().board.isUpdateSuspended);

  person_->Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "ExitGameConfirmDialog") << "using a hammer counts as playing";
  Tap("Dialogs/ExitGameConfirmDialog/Look/Panel/Leave");
  person_->Wait(0.1);
  ASSERT_EQ(completed_.size(), 1u);
  EXPECT_TRUE(completed_[0].stageState->costsLife());
}

TEST_F(PlayStage, TheQuestionShowsWhatWasPackedUntilItHasGoneOff) {
  PowerupsDB::instance()->Powerup(PowerupType::Hammer)->SetOwnedCount(1);
  levels_ = {Level(5, 30)};
  screen_->Show({.game = {.setRandomSeed = true, .randomSeed = 3},
                 .levels = {levels_.data()},
                 .activeBoosters = {{BoosterType::BombBooster}, {BoosterType::VerticalRocketBooster}},
                 .boughtBoosters = {{BoosterType::BombBooster}},
                 .listener = this,
                 .costsLife = true});
  auto bomb = [&]() -> const Slot* {
    for (const Slot* slot : game().board.sortedSlotsUpdateList) {
      if (slot->chip() && slot->chip()->chipType == ChipType::Bomb) return slot;
    }
    return nullptr;
  };
  ASSERT_TRUE(person_->WaitUntil([&] { return screen_->stage() && bomb() && isPlayable(); }));
  PressHammer();
  person_->Tap(PlaceOf(bomb()->position == IntVector2(0, 0) ? IntVector2(3, 0) : IntVector2(0, 0)));
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));

  const std::string leave = "Dialogs/ExitGameConfirmDialog/Look/Panel/Leave/";
  person_->Key(SDLK_ESCAPE);
  EXPECT_TRUE(Shows(leave + "Life"));
  ASSERT_TRUE(Shows(leave + "First"));
  EXPECT_EQ(World::Find(leave + "First")->Get<Image>()->sprite, LoadAsset<Sprite>("board/bomb"));
  EXPECT_FALSE(Shows(leave + "Second")) << "only bought boosters are shown";
  person_->Wait(0.6);
  person_->TakePicture("what-leaving-costs");
  person_->Key(SDLK_ESCAPE);
  person_->Wait(0.5);
  person_->Tap(PlaceOf(bomb()->position));
  ASSERT_TRUE(person_->WaitUntil([&] { return !bomb(); }));
  person_->Key(SDLK_ESCAPE);
  EXPECT_TRUE(Shows(leave + "Life"));
  EXPECT_FALSE(Shows(leave + "First"));
}

TEST_F(PlayStage, TheBoardWaitsWhileOneIsThankedForAPurchase) {
  publisher_->appInfo["iap"] = "true";
  publisher_->payPoints = {{.id = 1, .code = "coinspack", .localizedPriceString = "$2"}};
  Play({Level(5, 30)});
  Move();
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));
  PressHammer();
  Tap("Dialogs/BuyPowerupDialog/Look/Panel/GiftPack/Buy");
  ASSERT_TRUE(person_->WaitUntil([] { return TopScreen() == "InAppPurchaseConfirmScreen"; }));
  person_->Wait(0.5);
  person_->TakePicture("thanks-in-a-stage");
  Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
  ASSERT_TRUE(person_->WaitUntil([] { return TopScreen() == "GameScreen"; }));
  person_->Wait(0.5);  // the thanks have gone
  Move();
  EXPECT_EQ(stage().state.userMovesCount(), 2);
}

TEST_F(PlayStage, AFingerThatIsLiftedBehindThanksHoldsNothing) {
  Play({Level(5, 30)});
  ASSERT_TRUE(person_->WaitUntil([&] { return isPlayable(); }));
  person_->Press(PlaceOf({0, 0}));
  person_->Wait(0.1);
  InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
  person_->Wait(0.1);
  person_->Release(PlaceOf({0, 0}));
  Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
  ASSERT_TRUE(person_->WaitUntil([] { return TopScreen() == "GameScreen"; }));
  person_->Wait(0.5);
  EXPECT_FALSE(screen_->inputHandler->IsAnyDown());
  Move();
  EXPECT_EQ(stage().state.userMovesCount(), 1);
}

TEST_F(PlayStage, AHammerThatIsAimedUntilTheWinIsKept) {
  const PowerupsDB::PowerupDefinition& hammer = *PowerupsDB::instance()->Powerup(PowerupType::Hammer);
  hammer.SetOwnedCount(1);
  Play({Level(5, 3)});
  Move();
  PressHammer();
  ASSERT_TRUE(Shows("Screens/GameScreen/Aiming"));
  ASSERT_TRUE(person_->WaitUntil([&] { return !completed_.empty(); }));
  EXPECT_FALSE(Shows("Screens/GameScreen/Aiming"));
  person_->Tap(PlaceOf({0, 0}));
  EXPECT_EQ(hammer.ownedCount(), 1);
}

}  // namespace
}  // namespace QvMatch3
