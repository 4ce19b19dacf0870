// The source of all time in the game. Frame times are measured once per frame; real time is read at the call.
// Nothing else reads the machine's clock, so tests and runs without a window can step time by hand.
#pragma once

#include <cstdint>

namespace engine {

// Provides the time to Clock. Ticks are 100 ns since the start of year 1.
class ClockSource {
 public:
  virtual ~ClockSource() = default;

  virtual double Seconds() = 0;  // since some fixed moment; never goes back
  virtual int64_t UtcTicks() = 0;
  virtual int64_t LocalTicks() = 0;
};

// A clock that advances only when seconds is changed.
class SteppedClock : public ClockSource {
 public:
  double seconds = 0;
  int64_t startTicks = 638'396'640'000'000'000;  // 1 January 2024, 0:00
  int64_t localOffset = 0;

  double Seconds() override { return seconds; }
  int64_t UtcTicks() override { return startTicks + static_cast<int64_t>(seconds * 1e7); }
  int64_t LocalTicks() override { return UtcTicks() + localOffset; }
};

class Clock {
 public:
  static constexpr float longestFrame = 0.1f;  // a longer pause must not make the game jump ahead

  static float FrameTime();  // scaled; 0 while the time scale is 0
  static float UnscaledFrameTime();
  static double Time();          // the sum of all scaled frame times
  static double UnscaledTime();  // the same, unscaled
  static double RealTime();      // seconds since the start, read now
  static int64_t Frame();        // never 0

  // True in the given number of frames per second; 0: in every frame. All callers with the same rate get the
  // same frames, so that the frames between may need no redraw.
  static bool IsDue(float rate);

  static int64_t UtcTicks();
  static int64_t LocalTicks();

  static float TimeScale();
  static void SetTimeScale(float scale);

  static void Use(ClockSource* source);  // not owned; nullptr returns to the machine's clock
  static void BeginFrame();              // measures the frame that starts now
};

}  // namespace engine
