// A small generator whose draws are the same on every machine and toolchain.
// Each board seeds its own generator. The rest of the game draws from Game(), and purely visual effects draw
// from Looks(), so that neither can disturb a seeded board.
#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace engine {

class Random {
 public:
  explicit Random(uint64_t seed = 0) { Seed(seed); }

  static Random& Game();
  static Random& Looks();

  void Seed(uint64_t seed) {
    state_ = 0;
    Next();
    state_ += seed;
    Next();
  }

  uint32_t Next() {  // PCG32
    uint64_t old = state_;
    state_ = old * 6364136223846793005u + 1442695040888963407u;
    auto mixed = static_cast<uint32_t>(((old >> 18) ^ old) >> 27);
    auto turn = static_cast<uint32_t>(old >> 59);
    return (mixed >> turn) | (mixed << (-turn & 31));
  }

  // One draw, from low up to, but not including, high; low if the range is empty.
  int Range(int low, int high) {
    uint64_t draw = Next();
    if (high <= low) return low;
    uint64_t span = static_cast<uint64_t>(int64_t{high} - low);
    return static_cast<int>(low + static_cast<int64_t>((draw * span) >> 32));
  }

  // One draw, from low to high, both included.
  float Range(float low, float high) { return low + (high - low) * Value(); }

  // One draw, from 0 to 1, both included.
  float Value() { return static_cast<float>(Next() >> 8) / 16777215.0f; }

 private:
  uint64_t state_ = 0;
};

// Shuffles a list: swaps each entry in turn with one drawn from the whole list. Seeded runs rely on exactly
// these draws. The source may be anything that has a Range.
template <class T, class Source>
void Shuffle(std::vector<T>& list, Source& source) {
  int count = static_cast<int>(list.size());
  for (T& entry : list) std::swap(entry, list[static_cast<size_t>(source.Range(0, count))]);
}

// A new version 4 identifier, from the operating system's randomness: 36 characters in lower case.
std::string NewUuid();

}  // namespace engine
