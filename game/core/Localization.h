// The texts that players read, by their keys. What a language lacks is shown in English, and a key without
// any translation as it is.
#pragma once

#include <string>

namespace Orvane::Utils {

class Localization {
 public:
  // For what content writes itself (engine/base/AuthoredText.h). It is looked up as it stands, line ends and
  // all; numbers and the like have no translation, and nobody needs to hear of it.
  static std::string Authored(const std::string& text);

  static std::string GetTranslation(const std::string& s);
  static std::string SystemLanguage();  // "zh"; empty when it speaks none that there are texts in
};

}  // namespace Orvane::Utils
