#include "engine/draw/LineBreaks.h"

#include <string_view>

namespace engine {
namespace {

constexpr std::u32string_view closing =
    U"!),.:;?]}%°·»’”…‰、。〉》」』】〕〗〞！％），．：；？］｝～ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ";
constexpr std::u32string_view opening = U"([{«‘“〈《「『【〔〖〝（［｛￥$£";

bool Among(std::u32string_view signs, char32_t c) {
  return signs.find(c) != signs.npos;
}

// Scripts that are written without blanks between words, with their signs.
bool IsEastAsian(char32_t c) {
  return (c >= 0x2E80 && c <= 0x9FFF) || (c >= 0xAC00 && c <= 0xD7AF) || (c >= 0xF900 && c <= 0xFAFF) ||
         (c >= 0xFF00 && c <= 0xFFEF) || (c >= 0x20000 && c <= 0x3FFFF);
}

}  // namespace

bool IsBlank(char32_t c) {
  return c == ' ' || (c >= 0x2000 && c <= 0x200B && c != 0x2007) || c == 0x3000;
}

bool MayBreakBetween(char32_t before, char32_t after) {
  if (IsBlank(after)) return false;  // blanks stay at the end of their line
  if (IsBlank(before)) return true;
  if (Among(closing, after) || Among(opening, before)) return false;
  if (before == '-' || before == 0x2010 || before == 0x2013 || before == 0x2014)
    return after < '0' || after > '9';
  return IsEastAsian(before) || IsEastAsian(after);
}

}  // namespace engine
