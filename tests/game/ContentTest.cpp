// Everything in content/ loads without a warning or an error.
#include <gtest/gtest.h>

#include <filesystem>
#include <regex>
#include <set>
#include <sstream>

#include "engine/audio/AudioClip.h"
#include "engine/base/Content.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Animation.h"
#include "game/cars/model/CarsDB.h"
#include "game/core/ConfigBase.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/economy/PriceTables.h"
#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/economy/dialogs/BuyPowerupDialog.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogPowerupPrefab.h"
#include "game/economy/dialogs/GiftBoxScreenGiftItem.h"
#include "game/economy/dialogs/OutOfLivesDialog.h"
#include "game/match3/board/PositionIntegrator.h"
#include "game/match3/play/StagePlay.h"
#include "game/match3/screens/AdaptiveHints.h"
#include "game/match3/screens/WellDoneContainer.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/shell/QvSoundSystem.h"
#include "tests/game/WholeGame.h"

namespace {

class ContentCheck : public WholeGame {
 protected:
  void TearDown() override {
    for (auto& line : Log::Lines()) {
      EXPECT_EQ(line.level, Log::Level::Info) << line.text;
    }
    WholeGame::TearDown();
  }

  // Names in a folder, without the folder and the ending.
  static std::vector<std::string> Names(const std::string& folder, const std::string& ending) {
    auto names = Content::List(folder, ending);
    for (std::string& name : names)
      name = name.substr(folder.size() + 1, name.size() - folder.size() - 1 - ending.size());
    EXPECT_FALSE(names.empty()) << folder;
    return names;
  }
};

TEST_F(ContentCheck, Scenes) {
  for (auto& name : Names("scenes", ".json")) EXPECT_TRUE(World::LoadNow(name)) << name;
}

TEST_F(ContentCheck, Objects) {
  for (auto& name : Names("objects", ".json")) {
    Content::AddFile("scenes/One.json", Concat(R"({ "objects": [{ "place": ")", name, R"(" }] })"));
    EXPECT_TRUE(World::LoadNow("One")) << name;
  }
}

TEST_F(ContentCheck, Assets) {
  for (auto& name : Names("assets", ".json")) EXPECT_TRUE(Assets::Load<Asset>(name)) << name;
}

TEST_F(ContentCheck, Pictures) {
  for (const char* ending : {".png", ".jpg", ".webp"}) {
    for (auto& file : Content::List("pictures", ending)) {
      EXPECT_TRUE(Picture::Decode(*Content::Read(file))) << file;
      EXPECT_TRUE(Assets::Load<Sprite>(file.substr(9, file.rfind('.') - 9))) << file;
    }
  }
}

TEST_F(ContentCheck, ThePicturesOfGoals) {
  for (auto& display : QvMatch3::Match3Settings::instance()->chipDisplays) {
    EXPECT_TRUE(Assets::Load<Sprite>(display.displaySprite)) << display.displaySprite;
  }
}

TEST_F(ContentCheck, ThePicturesOfStages) {
  auto& list = *QvMatch3::Match3StagesDB::instance();
  std::vector<std::string> names = list.endPictures;
  for (auto& stage : list.stages) {
    names.insert(names.end(), stage.startPictures.begin(), stage.startPictures.end());
    names.push_back(stage.backdrop);
  }
  for (auto& name : names) EXPECT_TRUE(Assets::Load<Sprite>(name)) << name;
}

TEST_F(ContentCheck, Sounds) {
  for (auto& name : Names("sounds", ".ogg")) {
    auto* clip = Assets::Load<AudioClip>(name);
    ASSERT_TRUE(clip) << name;
    EXPECT_GT(clip->length(), 0.03f) << name;
    std::vector<int16_t> start(1000);
    EXPECT_EQ(AudioClip::Stream(*clip).Read(start, false), start.size()) << name;
  }
}

TEST_F(ContentCheck, WhateverHappensIsHeard) {
  ASSERT_TRUE(World::LoadNow("MainUI"));
  auto* sounds = QvSoundSystem::instance();
  ASSERT_TRUE(sounds);
  for (SFXType type{}; !ToText(type).empty(); type = static_cast<SFXType>(static_cast<int>(type) + 1)) {
    if (type == SFXType::None) continue;
    auto* effect = sounds->GetClip(type);
    EXPECT_TRUE(effect && effect->GetVariation(0).clip) << ToText(type);
  }
}

// The rules wait for as long as the tuning says, and never look at the banner itself.
TEST_F(ContentCheck, TheBannerOfAShuffleTakesItsTime) {
  auto* banner = Assets::Load<Animation>("animations/ShuffleBanner");
  ASSERT_TRUE(banner && banner->Find("InitialState") && banner->Find("InAnimation") &&
              banner->Find("OutAnimation"));
  const auto& times = QvMatch3::Match3Settings::instance()->boardAnimationSettings;
  EXPECT_FLOAT_EQ(banner->Find("InAnimation")->duration, times.shuffleBannerIn);
  EXPECT_FLOAT_EQ(banner->Find("OutAnimation")->duration, times.shuffleBannerOut);
}

TEST_F(ContentCheck, TheBannerOfAWinTakesItsTime) {
  Content::AddFile("scenes/One.json", R"({"objects": [{"place": "screens/WellDone"}]})");
  ASSERT_TRUE(World::LoadNow("One"));
  auto* banner = World::Find("WellDone")->Get<QvMatch3::WellDoneContainer>();
  auto *in = banner->animator->animation->Find(banner->inStateName),
       *out = banner->animator->animation->Find(banner->outStateName);
  ASSERT_TRUE(in && out);
  EXPECT_FLOAT_EQ(in->duration + banner->centerDuration + out->duration,
                  QvMatch3::Match3Settings::instance()->boardAnimationSettings.wellDoneDuration);
}

// Boosters are offered in all stages except those that teach a move.
TEST_F(ContentCheck, EveryOtherStagePlacesBoosters) {
  for (auto& stage : QvMatch3::Match3StagesDB::instance()->stages) {
    EXPECT_TRUE(stage.shouldUseStarDialog() || stage.canPlaceBoosters())
        << "stage " << stage.index + 1 << ": boosters stay away from " << *stage.levelReference.levelName
        << ", which teaches no move";
  }
}

// At the first move of a stage, and later.
TEST_F(ContentCheck, HarderStagesLeaveMoreTimeToThink) {
  using QvMatch3::Match3StagesDB;
  auto& hints = QvMatch3::Match3Settings::instance()->showPotentialMatchesSettings;
  for (int moves : {0, 20}) {
    std::map<Match3StagesDB::Stage::Difficulty, std::pair<float, float>> times;  // the shortest, the longest
    for (auto& stage : Match3StagesDB::instance()->stages) {
      for (auto& reference : stage.allLevelReferences()) {
        ASSERT_TRUE(reference.level()) << "stage " << stage.index + 1 << " names the level "
                                       << reference.levelName.value_or("") << ", which doesn't exist";
        QvMatch3::LevelDefinition level = *reference.level();
        SlowHintsWhereHard(level, stage);
        const float time =
            hints.GetPotentialTimes(level.suggestMoveSetting, false, moves).idleTimeBeforeShowMatch;
        auto [range, isFirst] = times.emplace(stage.difficulty(), std::pair(time, time));
        range->second = {std::min(range->second.first, time), std::max(range->second.second, time)};
      }
    }
    for (auto easier = times.begin(), harder = std::next(easier); harder != times.end(); ++easier, ++harder)
      EXPECT_GE(harder->second.first, easier->second.second) << "difficulty " << ToText(harder->first);
  }
}

// What goes into a pipe comes out of the other one of its colour.
TEST_F(ContentCheck, EachPairOfPipesOnABoardHasAColourOfItsOwn) {
  using namespace QvMatch3;
  const Match3Settings& tuning = *Match3Settings::instance();
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    StagePlay stage(tuning, {level}, {});
    std::map<std::tuple<float, float, float>, int> pairs;
    for (const Shown* shown : stage.game().board.shown.All()) {
      if (shown->look.pieceType != PieceType::Pipe) continue;
      const int pair = shown->look.colorIndex;
      const Color color = tuning.pipeSettings.GetColor(pair);
      EXPECT_EQ(pairs.emplace(std::tuple(color.r, color.g, color.b), pair).first->second, pair)
          << *level.name;
    }
  }
}

TEST_F(ContentCheck, WhatIsSoldAroundAStageHasItsPrice) {
  std::vector<SingleCurrencyPrice> prices;
  for (auto& offered : QvMatch3::Match3StagesDB::instance()->defaultBoosters) {
    auto* booster = BoostersDB::instance()->Booster(offered.boosterType);
    ASSERT_TRUE(booster) << "BoostersDB lacks " << ToText(offered.boosterType);
    prices.push_back(booster->buyPrice);
  }
  auto& powerups = PowerupsDB::instance()->powerups;
  ASSERT_EQ(powerups.size(), 2u);
  EXPECT_EQ(powerups[0].type, QvMatch3::PowerupType::Hammer);
  EXPECT_EQ(powerups[1].type, QvMatch3::PowerupType::PowerHammer);
  for (auto& powerup : powerups) prices.push_back(powerup.buyPrice);
  EXPECT_FALSE(BuyMovesPricesConfig::instance()->offers.empty());
  for (auto& offer : BuyMovesPricesConfig::instance()->offers) {
    prices.push_back(offer.price);
    EXPECT_GT(offer.movesCount, 0);
  }
  prices.push_back(LivesPriceConfig::instance()->defaultConfig.pricePerLife);
  for (auto& price : prices) EXPECT_GT(price.cost, 0);
}

TEST_F(ContentCheck, ThePublisherSellsWhatTheCatalogueHas) {
  std::multiset<std::string> sold, offered;
  std::stringstream lines(*Content::Read("publisher/payPoints.txt"));
  const std::regex payPoint(R"(\d+ = (\w+), [1-9]\d*, .+)");
  std::smatch parts;
  for (std::string line; std::getline(lines, line);) {
    if (std::regex_match(line, parts, payPoint)) sold.insert(parts[1]);
  }
  for (auto& product : OffersDB::instance()->products) offered.insert(product.productID);
  EXPECT_EQ(sold, offered) << "payPoints.txt and OffersDB.json must have the same products, even those that "
                              "are no longer sold";
  EXPECT_EQ(std::set(offered.begin(), offered.end()).size(), offered.size())
      << "two products have the same id";

  for (int type = 1; type <= 2; ++type) {
    auto* offer = OffersDB::instance()->GetProduct(Concat("special", type));
    ASSERT_TRUE(offer && offer->offer.config.size() >= 4);
    auto& lines = offer->offer.config;
    EXPECT_TRUE(lines[0].usePrice && lines[1].useBoosterType && lines[2].useBoosterType &&
                lines[3].useBoosterType)
        << "its dialog shows them in this order";
  }
  EXPECT_TRUE(OffersDB::instance()->GetProduct("starterpack") &&
              OffersDB::instance()->GetProduct("veteranpack"));
}

TEST_F(ContentCheck, DialogsSayWhatIsInTheirGiftPacks) {
  ASSERT_TRUE(World::LoadNow("MainUI"));
  auto* screens = QvMatch3::NavigationManager::instance();
  using GiftPack = OffersDB::ProductDefinition::GiftPack;
  for (auto [seller, pack] :
       {std::pair<GiftPackSeller*, GiftPack>{screens->GetObject<OutOfLivesDialog>(), GiftPack::UnlimitedLife},
        {screens->GetObject<BuyBoosterDialog>(), GiftPack::Booster},
        {screens->GetObject<BuyPowerupDialog>(), GiftPack::Coins}}) {
    auto* product = OffersDB::instance()->GetProduct(seller->giftPackProductId);
    ASSERT_TRUE(product) << seller->giftPackProductId;
    EXPECT_EQ(product->giftPack, pack) << product->productID;
    EXPECT_EQ(product->offer.config.size(), seller->giftPackCountLabels.size()) << product->productID;
  }
}

// Players see a booster in the dialog that sells it, among gifts and in the shop.
TEST_F(ContentCheck, EachBoosterHasItsPictures) {
  Content::AddFile("scenes/Boosters.json", R"({"objects": [
    {"place": "screens/BuyBoosterDialog"}, {"place": "ui/Gift"}, {"place": "ui/OfferGoods"}]})");
  ASSERT_TRUE(World::LoadNow("Boosters"));
  const auto& dialog = *World::Find("BuyBoosterDialog")->Get<BuyBoosterDialog>();
  const auto& gift = *World::Find("Gift")->Get<GiftBoxScreenGiftItem>();
  const auto& goods = *World::Find("Goods")->Get<CurrencyPurchaseDialogPowerupPrefab>();
  for (auto& booster : BoostersDB::instance()->boosters) {
    const std::string_view type = ToText(booster.type);
    const auto shown =
        std::ranges::find(dialog.boosters, booster.type, &BuyBoosterDialog::BoosterDefinition::boosterType);
    EXPECT_TRUE(shown != dialog.boosters.end() && std::ranges::count(dialog.widgetsToHide, shown->container))
        << "screens/BuyBoosterDialog.json lacks " << type;
    EXPECT_TRUE(gift.GetApplicableStyle(Gift::CreateBooster(booster.type, 1)))
        << "ui/Gift.json lacks " << type;
    EXPECT_TRUE(std::ranges::count(goods.visualConfigs, booster.type,
                                   &CurrencyPurchaseDialogPowerupPrefab::NamedVisualConfigs::type))
        << "ui/OfferGoods.json lacks " << type;
  }
}

TEST_F(ContentCheck, ALifeIsAWholeNumberOfPoints) {
  auto* lives = EnergyControlConfig::instance();
  ASSERT_TRUE(lives && lives->totalCoin > 0 && lives->secondsToRefreshPoint > 0);
  EXPECT_GT(lives->energyPointPerCoin(), 0);
  EXPECT_EQ(lives->CoinsToEnergy(lives->totalCoin), lives->maxEnergy);
}

// Otherwise the booster would stay in the inventory for ever.
void ExpectOffered(QvMatch3::BoosterType type) {
  auto& offered = QvMatch3::Match3StagesDB::instance()->defaultBoosters;
  EXPECT_TRUE(std::ranges::count(offered, type, &QvMatch3::BoosterConfig::boosterType))
      << "no dialog before a stage offers " << ToText(type);
}

TEST_F(ContentCheck, EveryGiftGivesSomethingThatCanBeUsed) {
  auto& given = *GiftsDefinitionDB::instance();
  std::vector<GiftsDefinition> sets;
  for (auto& gift : given.gifts) {
    sets.push_back(gift.gifts);
    EXPECT_GT(gift.stagesPassedToGive, 0) << "it would never be given";
  }
  EXPECT_EQ(given.dailyGifts.gifts.size(), 7u) << "as many as the screen has cards";
  for (auto& day : given.dailyGifts.gifts) sets.push_back(day.gifts);
  for (HomePlaces* homes :
       {static_cast<HomePlaces*>(RoomsDB::instance()), static_cast<HomePlaces*>(CarsDB::instance())}) {
    for (HomePlace* place : homes->all()) sets.push_back(place->giftDefinition);
  }
  for (auto& set : sets) {
    EXPECT_FALSE(set.gifts.empty());
    for (auto& gift : set.gifts) {
      EXPECT_GT(gift.giftType == GiftType::Energy ? gift.duration() : gift.amount, 0);
      if (gift.giftType == GiftType::Booster) ExpectOffered(gift.boosterType);
    }
  }
  for (auto& product : OffersDB::instance()->products) {
    for (auto& line : product.offer.config) {
      if (line.useBoosterType) ExpectOffered(line.boosterType);
    }
  }
  for (int row = 0; auto& gift : given.buildupBooster.boosters) {
    EXPECT_GT(gift.totalGamesWonInARow, row) << "a longer row comes later in the list";
    row = gift.totalGamesWonInARow;
  }
}

// The hammer is down exactly when the rules apply its hit, and stays visible there until it has faded.
TEST_F(ContentCheck, TheHammerIsDownWhenItStrikes) {
  const auto& hammer = QvMatch3::Match3Settings::instance()->hammerHitSettings;
  EXPECT_GT(hammer.timeWhenHammerHit, 0);
  EXPECT_GT(hammer.duration, hammer.timeWhenHammerHit);
  EXPECT_NE(hammer.swing.min, hammer.swing.max);
  EXPECT_FLOAT_EQ(hammer.swingCurve.Duration(), 1);
  EXPECT_FLOAT_EQ(hammer.swingCurve.Evaluate(1), 1);
  for (float time = 0; time < 0.95f; time += 0.05f) EXPECT_LT(hammer.swingCurve.Evaluate(time), 1) << time;
}

TEST_F(ContentCheck, PiecesGiveWayToABlastWithoutATwitch) {
  const auto& tuning = *QvMatch3::Match3Settings::instance();
  const auto& spring = tuning.playerInputSettings;
  for (float push :
       {tuning.explosionSettings.shockWaveOffset, tuning.explosionSettings.shockWaveOffsetR1,
        tuning.crossExplosionSettings.shockWaveOffset, tuning.flyRocketPieceSettings.shockWaveOffset,
        tuning.seekingMissileSettings.shockWaveOffset, tuning.seekingMissileSettings.shockWaveOffsetR1,
        tuning.discoBallDestroyActionSettings.shockWaveOffset}) {
    QvMatch3::PositionIntegrator place;
    place.currentPosition.x = push;
    for (int frame = 0; frame < 30; ++frame) {
      place.Update(QvMatch3::PositionIntegrator::step, spring.dampingFactor, spring.stiffness);
      EXPECT_GT(place.currentPosition.x, -0.005f)
          << "pushed by " << push << " cells, the piece swings past its cell";
    }
  }
}

TEST_F(ContentCheck, ThePagesThatTheTermsOpen) {
  for (const char* page : {"/terms-of-use/", "/privacy-policy/", "/help/"}) {
    const auto text = Content::Read(Concat(ConfigBase::instance()->pagesAddress, page, "index.html"));
    ASSERT_TRUE(text) << page;
    for (const std::string& file : Content::List("texts", ".json")) {
      const std::string language = std::filesystem::path(file).stem();
      if (language == "en") continue;
      EXPECT_NE(text->find(Concat("id=\"", language, "\"")), std::string::npos) << page << " in " << language;
    }
  }
}

}  // namespace
