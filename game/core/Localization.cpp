#include "game/core/Localization.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <optional>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Unicode.h"
#include "game/Engine.h"

using Orvane::Utils::Localization;

namespace {

using Table = std::map<std::string, std::string>;

std::string FileOf(std::string_view language) {
  return Concat("texts/", language, ".json");
}

// Empty texts are left out: they haven't been translated yet.
Table ReadTable(const std::string& language) {
  const std::string file = FileOf(language);
  Table texts;
  try {
    if (auto text = Content::Read(file)) texts = ParseJson(*text).get<Table>();
  } catch (const std::exception& mistake) {
    Log::Error(file, ": ", mistake.what());
  }
  std::erase_if(texts, [](const auto& entry) { return entry.second.empty(); });
  return texts;
}

// Texts in the system's language, completed with English ones.
const Table& Texts() {
  static Static<std::optional<Table>> texts;
  if (*texts) return **texts;
  const std::string language = Localization::SystemLanguage();
  *texts = ReadTable(language);
  if (language != "en") (*texts)->merge(ReadTable("en"));
  return **texts;
}

std::u32string Trimmed(std::u32string text) {
  while (!text.empty() && IsSpace(text.back())) text.pop_back();
  size_t start = 0;
  while (start < text.size() && IsSpace(text[start])) ++start;
  return text.substr(start);
}

void Remove(std::string& text, std::string_view part) {
  for (size_t at = 0; (at = text.find(part, at)) != std::string::npos;) text.erase(at, part.size());
}

// The languages that the system asks for, the preferred one first: "de_AT:zh_CN". LC_ALL overrides
// LC_MESSAGES, which overrides LANG. A list in LANGUAGE overrides all three, unless they select no language
// ("C").
std::string_view Asked() {
  auto told = [](const char* variable) {
    const char* value = std::getenv(variable);
    return std::string_view(value ? value : "");  // an empty variable counts as unset
  };
  std::string_view locale;
  for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    if (locale.empty()) locale = told(variable);
  }
  if (locale.empty() || locale == "C" || locale == "POSIX") return "";
  const std::string_view list = told("LANGUAGE");
  return list.empty() ? locale : list;
}

}  // namespace

std::string Localization::SystemLanguage() {
  for (std::string_view asked = Asked(); !asked.empty();) {
    const std::string_view name = asked.substr(0, asked.find(':'));
    asked.remove_prefix(std::min(name.size() + 1, asked.size()));
    const std::string language(name.substr(0, name.find_first_of("_.@")));  // without country and encoding
    if (Content::Read(FileOf(language))) return language;
  }
  return "";
}

std::string Localization::GetTranslation(const std::string& s) {
  std::string term = ToUtf8(Trimmed(FromUtf8(s)));
  for (std::string_view unsaid : {"\\n", "\n", "\r"}) Remove(term, unsaid);

  for (const std::string& key : {term, s}) {  // our own tables have keys with line ends
    if (auto found = Texts().find(key); found != Texts().end()) return found->second;
  }
  Log::Info("not found [", s, "][", term, "]");
  return s;
}

std::string Orvane::Utils::Localization::Authored(const std::string& text) {
  auto found = Texts().find(text);
  return found == Texts().end() ? text : found->second;
}
