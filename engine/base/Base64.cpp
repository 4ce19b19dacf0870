#include "engine/base/Base64.h"

#include <array>
#include <cstdint>

namespace engine {
namespace {

constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

constexpr auto values = [] {
  std::array<int8_t, 256> table{};
  table.fill(-1);
  for (size_t i = 0; i < alphabet.size(); ++i)
    table[static_cast<uint8_t>(alphabet[i])] = static_cast<int8_t>(i);
  return table;
}();

uint32_t Byte(char c) {
  return static_cast<uint8_t>(c);
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
  std::string text;
  text.reserve((bytes.size() + 2) / 3 * 4);
  for (size_t i = 0; i < bytes.size(); i += 3) {
    size_t left = bytes.size() - i;
    uint32_t three = Byte(bytes[i]) << 16;
    if (left > 1) three |= Byte(bytes[i + 1]) << 8;
    if (left > 2) three |= Byte(bytes[i + 2]);
    text += alphabet[three >> 18];
    text += alphabet[three >> 12 & 63];
    text += left > 1 ? alphabet[three >> 6 & 63] : '=';
    text += left > 2 ? alphabet[three & 63] : '=';
  }
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  if (text.size() % 4 != 0) return {};
  size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
  std::string bytes;
  bytes.reserve(text.size() / 4 * 3);
  uint32_t four = 0;
  for (size_t i = 0; i < text.size() - padding; ++i) {
    int8_t value = values[static_cast<uint8_t>(text[i])];
    if (value < 0) return {};
    four = four << 6 | static_cast<uint32_t>(value);
    if (i % 4 != 3) continue;
    for (int shift : {16, 8, 0}) bytes += static_cast<char>(four >> shift);
    four = 0;
  }
  if (padding == 1) bytes += {static_cast<char>(four >> 10), static_cast<char>(four >> 2)};
  if (padding == 2) bytes += static_cast<char>(four >> 4);
  return bytes;
}

}  // namespace engine
