#include "engine/base/Unicode.h"

#include <algorithm>
#include <clocale>
#include <cwctype>

namespace engine {
namespace {

// The system's character tables, independent of the machine's language.
locale_t Letters() {
  static locale_t letters = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return letters;
}

}  // namespace

std::u32string FromUtf8(std::string_view text) {
  std::u32string letters;
  for (size_t i = 0; i < text.size();) {
    auto first = static_cast<unsigned char>(text[i++]);
    int more = first < 0x80 ? 0 : first >> 5 == 6 ? 1 : first >> 4 == 14 ? 2 : first >> 3 == 30 ? 3 : -1;
    char32_t letter = more <= 0 ? first : first & (0x3f >> more);
    for (int left = more; left > 0; --left) {
      if (i == text.size() || (text[i] & 0xc0) != 0x80) {
        more = -1;
        break;
      }
      letter = letter << 6 | (text[i++] & 0x3f);
    }
    // The smallest letter of each length: an encoding that is longer than necessary is invalid.
    static constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    bool valid = more >= 0 && letter >= least[more] && letter <= 0x10FFFF && letter >> 11 != 0xD800 >> 11;
    letters += valid ? letter : U'\uFFFD';
  }
  return letters;
}

std::string ToUtf8(std::u32string_view letters) {
  std::string text;
  auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
  for (char32_t c : letters) {
    if (c < 0x80) {
      add(c);
      continue;
    }
    int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    add((0xff << (7 - more) & 0xff) | c >> (6 * more));
    while (more-- > 0) add(0x80 | (c >> (6 * more) & 0x3f));
  }
  return text;
}

bool IsSpace(char32_t letter) {
  return letter == U'\u00A0' || iswspace_l(static_cast<wint_t>(letter), Letters());
}

char32_t ToUpper(char32_t letter) {
  return static_cast<char32_t>(towupper_l(static_cast<wint_t>(letter), Letters()));
}

char32_t ToLower(char32_t letter) {
  return static_cast<char32_t>(towlower_l(static_cast<wint_t>(letter), Letters()));
}

std::string InLowerCase(std::string_view text) {
  std::u32string letters = FromUtf8(text);
  std::ranges::transform(letters, letters.begin(), ToLower);
  return ToUtf8(letters);
}

std::string Trimmed(std::string_view text) {
  std::u32string letters = FromUtf8(text);
  while (!letters.empty() && IsSpace(letters.back())) letters.pop_back();
  letters.erase(letters.begin(), std::ranges::find_if_not(letters, IsSpace));
  return ToUtf8(letters);
}

}  // namespace engine
