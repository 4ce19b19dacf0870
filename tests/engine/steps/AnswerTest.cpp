#include "engine/steps/Answer.h"

#include <gtest/gtest.h>

#include <string>

namespace engine {
namespace {

Steps Ask(Callback<std::string>& asked, std::string& log) {
  Answer<std::string> name;
  asked = name;
  log += "[" + co_await name + "]";
}

TEST(Answer, IsWaitedFor) {
  Callback<std::string> asked;
  std::string log;
  Steps steps = Ask(asked, log);
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(steps.Advance(1));
  asked("Ada");
  asked("Bob");
  EXPECT_EQ(log, "") << "the waiting sequence continues at its next step";
  EXPECT_FALSE(steps.Advance(1));
  EXPECT_EQ(log, "[Ada]") << "the first answer counts";
}

TEST(Answer, MayComeBeforeAnybodyWaits) {
  Answer<> closed;
  Callback<>{closed}();
  Steps steps = [](Answer<> closed) -> Steps { co_await closed; }(closed);
  EXPECT_FALSE(steps.Advance(0));
}

TEST(Answer, EitherSideMayBeGoneFirst) {
  Callback<std::string> asked;
  std::string log;
  Steps steps = Ask(asked, log);
  steps.Advance(0);
  EXPECT_TRUE(asked);
  steps = nullptr;
  EXPECT_FALSE(asked) << "no sequence waits for the answer any more";
  asked("Ada");

  steps = Ask(asked, log);
  EXPECT_TRUE(steps.Advance(0));
  auto copy = asked;
  asked = nullptr;
  EXPECT_TRUE(steps.Advance(0));
  copy = nullptr;
  EXPECT_FALSE(steps.Advance(0));
  EXPECT_EQ(log, "[]") << "the last callback is gone, so the answer is empty";
}

}  // namespace
}  // namespace engine
