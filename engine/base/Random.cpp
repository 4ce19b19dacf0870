#include "engine/base/Random.h"

#include <array>
#include <random>

#include "engine/base/Static.h"

namespace engine {
namespace {

// The two shared generators start with a random seed. Code that needs repeatable draws seeds them itself.
struct Fresh : Random {
  Fresh() : Random(std::random_device{}()) {}
};

Static<Fresh> game, looks;

}  // namespace

Random& Random::Game() {
  return *game;
}
Random& Random::Looks() {
  return *looks;
}

std::string NewUuid() {
  std::random_device device;
  std::array<uint8_t, 16> bytes;
  for (auto& byte : bytes) byte = static_cast<uint8_t>(device());
  bytes[6] = (bytes[6] & 0x0f) | 0x40;  // version 4
  bytes[8] = (bytes[8] & 0x3f) | 0x80;  // variant 1

  std::string text;
  for (size_t i = 0; i < bytes.size(); ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    text += "0123456789abcdef"[bytes[i] >> 4];
    text += "0123456789abcdef"[bytes[i] & 15];
  }
  return text;
}

}  // namespace engine
