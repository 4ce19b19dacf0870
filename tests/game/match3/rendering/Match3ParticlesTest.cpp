#include "game/match3/rendering/Match3Particles.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/scene/World.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/rendering/BoardEffects.h"
#include "game/match3/rendering/LightingBolts.h"
#include "game/match3/rendering/Match3ParticleSystem.h"

namespace QvMatch3 {
namespace {

using Pool = Match3Particles::PieceCreatorPool;
using Variant = Match3Particles::AbTestVariant;

int runningVariant = 0;

class BoardEffects : public testing::Test {
 protected:
  SteppedClock clock;
  Object* board = nullptr;
  Match3Particles* effects = nullptr;

  BoardEffects() {
    Log::Keep();
    Clock::Use(&clock);
    RegisterDraw();
    RegisterBoardEffects();
    board = World::Create("Board");
    effects = board->Add<Match3Particles>();
  }
  ~BoardEffects() override { Statics::Reset(); }

  void Frame(float seconds = 0.02f) {
    clock.seconds += seconds;
    Clock::BeginFrame();
    World::RunFrame();
    World::FreeDestroyed();
  }

  // A template whose particles live for 0.1 s, and a pool for it.
  Object* Template(const std::string& name, const Pool& facts = {}, Object* parent = nullptr) {
    Object* object = World::Create(name, parent ? parent : board);
    auto* particles = object->Add<ParticleSystem>();
    particles->rate = 0;
    particles->bursts = {{}};
    particles->lifetime = 0.1f;
    if (parent) return object;
    object->SetActive(false);
    object->Add<Match3ParticleSystem>();
    Pool& pool = effects->pieceCreatorPools.emplace_back(facts);
    pool.pool.templateObject = object;
    pool.pool.parent = &board->transform();
    return object;
  }

  std::string Made(const ParticlesKind& kind) {
    Object* effect = effects->CreateParticles({0, 0, 0}, kind);
    return effect ? effect->name : "";
  }
};

TEST_F(BoardEffects, PoolsOfTheRunningVariantComeFirst) {
  Template("1", {.abTestVariant = Variant::Normal});
  Template("2", {.abTestVariant = Variant::CandyType});
  Template("3", {.abTestVariant = Variant::Normal});
  Template("4", {.abTestVariant = Variant::CandyAnimType, .abTestVariantsList = {Variant::VariantChipTest}});
  Template("other", {.type = PositionType::ChipTap});
  auto order = [&](Variant variant) {
    runningVariant = static_cast<int>(variant);
    std::string names;
    for (auto* pool : effects->GetPoolsForPositionType(PositionType::OnDestroyChip)) {
      names += pool->pool.templateObject->name;
    }
    return names;
  };
  EXPECT_EQ(order(Variant::CandyType), "31") << "no variant has been chosen yet";
  Match3Particles::LetChooseVariant([] { return runningVariant; });
  EXPECT_EQ(order(Variant::Normal), "31");
  EXPECT_EQ(order(Variant::CandyType), "213");
  EXPECT_EQ(order(Variant::BurriedTest), "13");
  EXPECT_EQ(order(Variant::VariantChipTest), "413");
}

TEST_F(BoardEffects, ThePoolIsChosenByWhatBreaksAndItsLevel) {
  constexpr auto breaks = PositionType::BoxDestroy;
  Template("last layer", {.type = breaks, .chipTypeList = {ChipType::Box}, .levelList = {0}});
  Template("any layer", {.type = breaks, .chipTypeList = {ChipType::Box, ChipType::Chain}});
  auto none = ItemColor::Unknown;
  EXPECT_EQ(Made({breaks, ChipType::Box, none, 0}), "last layer");
  EXPECT_EQ(Made({breaks, ChipType::Box, none, 1}), "any layer");
  EXPECT_EQ(Made({breaks, ChipType::Chain, none, 0}), "any layer");
  EXPECT_EQ(Made({breaks, ChipType::IceOnChip}), "");
  EXPECT_EQ(Made({breaks}), "any layer") << "without a type, the last pool is used";
  EXPECT_EQ(Made({PositionType::ChipTap}), "");

  effects->disableParticles = true;
  EXPECT_EQ(Made({breaks}), "");
  EXPECT_EQ(effects->CreateParticlesWorld({0, 0, 0}, {breaks}), nullptr);
}

TEST_F(BoardEffects, AnEffectStandsWhereItWasAskedForAndGoesWithItsLastParticle) {
  board->transform().SetLocalPosition({10, 20, 0});
  board->transform().SetLocalScale(Vector3(100));
  Template("Puff");
  Ref<Object> effect = effects->CreateParticles({2, 1, 0}, {PositionType::OnDestroyChip});
  EXPECT_EQ(effect->transform().Position(), Vector3(210, 120, 0));
  EXPECT_TRUE(effect->Get<ParticleSystem>()->IsAlive());
  Ref<Object> atWorld = effects->CreateParticlesWorld({310, 220, 7}, {PositionType::OnDestroyChip});
  EXPECT_EQ(atWorld->transform().LocalPosition(), Vector3(3, 2, 0));
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_TRUE(effect);
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_FALSE(effect);
  EXPECT_FALSE(atWorld);
}

TEST_F(BoardEffects, OneWithoutParticlesGoesAtOnceAndAnEndlessOneWhenItIsLetFade) {
  Ref<Object> empty = World::Create("Empty");
  empty->Add<Match3ParticleSystem>()->StartParticleSystems();
  Object* endless = Template("Endless");
  endless->Get<ParticleSystem>()->loop = true;
  endless->Get<ParticleSystem>()->rate = 50;
  Ref<Object> effect = effects->CreateParticles({0, 0, 0}, {PositionType::OnDestroyChip});
  Frame();
  EXPECT_FALSE(empty);
  for (int i = 0; i < 200; ++i) Frame();
  ASSERT_TRUE(effect);
  effect->Get<Match3ParticleSystem>()->LetFade();
  Frame();
  EXPECT_TRUE(effect) << "its particles are still there";
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_FALSE(effect);
}

TEST_F(BoardEffects, AnEffectTakesTheColourOfThePiece) {
  const Color red{1, 0, 0, 1}, pink{1, 0.5f, 0.5f, 1};
  Object* burst = Template("Burst", {.chipTypeList = {ChipType::Chip},
                                     .itemColorModifiers = {{ItemColor::Red, true, red, pink},
                                                            {ItemColor::Blue, false, red, red}}});
  for (const char* name : {"Scraps_ItemColor_Red", "Scraps_itemcolor_BLUE", "Button Ignore"}) {
    Template(name, {}, burst);
  }
  burst->Get<ParticleSystem>()->startColor.isRandom = true;

  Object* effect =
      effects->CreateParticles({0, 0, 0}, {PositionType::OnDestroyChip, ChipType::Chip, ItemColor::Red});
  auto colors = [](const Object& object) { return object.Get<ParticleSystem>()->startColor; };
  EXPECT_EQ(colors(*effect), (ColorBetween{red, pink, true}));
  ASSERT_EQ(effect->children().size(), 3u);
  EXPECT_TRUE(effect->children()[0]->active());
  EXPECT_EQ(colors(*effect->children()[0]), (ColorBetween{red, pink, false}));
  EXPECT_FALSE(effect->children()[1]->active());
  EXPECT_EQ(colors(*effect->children()[2]), ColorBetween());

  for (ItemColor color : {ItemColor::Blue, ItemColor::Green}) {
    effect = effects->CreateParticles({0, 0, 0}, {PositionType::OnDestroyChip, ChipType::Chip, color});
    EXPECT_EQ(colors(*effect->children()[0]), ColorBetween()) << engine::ToText(color);
  }
}

// The effects in the game's content.

TEST_F(BoardEffects, EveryOccasionHasAnEffectThatEnds) {
  Content::AddFile("scenes/Effects.json", R"({"objects": [{"place": "board/Effects"}]})");
  World::LoadNow("Effects");
  effects = World::Find("Effects")->Get<Match3Particles>();
  const std::set<PositionType> neverAskedFor{
      PositionType::ChipSwipeVertical, PositionType::OnDestroyChipLightStart,
      PositionType::OnDestroyChipPowerupCreate, PositionType::OnDestroyChipCollect};
  for (int i = 0; i <= static_cast<int>(PositionType::NetDestroy); ++i) {
    auto type = static_cast<PositionType>(i);
    EXPECT_EQ(effects->GetPool(type) == nullptr, neverAskedFor.contains(type)) << engine::ToText(type);
  }

  std::vector<Ref<Object>> made;
  for (const Pool& pool : effects->pieceCreatorPools) {
    ParticlesKind kind{pool.type};
    if (!pool.chipTypeList.empty()) kind.chipType = pool.chipTypeList.front();
    made.push_back(effects->CreateParticles({0, 0, 0}, kind));
    ASSERT_TRUE(made.back()) << engine::ToText(pool.type);
    EXPECT_EQ(made.back()->name, pool.pool.templateObject->name);
  }
  for (int i = 0; i < 100; ++i) Frame();
  std::erase_if(made, [](auto& effect) { return !effect; });
  ASSERT_EQ(made.size(), 1u);
  EXPECT_EQ(made.front()->name, "ElementTrail");
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(BoardEffects, WhatTravelsWithSomethingGoesAlongAndFadesBehindIt) {
  Object* trail = Template("Trail");
  trail->Get<ParticleSystem>()->loop = true;
  trail->Get<ParticleSystem>()->rate = 50;
  Ref<Object> effect = effects->Show({{PositionType::OnDestroyChip}, {1, 1, 0}, 7});
  std::optional<Vector3> place{{5, 6, 0}};
  auto placeOf = [&](int64_t number) { return number == 7 ? place : std::nullopt; };
  effects->Follow(placeOf);
  EXPECT_EQ(effect->transform().Position(), *place);
  for (int i = 0; i < 100; ++i) Frame();
  ASSERT_TRUE(effect);
  place.reset();
  effects->Follow(placeOf);
  Frame();
  EXPECT_TRUE(effect);
  for (int i = 0; i < 8; ++i) Frame();
  EXPECT_FALSE(effect);
}

TEST_F(BoardEffects, BoltsAreShownAsLongAsTheBoardHasThem) {
  Content::AddFile("scenes/Effects.json", R"({"objects": [{"place": "board/Effects"}]})");
  World::LoadNow("Effects");
  auto* bolts = World::Find("Effects")->Get<LightingBolts>();
  Match3Settings tuning;
  Match3Board shown(tuning);
  std::vector<LightingBolt> records;
  for (int i = 0; i < 30; ++i) {
    records.push_back({.number = i + 1,
                       .kind = static_cast<LightingBolt::Kind>(i % 3),
                       .startPosition = {i, 0, 0},
                       .endPosition = {i, 1, 0}});
  }
  for (LightingBolt& bolt : records) shown.bolts.push_back(&bolt);
  bolts->Render(shown);
  EXPECT_EQ(World::Count<LightingBoltVisual>(), 30);

  records[1].endPosition = {1, 5, 0};
  shown.bolts = {&records[1]};
  bolts->Render(shown);
  ASSERT_EQ(World::Count<LightingBoltVisual>(), 1);
  auto* left = World::Find<LightingBoltVisual>();
  EXPECT_EQ(left->object().name, "BoltChip");
  EXPECT_EQ(left->bolt->source->Position(), records[1].startPosition);
  EXPECT_EQ(left->bolt->destination->Position(), records[1].endPosition);
  bolts->Render(Match3Board(tuning));
  EXPECT_EQ(World::Count<LightingBoltVisual>(), 0);
}

}  // namespace
}  // namespace QvMatch3
