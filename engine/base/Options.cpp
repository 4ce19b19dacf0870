#include "engine/base/Options.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>

#include "engine/base/Text.h"

namespace engine {
namespace {

template <class Number>
Options::Take Into(Number& value) {
  return [&value](const std::string& text) {
    const char* end = text.data() + text.size();
    auto read = std::from_chars(text.data(), end, value);
    return read.ec == std::errc() && read.ptr == end && std::isfinite(value);
  };
}

}  // namespace

void Options::Add(const std::string& sign, std::string& value, const std::string& use) {
  Add(
      sign, [&value](const std::string& text) { return !(value = text).empty(); }, use);
}

void Options::Add(const std::string& sign, int& value, const std::string& use) {
  Add(sign, Into(value), use);
}

void Options::Add(const std::string& sign, double& value, const std::string& use) {
  Add(sign, Into(value), use);
}

void Options::AddCount(const std::string& sign, int& value, const std::string& use) {
  Add(
      sign, [&value, take = Into(value)](const std::string& text) { return take(text) && value > 0; }, use);
}

void Options::Add(const std::string& sign, bool& isSaid, const std::string& use) {
  Add(
      sign, [&isSaid](const std::string&) { return isSaid = true; }, use);
}

void Options::Add(const std::string& sign, Take take, const std::string& use) {
  const size_t space = std::min(sign.find(' '), sign.size());
  options_.push_back(
      {sign.substr(0, space), sign.substr(std::min(space + 1, sign.size())), use, std::move(take)});
}

void Options::AddOthers(const std::string& sign, Take take, const std::string& use) {
  options_.push_back({"", sign, use, std::move(take)});
}

std::optional<int> Options::Read(int count, const char* const* words) const {
  if (std::any_of(words + 1, words + count, [](std::string_view word) { return word == "--help"; })) {
    std::printf("%s", Help().c_str());
    return 0;
  }
  const std::string mistake = FindMistake(count, words);
  if (mistake.empty()) return {};
  std::fprintf(stderr, "%s\n\n%s", mistake.c_str(), Help().c_str());
  return 1;
}

std::string Options::FindMistake(int count, const char* const* words) const {
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    const bool isName = word.starts_with("--");
    auto option = std::ranges::find(options_, isName ? word : "", &Option::name);
    if (option == options_.end()) return Concat("There is no option \"", word, "\".");
    if (!isName || option->value.empty()) {
      if (!option->take(word)) return Concat("There is no ", option->value, " \"", word, "\".");
      continue;
    }
    if (i + 1 == count || std::string_view(words[i + 1]).starts_with("--"))
      return Concat(word, " needs a value: ", option->sign());
    if (!option->take(words[++i])) return Concat("\"", words[i], "\" isn't a valid value: ", option->sign());
  }
  return {};
}

std::string Options::Help() const {
  size_t width = 0;
  for (const Option& option : options_) width = std::max(width, option.sign().size());
  std::string text = about_ + "\n\n";
  for (const Option& option : options_) {
    std::string sign = option.sign();
    sign.resize(width + 3, ' ');
    text += Concat("  ", sign, option.use, "\n");
  }
  return text;
}

}  // namespace engine
