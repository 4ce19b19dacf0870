// Sequences that run side by side, and when each of them starts.
#include "game/spare/EnumeratorsList.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class StepList : public UiTest {
 protected:
  Steps Say(std::string letters) {
    for (char letter : letters) {
      heard += letter;
      co_await NextFrame{};
    }
  }
  Steps SayAtOnce(char letter) {
    heard += letter;
    co_return;
  }

  EnumeratorsList list;
  std::string heard;
};

TEST_F(StepList, AdvancesAllOfThemUntilTheLastHasEnded) {
  EXPECT_FALSE(list.Update()) << "the list is empty";
  list.Add(Say("ab")).Add(Say("xyz")).Add(SayAtOnce('!'));
  for (bool more : {true, true, true, false, false}) EXPECT_EQ(list.Update(), more) << heard;
  EXPECT_EQ(heard, "ax!byz");

  list.Clear().Add(SayAtOnce('.'));
  EXPECT_FALSE(list.Update()) << "a sequence that ends at once isn't waited for";
}

TEST_F(StepList, ADelayCountsGameTimeAndItsLastStepStartsNothing) {
  Clock::SetTimeScale(2);
  Frame(0.1f);
  list.Add(Say("a"), 0.5f, [&] { heard += '!'; });
  for (int i = 0; i < 3; ++i) {
    EXPECT_TRUE(list.Update());
    EXPECT_EQ(heard, "");
  }
  EXPECT_TRUE(list.Update());
  EXPECT_FALSE(list.Update());
  EXPECT_EQ(heard, "!a");

  Clock::SetTimeScale(0);
  Frame(0.1f);
  list.Clear().Add(Say("b"), 0.01f);
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(list.Update()) << "the game stands still";
}

TEST_F(StepList, AStartCanStandAloneAndNothingIsNoEntry) {
  list.Add(nullptr).Add({}, 0, [&] { heard += '!'; });
  EXPECT_FALSE(list.Update());
  EXPECT_FALSE(list.Update());
  EXPECT_EQ(heard, "!");
}

TEST_F(StepList, AStartMayAddToTheListOrClearIt) {
  list.Add(Say("a"), 0, [&] { list.Add(Say("b")).Add(Say("c")).Add(Say("d")); });
  list.Update();
  EXPECT_EQ(heard, "abcd") << "added sequences take their first step in the same update";

  heard.clear();
  list.Clear().Add(Say("a"), 0, [&] { list.Clear(); }).Add(Say("b"));
  EXPECT_FALSE(list.Update());
  EXPECT_EQ(heard, "");
}

}  // namespace
