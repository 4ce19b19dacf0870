#include "game/spare/AnalyticsState.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/store/Files.h"
#include "game/core/ConfigBase.h"

namespace {

TEST(AnalyticsState, BeginsAnewWithEachStart) {
  Statics::Reset();
  Files::KeepInMemory();
  Assets::Add("Config", std::make_unique<ConfigBase>());
  SteppedClock clock;
  Clock::Use(&clock);
  auto* state = Analytics::Analytics::instance();
  EXPECT_EQ(state->model->version, ConfigBase::instance()->initialPlayerVersion);
  state->IncSessionNum();
  state->SetExited();
  clock.seconds += 5;
  EXPECT_EQ(state->model->sessionNum, 1);
  EXPECT_EQ(state->secondsTillExited(), 5);
  EXPECT_TRUE(Files::Exists("ans.bytes"));
  state->Init();
  EXPECT_EQ(state->model->sessionNum, 0);
  Statics::Reset();
}

}  // namespace
