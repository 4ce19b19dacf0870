// The texts that players read, by key. A text missing in the player's language is shown in English, and a key
// without any translation is shown as it is.
#pragma once

#include <string>

namespace Orvane::Utils {

class Localization {
 public:
  // Translates a text written in content (engine/base/AuthoredText.h). The text is looked up unchanged, line
  // ends included. If it has no translation it is returned as it is, without a log entry: numbers, for
  // example, have none.
  static std::string Authored(const std::string& text);

  static std::string GetTranslation(const std::string& s);
  static std::string SystemLanguage();  // empty if there are no texts in any of the system's languages
};

}  // namespace Orvane::Utils
