#include "engine/steps/Steps.h"

#include <gtest/gtest.h>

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
  EXPECT_TRUE(steps.Advance());
  EXPECT_TRUE(steps.Advance());
  EXPECT_FALSE(steps.Advance());
  EXPECT_FALSE(steps.Advance());
  EXPECT_EQ(log, "a..");
  EXPECT_FALSE(Steps().Advance());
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
  EXPECT_TRUE(steps.Advance());
  EXPECT_EQ(log, "(ab");
  EXPECT_TRUE(steps.Advance());
  EXPECT_EQ(log, "(ab.)");
  EXPECT_TRUE(steps.Advance());
  EXPECT_EQ(log, "(ab.)deep");
  EXPECT_FALSE(steps.Advance());
  EXPECT_EQ(log, "(ab.)deep.!");
}

TEST(Steps, ASequenceThatHasBegunCanBeAwaited) {
  std::string log;
  Steps begun = Write(log, "a", 3);
  begun.Advance();
  auto outer = [](Steps inner) -> Steps { co_await std::move(inner); };
  Steps steps = outer(std::move(begun));
  EXPECT_TRUE(steps.Advance());
  EXPECT_TRUE(steps.Advance());
  EXPECT_FALSE(steps.Advance());
  EXPECT_EQ(log, "a...");
}

// A dialog that re-opens from its own callback does this.
TEST(Steps, MayReplaceOrDropTheFieldThatHoldsIt) {
  Steps field;
  std::string log;
  auto replace = [](Steps& field, std::string& log, std::shared_ptr<int> held) -> Steps {
    co_await NextFrame{};
    field = Write(log, "new", 1);
    log += std::to_string(*held);  // the frame of this sequence is still there
  };
  field = replace(field, log, std::make_shared<int>(7));
  EXPECT_TRUE(Steps::AdvanceField(field));
  EXPECT_FALSE(Steps::AdvanceField(field));
  EXPECT_EQ(log, "7");
  ASSERT_TRUE(field);
  EXPECT_TRUE(Steps::AdvanceField(field));
  EXPECT_FALSE(Steps::AdvanceField(field));
  EXPECT_EQ(log, "7new.");
  EXPECT_FALSE(field);

  auto drop = [](Steps& field, std::string& log, std::shared_ptr<int> held) -> Steps {
    field = nullptr;
    log = std::to_string(*held);
    co_await NextFrame{};
  };
  auto watched = std::make_shared<int>(8);
  field = drop(field, log, watched);
  Steps::AdvanceField(field);
  EXPECT_EQ(log, "8");
  EXPECT_EQ(watched.use_count(), 1) << "dropped sequences free what they hold";
}

// Two owners may hold the same sequence, and one may run within a step of it.
TEST(Steps, AdvancingOneThatIsUnderWayElsewhereIsHarmless) {
  std::string log;
  Steps self;
  auto again = [](Steps& self, std::string& log) -> Steps {
    EXPECT_TRUE(self.Advance());
    log += 'a';
    co_await NextFrame{};
    log += 'b';
  };
  self = again(self, log);
  EXPECT_TRUE(self.Advance());
  EXPECT_EQ(log, "a");

  auto await = [](Steps inner) -> Steps { co_await inner; };
  Steps inner = Write(log, "c", 2), outer = await(inner), late = await(inner);
  EXPECT_TRUE(outer.Advance());
  EXPECT_TRUE(inner.Advance()) << "it goes on with the outer one";
  EXPECT_THROW(late.Advance(), std::logic_error);
  EXPECT_EQ(log, "ac");
  EXPECT_TRUE(outer.Advance());
  EXPECT_FALSE(outer.Advance());
  EXPECT_FALSE(inner.Advance());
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
  EXPECT_TRUE(steps.Advance());
  EXPECT_TRUE(steps.Advance());
  EXPECT_EQ(log, "no");
  EXPECT_THROW(steps.Advance(), std::runtime_error);
  EXPECT_FALSE(steps.Advance());
}

TEST(Steps, TellsWhatItWaitsForFromAnyDepth) {
  auto inner = []() -> Steps {
    co_await Seconds{1.5f};
    co_await EndOfFrame{};
  };
  auto outer = [](auto inner) -> Steps { co_await inner(); };
  Steps steps = outer(inner);
  steps.Advance();
  EXPECT_EQ(steps.waitingFor().kind, Wait::GameTime);
  EXPECT_EQ(steps.waitingFor().seconds, 1.5f);
  steps.Advance();
  EXPECT_EQ(steps.waitingFor().kind, Wait::EndOfFrame);
}

}  // namespace
}  // namespace engine
