#include "engine/steps/Runner.h"

#include <gtest/gtest.h>

#include <cmath>
#include <memory>
#include <stdexcept>
#include <string>

namespace engine {
namespace {

Steps Write(std::string& log, std::string word, int waits) {
  log += word;
  for (int i = 0; i < waits; ++i) {
    co_await NextFrame{};
    log += '.';
  }
}

TEST(Steps, RunsNothingBeforeTheFirstAdvanceAndIsHarmlessOnceFinished) {
  std::string log;
  Steps steps = Write(log, "a", 2);
  EXPECT_EQ(log, "");
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_FALSE(steps.Advance(0));
  EXPECT_FALSE(steps.Advance(0));
  EXPECT_EQ(log, "a..");
  EXPECT_FALSE(Steps().Advance(0));
}

TEST(Steps, NestingCostsNoFrame) {
  std::string log;
  auto outer = [](std::string& log) -> Steps {
    log += '(';
    co_await Write(log, "a", 0);
    co_await Write(log, "b", 1);
    log += ')';
    co_await NextFrame{};
    co_await [](std::string& log) -> Steps { co_await Write(log, "deep", 1); }(log);
    log += '!';
  };
  Steps steps = outer(log);
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_EQ(log, "(ab");
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_EQ(log, "(ab.)");
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_EQ(log, "(ab.)deep");
  EXPECT_FALSE(steps.Advance(0));
  EXPECT_EQ(log, "(ab.)deep.!");
}

TEST(Steps, ASequenceThatHasBegunCanBeAwaited) {
  std::string log;
  Steps begun = Write(log, "a", 3);
  begun.Advance(0);
  auto outer = [](Steps inner) -> Steps { co_await std::move(inner); };
  Steps steps = outer(std::move(begun));
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_FALSE(steps.Advance(0));
  EXPECT_EQ(log, "a...");
}

// A dialog that re-opens from its own callback does this.
TEST(Steps, MayReplaceOrDropTheFieldThatHoldsIt) {
  Runner field;
  std::string log;
  auto replace = [](Runner& field, std::string& log, std::shared_ptr<int> held) -> Steps {
    co_await NextFrame{};
    field.Start(Write(log, "new", 1));
    log += std::to_string(*held);  // the frame of this sequence is still there
  };
  field.Start(replace(field, log, std::make_shared<int>(7)));
  EXPECT_EQ(log, "");
  field.Advance(0);
  EXPECT_EQ(log, "new7");
  ASSERT_TRUE(field);
  field.Advance(0);
  EXPECT_EQ(log, "new7.");
  EXPECT_FALSE(field);

  auto drop = [](Runner& field, std::string& log, std::shared_ptr<int> held) -> Steps {
    field.Stop();
    log = std::to_string(*held);
    co_await NextFrame{};
  };
  auto watched = std::make_shared<int>(8);
  field.Start(drop(field, log, watched));
  EXPECT_EQ(log, "8");
  EXPECT_EQ(watched.use_count(), 1) << "dropped sequences free what they hold";
}

// Two owners may hold the same sequence, and one of them may advance it from within one of its own steps.
TEST(Steps, AdvancingOneThatIsUnderWayElsewhereIsHarmless) {
  std::string log;
  Steps self;
  auto again = [](Steps& self, std::string& log) -> Steps {
    EXPECT_TRUE(self.Advance(0));
    log += 'a';
    co_await NextFrame{};
    log += 'b';
  };
  self = again(self, log);
  EXPECT_TRUE(self.Advance(0));
  EXPECT_EQ(log, "a");

  auto await = [](Steps inner) -> Steps { co_await inner; };
  Steps inner = Write(log, "c", 2), outer = await(inner), late = await(inner);
  EXPECT_TRUE(outer.Advance(0));
  EXPECT_TRUE(inner.Advance(0)) << "it advances with the outer sequence";
  EXPECT_THROW(late.Advance(0), std::logic_error);
  EXPECT_EQ(log, "ac");
  EXPECT_TRUE(outer.Advance(0));
  EXPECT_FALSE(outer.Advance(0));
  EXPECT_FALSE(inner.Advance(0));
  EXPECT_EQ(log, "ac..");
}

TEST(Steps, AnErrorPassesThroughTheNestAndEndsIt) {
  auto fail = []() -> Steps {
    co_await NextFrame{};
    throw std::runtime_error("no");
  };
  std::string log;
  auto outer = [](auto fail, std::string& log) -> Steps {
    try {
      co_await fail();
    } catch (const std::runtime_error& error) {
      log += error.what();
    }
    co_await fail();
  };
  Steps steps = outer(fail, log);
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_TRUE(steps.Advance(0));
  EXPECT_EQ(log, "no");
  EXPECT_THROW(steps.Advance(0), std::runtime_error);
  EXPECT_FALSE(steps.Advance(0));
}

TEST(Steps, TellsWhatItWaitsForFromAnyDepth) {
  auto inner = []() -> Steps {
    co_await RealSeconds{1.5f};
    co_await EndOfFrame{};
  };
  auto outer = [](auto inner) -> Steps { co_await inner(); };
  Steps steps = outer(inner);
  steps.Advance(0);
  EXPECT_EQ(steps.waitingFor().kind, Wait::RealTime);
  EXPECT_TRUE(steps.Advance(1));
  EXPECT_EQ(steps.waitingFor().seconds, 0.5f);
  steps.Advance(0.5f);
  EXPECT_EQ(steps.waitingFor().kind, Wait::EndOfFrame);
}

TEST(Steps, LastsItsTimeWhoeverAdvancesIt) {
  auto move = [](std::vector<float>& places) -> Steps {
    co_await Seconds{2};
    for (float time = 0; time < 1; time += co_await NextFrame{}) places.push_back(time);
    places.push_back(1);
  };
  for (float step : {1 / 60.0f, 0.1f, 0.25f, 3.0f}) {
    std::vector<float> places;
    Steps steps = [](auto move, auto& places) -> Steps { co_await move(places); }(move, places);
    int count = 0;
    for (; places.empty(); ++count) steps.Advance(step);
    EXPECT_EQ(count, 1 + std::ceil(2 / step)) << "the first advance only starts it; steps of " << step;
    while (steps.Advance(step)) EXPECT_NEAR(places.back() - places[places.size() - 2], step, 1e-5f);
    EXPECT_EQ(places.back(), 1);
  }
}

TEST(Steps, OneThatIsAwaitedWhileItWaitsGoesOnWaiting) {
  std::string log;
  auto late = [](std::string& log) -> Steps {
    co_await Seconds{1};
    log += '!';
  };
  Steps begun = late(log);
  begun.Advance(0);
  begun.Advance(0.75f);
  Steps steps = [](Steps inner) -> Steps { co_await std::move(inner); }(std::move(begun));
  EXPECT_TRUE(steps.Advance(9)) << "the time before it was awaited doesn't count";
  EXPECT_EQ(log, "");
  EXPECT_FALSE(steps.Advance(0.25f));
  EXPECT_EQ(log, "!");
}

TEST(Steps, RunSideBySideUntilTheLastHasEnded) {
  auto say = [](std::string& log, char letter, float seconds) -> Steps {
    co_await Seconds{seconds};
    log += letter;
  };
  std::string log;
  Steps steps = [](auto say, std::string& log) -> Steps {
    co_await Together({say(log, 'c', 3), say(log, 'a', 1), Together({say(log, 'b', 2), nullptr})});
    log += '!';
    co_await Together({});
    log += '?';
  }(say, log);
  for (const char* expected : {"", "a", "ab"}) {
    EXPECT_TRUE(steps.Advance(1));
    EXPECT_EQ(log, expected);
  }
  EXPECT_FALSE(steps.Advance(1));
  EXPECT_EQ(log, "abc!?");
}

// The promise object of a sequence must not be filled from the sequence's parameters.
Steps WaitFrames(int some, int more) {
  for (int i = 0; i < some + more; ++i) co_await NextFrame{};
}

TEST(Steps, MayHaveNumbersForParameters) {
  Steps steps = WaitFrames(2, 3);
  int waits = 0;
  while (waits < 9 && steps.Advance(0)) ++waits;
  EXPECT_EQ(waits, 5);
}

// A listener that is told that a stage is over may destroy the very object that plays the stage.
TEST(Steps, TheOwnerOfAFieldMayBeDroppedWhileSomebodyAdvancesIt) {
  struct Stage {
    Runner runner;
    std::string name = "a name that is too long to be kept in place";

    Steps Play(std::shared_ptr<Stage>& listener, std::string& log) {
      co_await NextFrame{};
      listener = nullptr;
      log = name;
      co_await NextFrame{};
    }
  };
  std::string log;
  auto stage = std::make_shared<Stage>();
  std::weak_ptr<Stage> watched = stage;
  stage->runner.Start(stage->Play(stage, log));
  [](std::shared_ptr<Stage> held) { held->runner.Advance(0); }(stage);
  EXPECT_EQ(log, "a name that is too long to be kept in place");
  EXPECT_TRUE(watched.expired()) << "the stage is freed, although its sequence has not ended";
}

}  // namespace
}  // namespace engine
