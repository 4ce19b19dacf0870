// A curve through keys with tangents, constant beyond its ends. Its values may leave 0..1. A curve without
// keys counts as absent, and evaluates to a straight line from (0, 0) to (1, 1).
#pragma once

#include <vector>

namespace engine {

class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float in = 0, out = 0;  // slopes left and right of the key

    bool operator==(const Key&) const = default;
  };

  std::vector<Key> keys;  // in order of time

  static Curve Linear(float fromTime, float fromValue, float toTime, float toValue);
  static Curve EaseInOut(float fromTime, float fromValue, float toTime, float toValue);

  explicit operator bool() const { return !keys.empty(); }
  float Evaluate(float time) const;
  float Duration() const { return keys.empty() ? 0 : keys.back().time; }

  bool operator==(const Curve&) const = default;
};

}  // namespace engine
