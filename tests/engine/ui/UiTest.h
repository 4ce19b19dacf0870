// A world of widgets without a screen, driven like the application drives it.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/Ui.h"
#include "tests/support/PassFrame.h"

namespace engine {

class UiTest : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Clock::Use(&clock);
    RegisterUi();
  }
  void TearDown() override { Statics::Reset(); }

  Scene* Load(const std::string& objects) {
    Content::AddFile("scenes/Test.json", Concat("{\"objects\": [", objects, "]}"));
    return World::LoadNow("Test");
  }

  template <class T>
  T& Get(std::string_view path) {
    return *World::Find(path)->Get<T>();
  }

  void Frame(float seconds = 0.01f) { PassFrame(clock, seconds); }

  void Frames(float seconds) {
    for (float left = seconds; left > 0.0001f; left -= 0.01f) Frame();
  }

  void Click(Vector2 place) {
    InputModule::Press(0, place);
    InputModule::Release(0, place);
  }

  SteppedClock clock;
};

}  // namespace engine
