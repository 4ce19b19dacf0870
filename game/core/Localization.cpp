#include "game/core/Localization.h"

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

// content/texts/LANGUAGE.json, for the language that the system speaks; else English.
Table ReadTable() {
  for (const std::string& language : {Localization::SystemLanguage(), std::string("en")}) {
    std::string file = Concat("texts/", language, ".json");
    auto text = Content::Read(file);
    if (!text) continue;
    try {
      return ParseJson(*text).get<Table>();
    } catch (const std::exception& mistake) {
      Log::Error(file, ": ", mistake.what());
    }
  }
  return {};
}

Static<std::optional<Table>> table;

std::u32string Trimmed(std::u32string text) {
  while (!text.empty() && IsSpace(text.back())) text.pop_back();
  size_t start = 0;
  while (start < text.size() && IsSpace(text[start])) ++start;
  return text.substr(start);
}

void Remove(std::string& text, std::string_view part) {
  for (size_t at = 0; (at = text.find(part, at)) != std::string::npos;) text.erase(at, part.size());
}

}  // namespace

std::string Localization::SystemLanguage() {
  for (const char* variable : {"LANGUAGE", "LANG"}) {  // a desktop with formats of another country sets the first
    const char* language = std::getenv(variable);
    if (language && *language) return std::string(language).substr(0, 2);
  }
  return "";
}

std::string Localization::GetTranslation(const std::string& s) {
  std::string term = ToUtf8(Trimmed(FromUtf8(s)));
  for (std::string_view unsaid : {"\\n", "\n", "\r"}) Remove(term, unsaid);

  if (!*table) *table = ReadTable();
  for (const std::string& key : {term, s}) {  // our own tables keep the line ends of their keys
    auto found = (*table)->find(key);
    if (found != (*table)->end() && !found->second.empty()) return found->second;
  }
  Log::Info("not found [", s, "][", term, "]");
  return s;
}

std::string Orvane::Utils::Localization::Authored(const std::string& text) {
  if (!*table) *table = ReadTable();
  auto found = (*table)->find(text);
  return found == (*table)->end() || found->second.empty() ? text : found->second;
}
