#include "game/spare/Snowflake.h"

#include <gtest/gtest.h>

#include <set>
#include <stdexcept>
#include <thread>

namespace {

using Orvane::Utils::Snowflake;

TEST(Snowflakes, AreAllDifferent) {
  Snowflake flakes(1, 2);
  std::vector<int64_t> made[4];
  std::vector<std::thread> threads;
  for (auto& own : made) {
    threads.emplace_back([&] {
      for (int i = 0; i < 5000; ++i) own.push_back(flakes.NextId());
    });
  }
  for (std::thread& thread : threads) thread.join();
  std::set<int64_t> all;
  for (const auto& own : made) {
    EXPECT_TRUE(std::is_sorted(own.begin(), own.end()));
    all.insert(own.begin(), own.end());
  }
  EXPECT_EQ(all.size(), 20'000u);
  EXPECT_EQ(*all.begin() >> 12 & 1023, 2 << 5 | 1);

  EXPECT_THROW(Snowflake(32), std::invalid_argument);
  EXPECT_THROW(Snowflake(3, 32), std::invalid_argument);
  EXPECT_EQ(flakes.NextId() >> 12 & 1023, 2 << 5 | 3)
      << "the valid machine id was kept, and all instances share it";
}

}  // namespace
