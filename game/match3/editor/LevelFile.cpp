#include "game/match3/editor/LevelFile.h"

#include <algorithm>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "game/match3/levels/LevelText.h"

namespace QvMatch3 {

LevelFile::LevelFile(const std::string& folder, const std::string& level)
    : name_(Concat(folder, "/", level, ".json")), level_(level) {
  HasChanged();
}

bool LevelFile::CanBeCalled(std::string_view level) {
  auto isPlain = [](char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '_';
  };
  return !level.empty() && level != "signs" && std::ranges::all_of(level, isPlain);
}

bool LevelFile::HasChanged() {
  std::string now = Content::Read(name_).value_or("");
  if (now == text_) return false;
  text_ = std::move(now);
  return true;
}

std::optional<LevelDefinition> LevelFile::Read() const {
  if (!exists()) return {};
  auto level = LevelFromText(text_, name_);
  if (level) level->name = level_;
  return level;
}

LevelSigns LevelFile::Signs() const {
  LevelSigns signs = LevelSigns::Common();
  try {
    const Json fields = exists() ? ParseJson(text_) : Json::object();
    FieldReader reader(name_);
    if (fields.contains("signs")) signs.Add(fields["signs"], reader);
  } catch (const std::exception&) {  // Read has logged why
  }
  return signs;
}

bool LevelFile::Says(const LevelDefinition& level) const {
  return exists() && TextOfLevel(level, text_) == text_;
}

bool LevelFile::HasRemarks() const {
  bool isInText = false;
  for (size_t i = 0; i + 1 < text_.size(); ++i) {
    if (isInText && text_[i] == '\\') {
      ++i;
    } else if (text_[i] == '"') {
      isInText = !isInText;
    } else if (!isInText && text_[i] == '/') {
      return true;
    }
  }
  return false;
}

bool LevelFile::Save(const LevelDefinition& level) {
  std::string text = TextOfLevel(level, text_);
  if (text == text_) return true;
  if (!Content::Write(name_, text)) return false;
  text_ = std::move(text);
  return true;
}

}  // namespace QvMatch3
