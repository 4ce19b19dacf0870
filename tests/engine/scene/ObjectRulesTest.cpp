// The rules that the game relies on: how objects are created, are destroyed and refer to each other.
#include <gtest/gtest.h>

#include <functional>
#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "tests/support/PassFrame.h"

namespace engine {
namespace {

std::string story;  // what was called, in order

// Records each call, together with its sign. Does what `act` says in the call that `act` names.
class Teller : public Component {
 public:
  std::string sign;
  std::string act;  // "created:hide"
  Ref<Object> target;
  Ref<Teller> friendRef;
  std::vector<Ref<Object>> many;
  CallList calls;

  void OnCreated() override { Tell("created"); }
  void OnEnabled() override { Tell("enabled"); }
  void OnStarted() override { Tell("started"); }
  void OnFrame() override { Tell("frame"); }
  void OnDisabled() override { Tell("disabled"); }
  void OnDestroyed() override { Tell("destroyed"); }
  void Poke() { Tell("poked"); }

  HANDLERS(Poke)
  FIELDS(sign, act, target, friendRef, many, calls)

 private:
  void Tell(std::string_view call) {
    story += Concat(sign, ":", call, " ");
    if (act == Concat(call, ":hide")) (target ? *target : object()).SetActive(false);
    if (act == Concat(call, ":show")) target->SetActive(true);
    if (act == Concat(call, ":destroy")) (target ? *target : object()).Destroy();
    if (act == Concat(call, ":add")) object().Add<Teller>();
    if (act == Concat(call, ":throw")) throw std::runtime_error("it broke");
    if (act == Concat(call, ":look")) story += friendRef ? "(there) " : "(none) ";
  }
};

// Runs a function of the test in each call.
class Doer : public Component {
 public:
  std::function<void()> created, started, frame, late, disabled, destroyed;

  static inline std::function<void(Doer&)> prepare;  // before it is created

  void OnFieldsWritten() override {
    if (prepare) prepare(*this);
  }
  void OnCreated() override { Do(created); }
  void OnStarted() override { Do(started); }
  void OnFrame() override { Do(frame); }
  void OnLateFrame() override { Do(late); }
  void OnDisabled() override { Do(disabled); }
  void OnDestroyed() override { Do(destroyed); }

 private:
  static void Do(std::function<void()> what) {
    if (what) what();
  }
};

class Walker : public Component {
 public:
  Runner way{*this};
};

class ObjectRules : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Clock::Use(&clock);
    Register<Teller>();
    Register<Doer>();
    Register<Walker>();
    Doer::prepare = nullptr;
    story.clear();
  }
  void TearDown() override { Statics::Reset(); }

  Scene* Load(std::string objects) {
    Content::AddFile("scenes/Test.json", Concat("{\"objects\": [", objects, "]}"));
    return World::LoadNow("Test");
  }

  void Frame() { PassFrame(clock, 0.01); }

  std::string Told() { return std::exchange(story, {}); }

  SteppedClock clock;
};

TEST_F(ObjectRules, ReferencesReadAsNoneOnceTheirTargetIsGone) {
  Load(R"({"name": "A", "Teller": {"sign": "a"}, "children": [{"name": "B", "Teller": {"sign": "b"}}]})");
  Ref<Object> b = World::Find("A/B");
  Ref<Teller> teller = b->Get<Teller>();
  Ref<Component> base = teller;
  World::Find("A")->Destroy();
  EXPECT_FALSE(b);
  EXPECT_FALSE(teller);
  EXPECT_FALSE(base);
  World::FreeDestroyed();
  Object* other = World::Create("C");  // may take the same place
  EXPECT_FALSE(b);
  EXPECT_TRUE(Ref<Object>(other));
}

TEST_F(ObjectRules, ASceneComesToLifeWhenAllOfItExists) {
  Load(R"({"name": "First", "Teller": {"sign": "1", "act": "created:look", "friendRef": "Last/Inner"}},
          {"name": "Last", "Teller": {"sign": "2"},
           "children": [{"name": "Inner", "Teller": {"sign": "3", "act": "created:look", "friendRef": "First"}}]})");
  EXPECT_EQ(Told(), "1:created (there) 2:created 3:created (there) 1:enabled 2:enabled 3:enabled ");
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

// A screen may come before the object that hides all screens. The screen must not be enabled in between.
TEST_F(ObjectRules, WhatIsHiddenWhileTheSceneIsCreatedIsNotEnabled) {
  Load(R"({"name": "Screen", "Teller": {"sign": "s"}},
          {"name": "Manager", "Teller": {"sign": "m", "act": "created:hide", "target": "Screen"}})");
  EXPECT_EQ(Told(), "s:created m:created m:enabled ");
  World::Find("Screen")->SetActive(true);
  EXPECT_EQ(Told(), "s:enabled ");
}

TEST_F(ObjectRules, AComponentAddedWhileTheSceneIsCreatedHurriesNoOther) {
  Load(R"({"name": "A", "Teller": {"sign": "a", "act": "created:add"},
           "children": [{"name": "B", "Teller": {"sign": "b"}}]},
          {"name": "Manager", "Teller": {"sign": "m", "act": "created:hide", "target": "A/B"}})");
  EXPECT_EQ(Told(), "a:created :created :enabled b:created m:created a:enabled m:enabled ");
}

TEST_F(ObjectRules, CallsComeInTheOrderOfALife) {
  Load(R"({"name": "A", "Teller": {"sign": "a"}}, {"name": "B", "Teller": {"sign": "b"}})");
  Told();
  Frame();
  EXPECT_EQ(Told(), "a:started b:started a:frame b:frame ");
  Frame();
  EXPECT_EQ(Told(), "a:frame b:frame ");
  World::Find("A")->Destroy();
  World::Find("B")->SetActive(false);
  Frame();
  EXPECT_EQ(Told(), "a:disabled a:destroyed b:disabled ");
  World::Find("B")->SetActive(true);
  Frame();
  EXPECT_EQ(Told(), "b:enabled b:frame ");
}

TEST_F(ObjectRules, SwitchingDoesItsWholeWorkAtOnceAndOnlyWhenSomethingChanges) {
  Load(R"({"name": "A", "active": false, "Teller": {"sign": "a"},
           "children": [{"name": "B", "Teller": {"sign": "b"}}, {"name": "C", "active": false, "Teller": {"sign": "c"}}]})");
  Object* a = World::Find("A");
  EXPECT_EQ(Told(), "");
  a->Find("C")->SetActive(true);  // its own flag changes; it stays hidden with its parent
  a->SetActive(false);
  EXPECT_EQ(Told(), "");
  a->SetActive(true);
  EXPECT_EQ(Told(), "a:created b:created c:created a:enabled b:enabled c:enabled ");
  a->SetActive(true);
  EXPECT_EQ(Told(), "");
}

TEST_F(ObjectRules, AnObjectMaySwitchOffOrDestroyItselfInItsOwnCall) {
  struct {
    const char *act, *told;
  } cases[] = {
      {"created:hide", "a:created "},
      {"created:destroy", "a:created "},
      {"enabled:hide", "a:created a:enabled a:disabled "},
      {"enabled:destroy", "a:created a:enabled a:disabled a:destroyed "},
      {"started:destroy", "a:created a:enabled a:started a:disabled a:destroyed "},
      {"frame:hide", "a:created a:enabled a:started a:frame a:disabled "},
      {"frame:destroy", "a:created a:enabled a:started a:frame a:disabled a:destroyed "},
      {"disabled:destroy", "a:created a:enabled a:started a:frame a:frame "},
  };
  for (auto& [act, told] : cases) {
    Load(Concat(R"({"name": "A", "Teller": {"sign": "a", "act": ")", act, "\"}}"));
    Frame();
    Frame();
    EXPECT_EQ(Told(), told) << act;
    World::Clear();
    Told();
  }
}

TEST_F(ObjectRules, InactiveObjectsCanBeFoundReadAndLaidOut) {
  Load(R"({"name": "A", "rect": {"size": [200, 100]}, "active": false, "children": [
           {"name": "B", "rect": "fill", "Teller": {"sign": "b"}}]})");
  Object* b = World::Find("A/B");
  EXPECT_EQ(World::Find("A")->GetBelow<Teller>(), b->Get<Teller>());
  EXPECT_EQ(World::Find<Teller>(), nullptr) << "World::Find finds only active components";
  World::Find("A")->rect()->SetSize({400, 100});
  EXPECT_EQ(b->rect()->rect(), (Rect{-200, -50, 400, 100}));
  Frame();
  EXPECT_EQ(Told(), "");
}

TEST_F(ObjectRules, ObjectsAndComponentsAreFoundInTheirOrder) {
  Load(R"({"name": "A", "Teller": {"sign": "a"}, "children": [
           {"name": "B", "active": false, "Teller": {"sign": "b"}, "children": [{"name": "C", "Teller": {"sign": "c"}}]},
           {"name": "D", "Teller": {"sign": "d"}, "Teller#2": {"sign": "e"}}]})");
  Object *a = World::Find("A"), *c = World::Find("A/B/C"), *d = a->Find("D");
  auto below = [&] {
    std::string signs;
    for (Teller* teller : a->GetAllBelow<Teller>()) signs += teller->sign;
    return signs;
  };
  EXPECT_EQ(below(), "abcde");
  EXPECT_EQ(c->GetAbove<Teller>()->sign, "c");
  EXPECT_EQ(c->parent()->GetAbove<Teller>()->sign, "b");
  EXPECT_EQ(World::Count<Teller>(), 3);
  EXPECT_EQ(World::Count<Doer>(), 0);
  EXPECT_EQ(c->Path(), "A/B/C");
  d->SetIndex(0);
  EXPECT_EQ(below(), "adebc");
  EXPECT_EQ(a->Find("B")->Index(), 1);
  a->SetParent(c);
  EXPECT_EQ(a->parent(), nullptr) << "an object can't be its own descendant";
}

TEST_F(ObjectRules, DestroyedAfterTheFrameMeansAfterItsCalls) {
  Load(R"({"name": "A", "Doer": {}}, {"name": "B", "Teller": {"sign": "b"}})");
  Told();
  World::Find<Doer>()->frame = [] { World::Find("B")->DestroyAfterFrame(); };
  Frame();
  EXPECT_EQ(Told(), "b:started b:frame b:disabled b:destroyed ");
}

TEST_F(ObjectRules, DestroyingRunsItsCallsWhileReferencesHold) {
  Load(R"({"name": "A", "Teller": {"sign": "a", "act": "destroyed:look", "friendRef": "A/B"},
           "children": [{"name": "B", "Teller": {"sign": "b"}}]})");
  Told();
  Ref<Object> a = World::Find("A");
  Object* memory = a;
  a->Destroy();
  EXPECT_EQ(Told(), "a:disabled b:disabled a:destroyed (there) b:destroyed ");
  EXPECT_FALSE(a);
  memory->Destroy();  // harmless, because the memory is freed only after the frame
  EXPECT_EQ(Told(), "");
}

TEST_F(ObjectRules, ADestroyedCallMayDestroyOrRescueWhatIsBelow) {
  Load(R"({"name": "Safe"}, {"name": "A", "Doer": {}, "children": [
           {"name": "B", "Teller": {"sign": "b"}}, {"name": "C", "Teller": {"sign": "c"}},
           {"name": "D", "Teller": {"sign": "d"}}]})");
  Told();
  Object *a = World::Find("A"), *safe = World::Find("Safe");
  a->Get<Doer>()->destroyed = [=] {
    a->Find("B")->Destroy();
    a->Find("C")->SetParent(safe);
    a->SetActive(false);
    a->SetActive(true);  // too late
  };
  a->Destroy();
  EXPECT_EQ(Told(), "b:disabled c:disabled d:disabled b:destroyed c:enabled d:destroyed ");
  Frame();
  EXPECT_EQ(Told(), "c:started c:frame ");
}

TEST_F(ObjectRules, WhatWasDestroyedInThisFrameIsNotMoved) {
  Load(R"({"name": "A", "children": [{"name": "Gone", "children": [{"name": "Part"}]}, {"name": "B"}]})");
  Object *a = World::Find("A"), *gone = World::Find("A/Gone"), *part = World::Find("A/Gone/Part"),
         *b = World::Find("A/B");
  gone->Destroy();
  for (Object* object : {gone, part}) {
    object->SetIndex(0);
    object->SetParent(b);
    object->SetParent(nullptr);
    World::Keep(*object);
    b->SetParent(object);
  }
  EXPECT_EQ(a->children(), std::vector{b});
  EXPECT_TRUE(b->children().empty());
  EXPECT_EQ(b->parent(), a);
  EXPECT_EQ(a->scene()->objects().size(), 1u);
  Frame();
  EXPECT_EQ(World::Find("A/B"), b);
}

TEST_F(ObjectRules, AnObjectMaySendAwayItsOwnScene) {
  Content::AddFile("scenes/Next.json", R"({"objects": [{"name": "N", "Teller": {"sign": "n"}}]})");
  for (auto call : {&Doer::frame, &Doer::disabled, &Doer::destroyed}) {
    Load(R"({"name": "A", "Doer": {}}, {"name": "B", "Teller": {"sign": "b"}})");
    Frame();
    Told();
    auto* doer = World::Find("A")->Get<Doer>();
    doer->*call = [] { World::LoadNow("Next"); };
    if (call != &Doer::frame) doer->object().Destroy();
    Frame();
    EXPECT_EQ(Told(), call == &Doer::frame ? "b:disabled b:destroyed n:created n:enabled "
                                           : "b:disabled b:destroyed n:created n:enabled n:started n:frame ");
    EXPECT_EQ(World::Scenes().size(), 1u);
    World::Clear();
    Told();
  }
}

TEST_F(ObjectRules, NoOtherFrameCallComesBeforeTheStartedOne) {
  Load(R"({"name": "A", "Doer": {}})");
  std::string log;
  World::Find<Doer>()->frame = [&] {
    if (World::Count<Doer>() > 1) return;
    auto* added = World::Create("B")->Add<Doer>();
    added->started = [&] { log += "started "; };
    added->frame = [&] { log += "frame "; };
    added->late = [&] { log += "late "; };
  };
  Frame();
  EXPECT_EQ(log, "");
  Frame();
  EXPECT_EQ(log, "started frame late ");
}

TEST_F(ObjectRules, ACopyRefersToItsOwnParts) {
  Load(R"({"name": "Outside", "Teller": {}},
          {"name": "T", "active": false, "Teller": {"sign": "t", "friendRef": "T/Part", "target": "Outside",
             "many": ["T/Part", "Outside"], "calls": "T/Part: Poke"},
           "children": [{"name": "Part", "Teller": {"sign": "p"}}]})");
  Object* copy = World::Find("T")->Copy();
  copy->SetActive(true);
  auto* teller = copy->Get<Teller>();
  EXPECT_EQ(teller->friendRef, copy->Find("Part")->Get<Teller>());
  EXPECT_EQ(teller->target, World::Find("Outside"));
  EXPECT_EQ(teller->many[0], copy->Find("Part"));
  EXPECT_EQ(teller->many[1], World::Find("Outside"));
  Told();
  copy->Find("Part")->Get<Teller>()->sign = "copied";
  teller->calls.Run();
  EXPECT_EQ(Told(), "copied:poked ");
}

TEST_F(ObjectRules, AnErrorInOneCallStopsNoOther) {
  Load(
      R"({"name": "A", "Teller": {"sign": "a", "act": "frame:throw"}}, {"name": "B", "Teller": {"sign": "b"}})");
  Told();
  Frame();
  EXPECT_EQ(Told(), "a:started b:started a:frame b:frame ");
  EXPECT_TRUE(Log::Has("on A: it broke"));
}

TEST_F(ObjectRules, AnAddedComponentLivesWhenTheCallReturns) {
  Load(R"({"name": "A"})");
  Teller* added = World::Find("A")->Add<Teller>();
  EXPECT_TRUE(added->enabled());
  EXPECT_EQ(Told(), ":created :enabled ");
}

TEST_F(ObjectRules, KeptObjectsOutliveTheirScene) {
  Load(R"({"name": "Stays", "Teller": {"sign": "s"}}, {"name": "Goes", "Teller": {"sign": "g"}})");
  World::Keep(*World::Find("Stays"));
  Told();
  Load(R"({"name": "New", "Teller": {"sign": "n"}})");
  EXPECT_EQ(Told(), "g:disabled g:destroyed n:created n:enabled ");
  EXPECT_TRUE(World::Find("Stays"));
  EXPECT_EQ(World::Count<Teller>(), 2);
}

TEST_F(ObjectRules, AScenesObjectsGoWithItAndNoOthers) {
  Load(R"({"name": "A", "Teller": {"sign": "a"}})");
  Content::AddFile("scenes/Other.json", R"({"objects": [{"name": "B", "Teller": {"sign": "b"}}]})");
  World::LoadNow("Other", World::Load::Beside);
  World::Create("Made")->Add<Teller>()->sign = "m";
  Told();
  World::Unload("Other");
  EXPECT_EQ(Told(), "b:disabled b:destroyed m:disabled m:destroyed ")
      << "new objects belong to the newest scene";
  EXPECT_TRUE(World::Find("A"));
}

TEST_F(ObjectRules, ASceneWaitsInTheBackgroundForLeaveToLive) {
  Load(R"({"name": "Old", "Teller": {"sign": "o"}})");
  std::string many = R"({"name": "N", "Teller": {"sign": "n"}, "children": [)";
  for (int i = 0; i < 1500; ++i) many += Concat(i ? "," : "", R"({"name": ")", i, "\"}");
  Content::AddFile("scenes/Next.json", Concat("{\"objects\": [", many, "]}]}"));
  Told();

  auto loading = World::LoadInBackground("Next");
  loading->allowActivation = false;
  std::vector<float> seen;
  for (int i = 0; i < 8; ++i) {
    Frame();
    seen.push_back(loading->progress());
  }
  EXPECT_TRUE(std::ranges::is_sorted(seen));
  EXPECT_GT(seen[0], 0);
  EXPECT_LT(seen[1], 0.9f) << "a large scene is built over several frames";
  EXPECT_EQ(seen.back(), 0.9f);
  EXPECT_TRUE(World::Find("Old"));

  Told();
  loading->allowActivation = true;
  EXPECT_EQ(Told(), "") << "the scene comes to life in the next frame";
  Frame();
  EXPECT_EQ(Told(), "o:disabled o:destroyed n:created n:enabled n:started n:frame ");
  EXPECT_TRUE(loading->done());
  EXPECT_EQ(loading->progress(), 1);
}

TEST_F(ObjectRules, ASceneThatWasGivenUpNeverLives) {
  Load(R"({"name": "Old", "Teller": {"sign": "o"}})");
  Content::AddFile("scenes/Next.json", R"({"objects": [{"name": "New", "Teller": {"sign": "n"}}]})");
  Told();
  auto loading = World::LoadInBackground("Next");
  loading->allowActivation = false;
  Frame();
  loading->GiveUp();
  loading->allowActivation = true;
  Told();
  Frame();
  EXPECT_FALSE(loading->done());
  EXPECT_FALSE(World::Find("New"));
  EXPECT_EQ(Told(), "o:frame ");
}

TEST_F(ObjectRules, TheEngineRunsSequencesForAComponentWhileItIsActive) {
  Load(R"({"name": "A", "Teller": {}})");
  auto* teller = World::Find<Teller>();
  std::string log;
  auto work = [](std::string& log) -> Steps {
    log += "a";
    co_await NextFrame{};
    log += "b";
    co_await Seconds{0.035f};
    log += "c";
    co_await EndOfFrame{};
    log += "d";
    for (;;) {
      co_await NextFrame{};
      log += ".";
    }
  };
  teller->Run(work(log));
  EXPECT_EQ(log, "a");
  Frame();
  EXPECT_EQ(log, "ab");
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(log, "ab");
  Frame();
  EXPECT_EQ(log, "abcd");
  Frame();
  teller->object().SetActive(false);
  teller->object().SetActive(true);
  Frame();
  EXPECT_EQ(log, "abcd.") << "switching the object off ends the sequence";
}

TEST_F(ObjectRules, ASequenceIsToldTheTimeOfTheClockThatItWaitsBy) {
  Load(R"({"name": "A", "Teller": {}})");
  std::string log;
  float told = 0;
  auto work = [](std::string& log, float& told) -> Steps {
    co_await RealSeconds{0.035f};
    log += "real ";
    for (;;) {
      co_await EndOfFrame{};
      told += co_await NextFrame{};
    }
  };
  Clock::SetTimeScale(0);
  World::Find<Teller>()->Run(work(log, told));
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(log, "");
  Frame();
  EXPECT_EQ(log, "real ") << "real time continues while the game stands still";
  Clock::SetTimeScale(2);
  for (int i = 0; i < 5; ++i) Frame();
  EXPECT_FLOAT_EQ(told, 0.1f) << "waiting for the end of the frame takes no time";
}

TEST_F(ObjectRules, ASequenceTakesOneStepAFrameWhereverItBegins) {
  std::string log;
  auto count = [](std::string& log, std::shared_ptr<int> held) -> Steps {
    for (;; ++*held) {
      log += std::to_string(*held);
      co_await NextFrame{};
    }
  };
  auto held = std::make_shared<int>(0);
  Doer::prepare = [&](Doer& doer) {
    doer.created = [&] { doer.Run(count(log, held)); };
    doer.frame = [&] {
      if (log == "01") doer.Run(count(log, std::make_shared<int>(7)));
    };
  };
  Load(R"({"name": "A", "Doer": {}})");
  EXPECT_EQ(log, "0") << "started in OnCreated";
  Frame();
  EXPECT_EQ(log, "01");
  Frame();
  EXPECT_EQ(log, "0172") << "started in OnFrame: its second step comes in the next frame";
  Frame();
  EXPECT_EQ(log, "017238");
  World::Find("A")->SetActive(false);
  EXPECT_EQ(held.use_count(), 1) << "an ended sequence frees its data at once";
}

TEST_F(ObjectRules, ASequenceMaySwitchOffItsOwnObject) {
  Load(R"({"name": "A", "Doer": {}})");
  auto* doer = World::Find<Doer>();
  std::string log;
  auto leave = [](Object& object, std::string& log, std::string word) -> Steps {
    object.SetActive(false);
    object.SetActive(true);
    log += word;  // the current step still runs to its end
    co_await NextFrame{};
    log += "never";
  };
  doer->Run(leave(doer->object(), log, "a word that is too long to be kept in place"));
  Frame();
  Frame();
  EXPECT_EQ(log, "a word that is too long to be kept in place");
}

TEST_F(ObjectRules, AComponentsRunnerRestsWhileItIsInactive) {
  Load(R"({"name": "A", "Walker": {}})");
  auto* walker = World::Find<Walker>();
  std::string log;
  auto walk = [](Object& object, std::string& log) -> Steps {
    for (log += "a"; log != "a..."; log += ".") co_await NextFrame{};
    object.Destroy();
    log += "!";
    co_await NextFrame{};
    log += "never";
  };
  walker->way.Start(walk(walker->object(), log));
  EXPECT_EQ(log, "a");
  Frame();
  walker->object().SetActive(false);
  Frame();
  EXPECT_EQ(log, "a.");
  walker->object().SetActive(true);
  Frame();
  EXPECT_EQ(log, "a..");
  EXPECT_FALSE(walker->object().Copy(nullptr)->Get<Walker>()->way) << "a copy has no running sequence";
  Frame();
  Frame();
  EXPECT_EQ(log, "a...!");
}

}  // namespace
}  // namespace engine
