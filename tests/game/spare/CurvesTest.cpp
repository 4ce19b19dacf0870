#include <gtest/gtest.h>

#include "game/spare/Vector3Ex.h"

namespace {

TEST(Curves, GoThroughTheirPoints) {
  using engine::Vector3;
  Vector3 a(0, 0, 0), b(1, 5, 0), c(4, 6, 2), d(9, 0, 0);
  EXPECT_EQ(Vector3Ex::CatmullRomLerp(a, b, c, d, -1), b);
  EXPECT_EQ(Vector3Ex::CatmullRomLerp(a, b, c, d, 2), c);
  EXPECT_EQ(Vector3Ex::CatmullRomLerp({0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0}, 0.25f),
            Vector3(1.25f, 0, 0))
      << "a straight way at an even pace";
}

}  // namespace
