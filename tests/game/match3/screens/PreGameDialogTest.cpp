// The dialog before a stage, in which the player chooses boosters.
#include "game/economy/GiftsDefinitionDB.h"
#include "tests/game/match3/screens/StageScreenTest.h"

namespace QvMatch3 {
namespace {

class PreGame : public StageScreenTest {
 protected:
  Ref<PreGameDialog> dialog;
  Match3StagesDB* stages = nullptr;
  std::vector<StageParams> started;
  int closed = 0;

  void SetUp() override {
    StageScreenTest::SetUp();
    LevelDB& levels = *LevelDB::instance();
    levels.levels.clear();
    auto add = [&](const char* name, std::vector<GoalConfig> goals, size_t figures) {
      LevelDefinition& level = levels.levels.emplace_back();
      level.name = name;
      level.goals.goals = std::move(goals);
      level.extraFallingElements.fallingElementsList.resize(figures);
    };
    const GoalConfig allFigures{.chipType = ChipType::FallingGingerbreadMan};
    add("a", {{.itemColor = ItemColor::Red, .collectCount = 10}, allFigures}, 3);
    add("b",
        {{.itemColor = ItemColor::Blue, .collectCount = 7}, {.itemColor = ItemColor::Red, .collectCount = 5}},
        0);
    add("c", {allFigures, {.itemColor = ItemColor::Blue, .collectCount = 1}}, 4);

    LoadScreen("PreGameDialog");
    dialog = nav().GetObject<PreGameDialog>();
    stages = Match3StagesDB::instance();
    stages->defaultBoosters = {
        {BoosterType::BombBooster}, {BoosterType::DiscoBooster}, {BoosterType::VerticalRocketBooster}};
    stages->stages.resize(3);
    stages->stages[0].levelReference = {.levelName = "a"};
    stages->stages[1].multiLevelReference = {{.levelName = "a"}, {.levelName = "b"}, {.levelName = "c"}};
  }

  void Open(size_t stage = 0) {
    dialog->Show(
        stages->stages[stage], &Panel(), [this] { ++closed; },
        [this](const StageParams& params) { started.push_back(params); });
    Frames(0.5f);  // until the dialog has opened
  }

  static PlayerInventory& Inventory() { return *PlayerInventory::instance(); }

  template <class T>
  std::vector<T*> All() {
    auto all = dialog->object().GetAllBelow<T>();
    std::erase_if(all, [](T* widget) { return !widget->object().activeSelf(); });
    return all;
  }

  // The badge of each booster on offer.
  std::string Boosters() {
    std::string text;
    for (auto* booster : All<PreGameDialogBoosterPrefab>()) {
      for (const char* look : {"Count", "More", "Tick", "Arrow"}) {
        if (!booster->object().Find(look)->activeSelf()) continue;
        text += std::string(look) == "Count" ? booster->genericVisualConfig.label->text : look;
      }
      text += " ";
    }
    return text;
  }

  void TapOnBooster(size_t booster) { Tap(All<PreGameDialogBoosterPrefab>()[booster]->object()); }
  void TapOn(const char* button) { Tap(*dialog->panel->object().Find(button)); }

  static std::string Names(const std::vector<BoosterConfig>& boosters) {
    std::string text;
    for (auto& booster : boosters) text += PlayerInventory::Id(booster.boosterType).name + " ";
    return text;
  }
};

TEST_F(PreGame, GoalsOfSeveralBoardsAreOneWhereTheyCountTheSame) {
  for (size_t stage : {0, 1, 0}) {
    Open(stage);
    std::string counts;
    for (auto* goal : All<PreGameDialogGoalsPrefab>()) {
      counts += goal->genericIconWithText.label->text + " ";
      EXPECT_TRUE(goal->genericIconWithText.image->sprite);
    }
    EXPECT_EQ(counts, stage == 0 ? "10 3 " : "15 7 8 ");
    TapOn("Close");
  }
}

TEST_F(PreGame, GoalsForAllThatIsThereCountTheirColour) {
  LevelDefinition& level = *LevelDB::instance()->Get("a");
  auto monster = [](ItemColor color) {
    return LevelDefinition::MonsterElement{.size = {1, 1}, .itemColor = color, .numberToCollect = 5};
  };
  level.monsterElements.elements = {monster(ItemColor::Red), monster(ItemColor::Blue),
                                    monster(ItemColor::Blue)};
  level.goals.goals = {{.chipType = ChipType::MonsterBlocker, .itemColor = ItemColor::Red},
                       {.chipType = ChipType::MonsterBlocker, .itemColor = ItemColor::Blue}};
  Open();
  std::string counts;
  for (auto* goal : All<PreGameDialogGoalsPrefab>()) counts += goal->genericIconWithText.label->text + " ";
  EXPECT_EQ(counts, "1 2 ");
}

TEST_F(PreGame, OffersNothingThatNoBoardWillPlace) {
  LevelDB& levels = *LevelDB::instance();
  for (const char* name : {"a", "b", "c"}) levels.Get(name)->isPowerupPlacementSuspended = true;
  Inventory().SetOwned(BoosterType::BombBooster, 1);
  Open(1);
  EXPECT_EQ(Boosters(), "");
  EXPECT_FALSE(dialog->panel->object().Find("Boosters")->active());
  TapOn("Close");
  levels.Get("c")->isPowerupPlacementSuspended = false;
  Open(1);
  EXPECT_EQ(Boosters(), "x1 More More ");
}

TEST_F(PreGame, AKindOfBoosterMayHaveALookOfItsOwn) {
  auto& widget = *World::Find("Screens/PreGameDialog/Look/Panel/Boosters/Row/Booster")
                      ->Get<PreGameDialogBoosterPrefab>();
  Object* star = World::Create("Star", &widget.object(), true);
  star->SetActive(false);
  auto& usual = widget.genericVisualConfig;
  widget.namedSprites = {{{.image = star->Add<Image>(), .label = usual.label, .ownedStyle = usual.ownedStyle},
                          BoosterType::DiscoBooster,
                          ChipType::SeekingMissle}};
  widget.widgetsToHide = {&star->transform(), &usual.image->transform()};
  dialog->collectableGoalStyle.objects = {
      {VisualStyleSet::ObjectStyle::Action::Hide, &dialog->panel->object().Find("Goals")->transform()}};
  Inventory().SetOwned(BoosterType::DiscoBooster, 3);
  for (int i = 0; i < 2; ++i) {  // the second time the widgets are reused
    Open();
    std::string looks;
    for (auto* booster : All<PreGameDialogBoosterPrefab>()) {
      for (const char* look : {"Star", "Icon"}) {
        Object& picture = *booster->object().Find(look);
        if (picture.activeSelf()) looks += Concat(look, " ", picture.Get<Image>()->sprite->name(), " ");
      }
    }
    EXPECT_EQ(looks, "Icon board/bomb Star board/missile Icon board/rocket_vertical ");
    EXPECT_EQ(Boosters(), "More x3 More ");
    EXPECT_FALSE(dialog->panel->object().Find("Goals")->active());
    stages->stages[0].forbittenBoosters = {};
    TapOn("Close");
  }
}

TEST_F(PreGame, WhatIsChosenGoesAlong) {
  Inventory().SetOwned(BoosterType::BombBooster, 2);
  Inventory().SetOwned(BoosterType::DiscoBooster, 1);
  Inventory().SetOwned(BoosterType::VerticalRocketBooster, 1);
  Open();
  EXPECT_EQ(dialog->stageNameLabel->text, "Level 1");
  EXPECT_EQ(Boosters(), "x2 x1 x1 ");
  TapOnBooster(0);
  TapOnBooster(1);
  TapOnBooster(2);
  TapOnBooster(1);
  EXPECT_EQ(Boosters(), "Tick x1 Tick ");
  Inventory().SetOwned(BoosterType::VerticalRocketBooster, 0);  // it ran out meanwhile
  TapOn("Play");
  ASSERT_EQ(started.size(), 1u);
  EXPECT_EQ(Names(started[0].boughtBoosters), "boost_BombBooster ");
  EXPECT_EQ(Names(started[0].activeBoosters), "boost_BombBooster ");
  EXPECT_EQ(TopScreen(), "Home");
  EXPECT_EQ(closed, 0);
  EXPECT_EQ(Inventory().OwnedCount(BoosterType::BombBooster), 2) << "taken when the stage starts";

  stages->stages[0].model().timesPlayed = 1;
  stages->stages[0].forbittenBoosters = {BoosterType::DiscoBooster};
  Open();
  EXPECT_EQ(Boosters(), "x2Arrow More ") << "no booster is chosen when the dialog opens";
  dialog->OnBackKey();
  EXPECT_EQ(closed, 1);
  EXPECT_EQ(started.size(), 1u);
}

TEST_F(PreGame, ABoosterThatTheyLackCanBeBought) {
  Inventory().SetOwned(BoosterType::BombBooster, 1);
  Open();
  TapOnBooster(0);
  TapOnBooster(1);
  auto& shop = Get<BuyBoosterDialog>("Screens/Buy");
  ASSERT_TRUE(shop.object().active());
  shop.ButtonCallback_OnHide();
  EXPECT_EQ(Boosters(), "Tick More More ") << "nothing was bought";
  Wallet().SetCurrency(CurrencyType::coins, 5000);
  TapOnBooster(1);
  shop.ButtonCallback_OnPressed();
  EXPECT_EQ(Boosters(), "Tick Tick More ") << "a booster is chosen as soon as it is bought";
  EXPECT_EQ(TopScreen(), "PreGameDialog");
  TapOn("Play");
  EXPECT_EQ(Names(started[0].boughtBoosters), "boost_BombBooster boost_DiscoBooster ");
}

TEST_F(PreGame, CoinsForAVideoAreOfferedAMomentLater) {
  Open();
  Object& offer = *dialog->freeCoins;
  EXPECT_FALSE(offer.active());
  Frames(0.9f);
  EXPECT_TRUE(offer.active());
  publisher->video = "open close pause reward";
  TapOn("FreeCoins");
  Frames(0.7f);
  EXPECT_TRUE(offer.active());
  Frames(1);
  EXPECT_FALSE(offer.active());
  EXPECT_EQ(Coins(), 150);
  EXPECT_EQ(Shown("Coins"), "150");
  EXPECT_EQ(dialog->coinCount->coinsLabel->text, "150");

  TapOn("Close");
  Open();
  Frames(1);
  TapOn("FreeCoins");  // the dialog is closed while the video plays
  TapOn("Close");
  Frames(2);
  EXPECT_EQ(Coins(), 200);
}

TEST_F(PreGame, TheGiftsOfAWinStreakAreShownWithTheirNumber) {
  auto& streak = GiftsDefinitionDB::instance()->buildupBooster;
  ASSERT_EQ(streak.boosters.size(), 3u);
  const float withoutGifts = (Open(), dialog->panel->size.y);
  TapOn("Close");
  auto* gifts = dialog->rankedBooster.get();
  for (int level : {0, 2, 3, 1}) {
    gifts->Init(level);
    EXPECT_EQ(gifts->mainContainer->active(), false) << "the dialog is closed";
    EXPECT_EQ(gifts->mainContainer->activeSelf(), level > 0);
    for (int i = 1; i <= 3; ++i) {
      auto& look = gifts->boosters[static_cast<size_t>(i - 1)];
      EXPECT_EQ(look.container->activeSelf(), i == level);
      EXPECT_EQ(look.images.size(), streak.boosters[static_cast<size_t>(i - 1)].boosterConfig.size());
    }
  }
  streak.minStageBeforeEnabled = 0;
  stages->stages[1].model().timesPlayed = 1;  // won at the first try
  stages->SetPassedStages(2);
  Open();
  EXPECT_TRUE(gifts->boosters[0].container->active());
  EXPECT_GT(dialog->panel->size.y, withoutGifts);
}

}  // namespace
}  // namespace QvMatch3
