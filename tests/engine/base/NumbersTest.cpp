// Curves, angles, random draws, time, and texts as bytes.
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/base/Base64.h"
#include "engine/base/Clock.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"
#include "engine/base/Static.h"
#include "engine/base/Unicode.h"

namespace engine {
namespace {

TEST(Curve, PassesItsKeysWithTheirSlopesAndIsHeldBeyondThem) {
  float step = std::numeric_limits<float>::infinity();
  Curve overshoot{{{0, 0, 0, 4}, {1, 1, 4, 0}}}, stairs{{{0, 1, step, step}, {1, 3, step, step}}};
  struct {
    Curve curve;
    float time, value;
  } cases[] = {
      {Curve::Linear(1, 2, 3, 6), 0, 2},
      {Curve::Linear(1, 2, 3, 6), 1.5f, 3},
      {Curve::Linear(1, 2, 3, 6), 9, 6},
      {Curve::EaseInOut(0, 0, 1, 1), 0.5f, 0.5f},
      {Curve::EaseInOut(0, 0, 1, 1), 0.25f, 0.15625f},
      {overshoot, 0.25f, 0.53125f},
      {overshoot, 0.75f, 0.46875f},
      {stairs, 0.99f, 1},
      {stairs, 1, 3},
      {Curve::Linear(2, 5, 2, 7), 2, 5},
      {Curve{}, 0.25f, 0.25f},  // absent
      {Curve{}, 3, 1},
  };
  for (auto& [curve, time, value] : cases) EXPECT_FLOAT_EQ(curve.Evaluate(time), value) << time;
  EXPECT_FALSE(Curve{});
}

TEST(Maths, EulerAnglesTurnAboutZThenXThenY) {
  Vector3 turned = FromEuler({90, 0, 90}) * Vector3(1, 0, 0);  // z takes it to y, x then to z
  EXPECT_NEAR(glm::distance(turned, {0, 0, 1}), 0, 1e-6f);
  turned = FromEuler({90, 90, 0}) * Vector3(0, 1, 0);  // x takes it to z, y then to x
  EXPECT_NEAR(glm::distance(turned, {1, 0, 0}), 0, 1e-6f);

  for (float x : {-90.0f, -89.9f, -30.0f, 0.0f, 45.0f, 89.99f, 90.0f}) {
    for (float y : {-170.0f, 0.0f, 60.0f, 180.0f}) {
      for (float z : {-120.0f, 0.0f, 10.0f}) {
        Quaternion rotation = FromEuler({x, y, z}), again = FromEuler(ToEuler(rotation));
        EXPECT_NEAR(std::abs(glm::dot(rotation, again)), 1, 1e-6f) << x << ' ' << y << ' ' << z;
      }
    }
  }
}

TEST(Maths, InterpolatesWithinAndBeyond) {
  EXPECT_EQ(Lerp(2.0f, 4.0f, 1.5f), 4);
  EXPECT_EQ(LerpUnclamped(2.0f, 4.0f, 1.5f), 5);
  EXPECT_EQ(InverseLerp(2, 2, 2), 0);
  EXPECT_EQ(InverseLerp(4, 2, 3), 0.5f);
  EXPECT_EQ(PingPong(2.5f, 2), 1.5f);
  EXPECT_EQ(PingPong(2.5f, 0), 0);
}

// A seeded board must come out the same for ever, on every machine.
TEST(Random, DrawsAreFixedByTheSeed) {
  Random random(42);
  for (uint32_t draw : {0xc2f57bd6u, 0x6b07c4a9u, 0x72b7b29bu, 0x44215383u, 0xf5af5eadu, 0x68beb632u}) {
    EXPECT_EQ(random.Next(), draw);
  }
  random.Seed(42);
  std::vector<int> draws;
  for (int i = 0; i < 6; ++i) draws.push_back(random.Range(-3, 4));
  EXPECT_EQ(draws, (std::vector<int>{2, -1, 0, -2, 3, -1}));
}

TEST(Random, StaysInItsRangesAndTakesOneDrawEach) {
  Random random(7), counted(7);
  EXPECT_EQ(random.Range(5, 5), 5);
  EXPECT_EQ(random.Range(5, 2), 5);
  for (int i = 0; i < 1000; ++i) {
    int whole = random.Range(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
    EXPECT_LT(whole, std::numeric_limits<int>::max());
    float real = random.Range(-2.0f, 2.0f);
    EXPECT_TRUE(real >= -2 && real <= 2);
  }
  for (int i = 0; i < 2002; ++i) counted.Next();
  EXPECT_EQ(random.Next(), counted.Next());
}

TEST(Random, IdentifiersAreOfVersion4) {
  std::string a = NewUuid(), b = NewUuid();
  EXPECT_NE(a, b);
  ASSERT_EQ(a.size(), 36u);
  EXPECT_EQ(a[14], '4');
  EXPECT_NE(std::string("89ab").find(a[19]), std::string::npos);
}

TEST(Clock, MeasuresFramesByTheSourceThatItIsGiven) {
  Statics::Reset();
  SteppedClock source;
  Clock::Use(&source);
  EXPECT_NE(Clock::Frame(), 0);
  auto frame = [&](double seconds) {
    source.seconds += seconds;
    Clock::BeginFrame();
  };
  frame(0.02);
  EXPECT_FLOAT_EQ(Clock::FrameTime(), 0.02f);
  Clock::SetTimeScale(0.5f);
  frame(0.04);
  EXPECT_FLOAT_EQ(Clock::FrameTime(), 0.02f);
  EXPECT_FLOAT_EQ(Clock::UnscaledFrameTime(), 0.04f);
  frame(3);
  EXPECT_FLOAT_EQ(Clock::UnscaledFrameTime(), 0.1f) << "the game doesn't jump ahead after a long pause";
  EXPECT_NEAR(Clock::Time(), 0.09, 1e-6);
  EXPECT_NEAR(Clock::UnscaledTime(), 0.16, 1e-6);
  EXPECT_DOUBLE_EQ(Clock::RealTime(), 3.06);
  EXPECT_EQ(Clock::UtcTicks(), source.startTicks + 30'600'000);

  Clock::Use(nullptr);
  EXPECT_GT(Clock::UtcTicks(), 638'000'000'000'000'000) << "the machine's clock, since the year 1";
  Statics::Reset();
}

TEST(Clock, TellsTheTimeOfTheZoneThatThePlayerIsIn) {
  const char* own = std::getenv("TZ");
  std::string before = own ? own : "";
  std::pair<const char*, double> zones[] = {{"UTC0", 0}, {"JST-9", 9}, {"NST3:30", -3.5}};
  for (auto [zone, hours] : zones) {
    setenv("TZ", zone, 1);
    EXPECT_NEAR(static_cast<double>(Clock::LocalTicks() - Clock::UtcTicks()) / 36e9, hours, 0.01) << zone;
  }
  own ? setenv("TZ", before.c_str(), 1) : unsetenv("TZ");
}

TEST(Base64, TakesOnlyWhatItWrites) {
  const char* pairs[][2] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe", "//4="}};
  for (auto& [bytes, text] : pairs) {
    EXPECT_EQ(ToBase64(bytes), text);
    EXPECT_EQ(FromBase64(text), bytes);
  }
  for (const char* text : {"Zg=", "Zg", "Z===", "Zm9\n", "=Zg="})
    EXPECT_EQ(FromBase64(text), std::nullopt) << text;
}

TEST(Unicode, ReadsLettersAndMarksDamagedPlaces) {
  std::string all = "aé家🏠";
  EXPECT_EQ(FromUtf8(all), U"aé家🏠");
  EXPECT_EQ(ToUtf8(FromUtf8(all)), all);
  EXPECT_EQ(FromUtf8("a\xe5\xae"), U"a\uFFFD");
  EXPECT_EQ(FromUtf8("\x80z"), U"\uFFFDz");
  EXPECT_EQ(FromUtf8("\xc0\x80"), U"\uFFFD") << "a zero in two bytes";
  EXPECT_EQ(FromUtf8("\xed\xa0\x80"), U"\uFFFD") << "half of a pair from UTF-16";
  EXPECT_EQ(ToUpper(U'é'), U'É');
  EXPECT_EQ(ToLower(U'É'), U'é');
  EXPECT_EQ(Trimmed("\u00A0 a b\u3000\n"), "a b");
  EXPECT_EQ(Trimmed(" "), "");
}

}  // namespace
}  // namespace engine
