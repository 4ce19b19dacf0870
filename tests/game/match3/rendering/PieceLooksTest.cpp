// How single things on a board look, with the templates of the game.
#include "engine/base/Clock.h"
#include "engine/ui/Ui.h"
#include "game/core/AuthoringTool.h"
#include "game/core/ConfigBase.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/PieceLooks.h"
#include "game/match3/rendering/Rendering.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/rendering/RenderingTest.h"

namespace QvMatch3 {
namespace {

class PieceLooksTest : public RenderingTest {
 protected:
  SteppedClock clock;
  BoardView* view = nullptr;

  PieceLooksTest() {
    RegisterRendering();
    RegisterUi();
    Clock::Use(&clock);
  }

  // Shows the board, with one template for everything of a type.
  void Show(TestGame& game, const std::vector<std::pair<PieceType, std::string>>& templates) {
    Object* board = World::Create("Board");
    view = board->Add<BoardView>();
    view->boardContainer = World::Create("Cells", board);
    for (auto& [type, name] : templates)
      view->pieceCreatorPools.push_back({.type = type, .templateObject = Place(Concat("pieces/", name))});
    view->Init(game.game());
  }
  Object& ObjectOf(const Shown& shown) const { return view->Find(shown)->object(); }
  static std::string Picture(Object& object, const std::string& path) {
    Sprite* sprite = object.Find(path)->Get<SpriteRenderer>()->sprite;
    return sprite ? sprite->name() : "";
  }
  Object& ObjectOfFirst(TestGame& game, PieceType type) const {
    auto found = std::ranges::find(game.board().shown.All(), type,
                                   [](const Shown* shown) { return shown->look.pieceType; });
    return ObjectOf(**found);
  }
  const Texture* TextureOf(const Chip& chip) const {
    return ObjectOf(chip.shown).Find("Offset/Scaler/Cloth")->Get<SquareClothRenderer>()->texture();
  }
  void Frame() {
    clock.seconds += 0.05;
    Clock::BeginFrame();
    view->Refresh();
    World::RunFrame();
  }
};

TEST_F(PieceLooksTest, EveryLayerAndWhatLiesInsideShows) {
  struct Case {
    std::string cell, picture;
    bool isOpen = false;
  };
  for (auto& [cell, picture, isOpen] :
       std::vector<Case>{{"#l2", "board/rock_2"},         // a rock shows how many layers it has
                         {"##l2", "board/rock_snowy_2"},  // and whether it is a snow rock
                         {"Rx2", "board/box_2"},
                         {"_x", "board/box_empty"},
                         {"Rt9", "board/basket_3"},
                         {"ut", "board/basket_bunny"},
                         {"_t", "board/basket", true}}) {
    SCOPED_TRACE(cell);
    TestGame game({cell});
    const bool isBasket = cell.find('t') != std::string::npos;
    Show(game, {{PieceType::MultiLayerItem, isBasket ? "Basket" : "Blocker"}});
    const auto& components = game.At(0, 0).components;
    auto blocker = std::ranges::find_if(components, &SlotComponent::blockerLevel);
    Object& object = ObjectOf((*blocker)->shown);
    EXPECT_EQ(Picture(object, "Offset/Scaler/Picture"), picture);
    if (isBasket) EXPECT_EQ(object.Find("Offset/Scaler/Opening")->active(), isOpen);
  }
}

TEST_F(PieceLooksTest, APieceInABasketIsOutOfSightUntilTheBasketHasGone) {
  TestGame game({"Rt"});
  Show(game, {{PieceType::Chip, "Chip"}, {PieceType::MultiLayerItem, "Basket"}});
  Object& piece = ObjectOf(game.ChipAt(0, 0).shown);
  Frame();
  EXPECT_FALSE(piece.active());
  game.Explode({0, 0});
  Frame();
  EXPECT_TRUE(piece.active());
}

TEST_F(PieceLooksTest, ABasketIsSeenToBeEmptyOnceTheGingerbreadManHasLeftIt) {
  TestGame game({"dte"});
  Show(game, {{PieceType::MultiLayerItem, "Basket"}});
  const Object& opening = *ObjectOfFirst(game, PieceType::MultiLayerItem).Find("Offset/Scaler/Opening");
  Frame();
  EXPECT_FALSE(opening.active());
  game.FlowToRest();
  Frame();
  EXPECT_TRUE(opening.active());
}

TEST_F(PieceLooksTest, AMonsterChewsWhenItGetsSomethingAndWantsLess) {
  TestGame game({"R _"});
  game.level.monsterElements.elements = {
      {.position = {1, 0}, .size = {1, 1}, .itemColor = ItemColor::Red, .numberToCollect = 9}};
  Show(game, {{PieceType::MonsterElement, "Monster"}});
  Object& monster = ObjectOf(game.board().monsterElements->pieces[0]->shown);
  Object& body = *monster.Find("Offset/Scaler/Body");
  const Label& count = *monster.Find("Offset/Scaler/Count")->Get<Label>();
  Frame();
  Frame();
  EXPECT_EQ(body.transform().scale, Vector3(1));
  EXPECT_EQ(count.text, "9");
  game.Match({{0, 0}});
  game.FlowToRest();
  Frame();
  Frame();
  EXPECT_EQ(count.text, "8");
  EXPECT_NE(body.transform().scale, Vector3(1));
  for (int i = 0; i < 20; ++i) Frame();
  EXPECT_EQ(body.transform().scale, Vector3(1));
}

TEST_F(PieceLooksTest, AHitShowsWhatIsLeft) {
  struct Case {
    std::string cell, picture;
  };
  for (auto& [cell, picture] : std::vector<Case>{{"_x3", "board/box_empty_2"}, {"_t2", "board/basket"}}) {
    SCOPED_TRACE(cell);
    TestGame game({cell});
    Show(game, {{PieceType::MultiLayerItem, cell[1] == 't' ? "Basket" : "Blocker"}});
    Object& object = ObjectOfFirst(game, PieceType::MultiLayerItem);
    game.Explode({0, 0});
    Frame();
    EXPECT_EQ(Picture(object, "Offset/Scaler/Picture"), picture);
  }
}

TEST_F(PieceLooksTest, AHatShowsHowManyShotsItHasLeft) {
  TestGame game({"h@q3"});
  Show(game, {{PieceType::Chip, "Hat"}});
  const Label& count = *ObjectOfFirst(game, PieceType::Chip).Find("Offset/Scaler/Count")->Get<Label>();
  Frame();
  EXPECT_EQ(count.text, "3");
  game.Explode({0, 0});
  game.FlowToRest();
  Frame();
  EXPECT_EQ(count.text, "2");
}

TEST_F(PieceLooksTest, AWallStandsOnItsOwnSide) {
  for (auto& [sign, side] : std::map<std::string, Vector3>{
           {"w^", {0, 0.5f, 0}}, {"wv", {0, -0.5f, 0}}, {"w<", {-0.5f, 0, 0}}, {"w>", {0.5f, 0, 0}}}) {
    SCOPED_TRACE(sign);
    TestGame game({"R" + sign});
    Show(game, {{PieceType::WallBlocker, "Wall"}});
    Object& object = ObjectOfFirst(game, PieceType::WallBlocker);
    const Object &upright = *object.Find("Upright"), &level = *object.Find("Level");
    EXPECT_EQ(upright.active(), side.x != 0);
    EXPECT_EQ(level.active(), side.y != 0);
    EXPECT_EQ((side.x != 0 ? upright : level).transform().Position(), side);
  }
}

TEST_F(PieceLooksTest, PiecesLookLikeTheirColourAfterAShuffle) {
  TestGame game({"R R G G B", "B Y Y R R", "G B B Y Y"});
  Show(game, {{PieceType::Chip, "Chip"}});
  const std::vector<std::string> before = game.Rows();
  game.game().ShuffleBoard();
  game.Steps(8);
  Frame();
  EXPECT_NE(game.Rows(), before);
  for (const Slot* slot : game.board().sortedSlotsUpdateList) {
    std::string name(engine::ToText(slot->chip()->itemColor));
    name[0] = static_cast<char>(name[0] - 'A' + 'a');
    EXPECT_EQ(TextureOf(*slot->chip()), LoadAsset<Texture>("board/" + name)) << slot->position.ToString();
  }
}

TEST_F(PieceLooksTest, WhatCountsForAGoalIsMarkedUntilTheGoalIsReached) {
  TestGame game({"R G B"});
  game.Want(ChipType::Chip, ItemColor::Red, 1);
  game.level.monsterElements.elements = {
      {.position = {2, 0}, .size = {1, 1}, .itemColor = ItemColor::Green, .numberToCollect = 9}};
  Show(game, {{PieceType::Chip, "Chip"}});
  Frame();
  EXPECT_EQ(TextureOf(game.ChipAt(0, 0)), LoadAsset<Texture>("board/red_wanted"));
  EXPECT_EQ(TextureOf(game.ChipAt(1, 0)), LoadAsset<Texture>("board/green_wanted")) << "the monster wants it";
  game.game().OnPickupGoal(game.Goal(ChipType::Chip, ItemColor::Red), nullptr);
  Frame();
  EXPECT_EQ(TextureOf(game.ChipAt(0, 0)), LoadAsset<Texture>("board/red"));
}

TEST_F(PieceLooksTest, APieceIsPressedFlatBeforeItBursts) {
  TestGame game({"R"});
  DestroyChipActionSettings& settings = game.tuning.destroyActionSettings;
  settings.useChipAnimation = true;
  settings.duration = 0.2f;
  settings.fromScale = 1;
  Show(game, {{PieceType::Chip, "Chip"}});
  const Transform& scaler = ObjectOf(game.ChipAt(0, 0).shown).Find("Offset/Scaler")->transform();
  game.Match({{0, 0}});
  Frame();
  EXPECT_EQ(scaler.scale, Vector3(1));
  Frame();
  Frame();
  EXPECT_GT(scaler.scale.x, scaler.scale.y);
}

TEST_F(PieceLooksTest, APieceThatIsHitWhileItComesInStaysBehindTheFrame) {
  TestGame game({"_+", "G"});
  Show(game, {{PieceType::Chip, "Chip"}});
  game.Flow(0);  // makes the piece
  Chip& chip = game.ChipAt(0, 1);
  Frame();
  const auto& cut = *ObjectOf(chip.shown).Get<FrameCut>();
  auto top = [&] { return chip.shown.localPosition.y + cut.Clip()->y + cut.Clip()->height; };
  const float edge = game.At(0, 1).localPositionOfCenter().y + 0.5f;
  EXPECT_EQ(cut.Clip(), Rect{}) << "not even the top of a tall piece is seen";
  game.Flow(TestGame::cellTime / 3);
  Frame();
  ASSERT_TRUE(cut.Clip());
  EXPECT_FLOAT_EQ(top(), edge);
  game.Explode({0, 1}, ChipType::HorizontalRocket);
  ASSERT_FALSE(chip.slot);
  Frame();
  ASSERT_TRUE(cut.Clip());
  EXPECT_FLOAT_EQ(top(), edge);
}

// The generator lies at the bottom of the board, so the way to the goal leads far behind its edge.
TEST_F(PieceLooksTest, APieceThatIsHitWhileItComesInIsSeenToFlyToItsGoal) {
  TestGame game({".", ".", ".", ".", ".", ".", ".", "_+"});
  game.Want(ChipType::Chip, ItemColor::Red);
  game.tuning.collectGoalSettings.travelDuration = 1;
  game.tuning.collectGoalSettings.travelCurve = Curve::Linear(0, 0, 1, 1);
  Show(game, {{PieceType::Chip, "Chip"}});
  game.Flow(0);  // makes the piece
  Chip& chip = game.ChipAt(0, 0);
  chip.itemColor = ItemColor::Red;
  game.Explode({0, 0});
  while (chip.shown.towardsTarget < 0.2f) game.Flow(0.05f);
  Frame();
  const Rect seen = ObjectOf(chip.shown).Get<FrameCut>()->Clip().value_or(Rect{-1, -1, 2, 2});
  EXPECT_TRUE(seen.Contains({0, 0.5f}) && seen.Contains({0, -0.5f}));
}

TEST_F(PieceLooksTest, WhatAPieceCarriesLiesWhereThePieceLies) {
  TestGame game({"R"});
  Show(game, {{PieceType::Chip, "Chip"}, {PieceType::MovingElement, "Flower"}});
  Chip& chip = game.ChipAt(0, 0);
  Shown& flower = game.game().pieces.Show({PieceType::MovingElement}, Vector3(0));
  flower.sorting = {"flights"};  // left over from its flight
  chip.AttachGrowingElement(flower);
  Frame();
  auto layer = [&] {
    return ObjectOf(flower).Find("Offset/Scaler/Picture")->Get<SpriteRenderer>()->sortingLayer;
  };
  const SortingLayer pieces = layer();
  chip.shown.sorting = {"flights"};
  Frame();
  EXPECT_NE(layer(), pieces);
}

TEST_F(PieceLooksTest, AFlowerThatLandsIsSeenOnItsNewPieceAtOnce) {
  TestGame game({"R _"});
  Show(game, {{PieceType::Chip, "Chip"}, {PieceType::MovingElement, "Flower"}});
  Shown& flower = game.game().pieces.Show({PieceType::MovingElement}, Vector3(0));
  Frame();
  Chip& chip = *game.game().pieces.CreateChipInSlot(game.At(1, 0), ChipType::Chip, ItemColor::Red);
  chip.AttachGrowingElement(flower);
  Frame();
  EXPECT_EQ(ObjectOf(flower).transform().Position(), game.At(1, 0).localPositionOfCenter());
}

TEST_F(PieceLooksTest, ASlateHasTheTintThatItsCellNames) {
  TestGame game({"_s2 _s2"});
  game.level.slots[1].colorSlateColor = {1, 0.5f, 0, 1};
  Show(game, {{PieceType::SlotColorSlate, "Slate"}});
  auto tint = [&](int x) {
    Object& slate = ObjectOf(game.At(x, 0).GetSlotComponent<SlotColorSlate>()->shown);
    return slate.Find("Offset/Scaler/Picture")->Get<SpriteRenderer>()->color;
  };
  EXPECT_EQ(tint(0), Color());
  EXPECT_EQ(tint(1), Color(1, 0.5f, 0, 1));
}

TEST_F(PieceLooksTest, TrailsStayAsLongAsTheTuningSays) {
  for (auto& [type, name, seconds] : {std::tuple(PieceType::RocketPiece, "Rocket", 0.5f),
                                      std::tuple(PieceType::SeekingMissile, "Missile", 1.5f)}) {
    TestGame game({"R G"});
    game.tuning.flyRocketPieceSettings.keepParticlesFor = 0.5f;
    game.tuning.seekingMissileSettings.keepParticlesFor = 1.5f;
    Show(game, {{type, name}});
    Shown& flying = game.game().pieces.Show({.pieceType = type}, {0, 0, 0});
    Frame();
    const Ref<Object> object = &ObjectOf(flying);
    game.game().pieces.Hide(&flying);
    float time = 0;
    for (; object && time < 5; time += 0.05f) Frame();
    EXPECT_NEAR(time, seconds, 0.11f) << name;
  }
}

// A level that was made smaller still stores its former cells, after those of the board.
TEST_F(PieceLooksTest, WhatLiesBehindTheBoardHasNoFloor) {
  for (bool isOnBoard : {false, true}) {
    TestGame game({"R G", "B Y"});
    LevelDefinition::SlotDefinition hole{.position = {0, 0}, .holeBlocker = true};
    game.level.slots.push_back(hole);
    game.level.slots[0].holeBlocker = isOnBoard;
    Show(game, {});
    view->conveyorFloor = Place("BeltFloor")->Get<TilesFrame>();
    view->Init(game.game());
    EXPECT_EQ(view->conveyorFloor->object().activeSelf(), isOnBoard);
  }
}

TEST_F(PieceLooksTest, ColoursCanBeChanged) {
  ConfigBase& config = *ConfigBase::instance();
  for (const char* who : {"player", "player who may", "author"}) {
    SCOPED_TRACE(who);
    const bool isShown = who != std::string_view("player");
    config.changeChipOnDevice = who == std::string_view("player who may");
    if (who == std::string_view("author")) AuthoringTool::Open();
    TestGame game({"R G"});
    game.tuning.colorSettings = {{.name = "",
                                  .chipChanges = {{.itemColor = ItemColor::Red,
                                                   .change = true,
                                                   .hue = 40,
                                                   .brightness = 1.5f,
                                                   .textureReplace = "board/flower",
                                                   .scale = 0.5f,
                                                   .boxHue = 90}},
                                  .hasBoxes = true}};
    Show(game, {{PieceType::Chip, "Chip"}});
    game.ChipAt(0, 0).shown.brightness = 2;
    Frame();
    Object& red = ObjectOf(game.ChipAt(0, 0).shown);
    auto& cloth = *red.Find("Offset/Scaler/Cloth")->Get<SquareClothRenderer>();
    Object& box = *red.Find("Offset/Scaler/Box");
    EXPECT_EQ(box.active(), isShown);
    EXPECT_EQ(cloth.tone.hue, isShown ? 40 : 0);
    EXPECT_EQ(cloth.tone.brightness, isShown ? 3 : 2);
    EXPECT_EQ(cloth.texture() == LoadAsset<Texture>("board/flower"), isShown);
    EXPECT_EQ(cloth.transform().scale.x, isShown ? 0.5f : 1);
    EXPECT_FALSE(ObjectOf(game.ChipAt(1, 0).shown).Find("Offset/Scaler/Box")->active());

    game.ChipAt(0, 0).shown.look.itemColor = ItemColor::Green;  // by a shuffle
    Frame();
    EXPECT_NE(cloth.texture(), LoadAsset<Texture>("board/flower"));
    EXPECT_EQ(cloth.tone.hue, 0);
  }
}

}  // namespace
}  // namespace QvMatch3
