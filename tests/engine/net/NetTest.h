// Runs frames that receive the replies to requests. The test's clock stands still unless the test moves it.
#pragma once

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/net/WebRequest.h"
#include "engine/store/Files.h"
#include "tests/support/WebServer.h"

class NetTest : public testing::Test {
 protected:
  void SetUp() override {
    engine::Statics::Reset();
    engine::Log::Keep();
    engine::Files::KeepInMemory();
    engine::Clock::Use(&clock);
  }
  void TearDown() override { engine::Statics::Reset(); }

  void Frame(float time = 0) {
    clock.seconds += time;
    engine::Clock::BeginFrame();
    engine::WebRequest::Receive();
  }

  template <class Done>
  bool FramesUntil(Done done) {
    for (int i = 0; i < 10'000 && !done(); ++i) {
      Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return done();
  }

  engine::SteppedClock clock;
};
