// The smaller and larger of two numbers of the same type. The overloads prevent accidental narrowing.
#pragma once

#include <cstdint>

namespace MathEx {

inline int64_t Min(int64_t a, int64_t b) {
  return a < b ? a : b;
}
inline int64_t Max(int64_t a, int64_t b) {
  return b < a ? a : b;
}
inline float Max(float a, float b) {
  return a <= b ? b : a;
}
inline double Max(double a, double b) {
  return a <= b ? b : a;
}

}  // namespace MathEx
