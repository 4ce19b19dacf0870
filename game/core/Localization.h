// The texts that players read, by their keys. A key without a translation is shown as it is, so plain English
// serves as a key.
#pragma once

#include <string>

namespace Orvane::Utils {

class Localization {
 public:
  static std::string GetTranslation(const std::string& s);
  static std::string SystemLanguage();  // "zh"; empty when the system doesn't say
};

}  // namespace Orvane::Utils
