#include "engine/base/Locale.h"

#include <clocale>
#include <cstdlib>

namespace engine {

void KeepLocalePlain() {
  for (const char* stronger : {"LC_MESSAGES", "LC_ALL"}) {
    const char* language = std::getenv(stronger);
    if (language && *language) setenv("LANG", language, 1);
  }
  unsetenv("LC_ALL");  // it would hold for these two as well
  setenv("LC_NUMERIC", "C", 1);
  setenv("LC_CTYPE", "C.UTF-8", 1);
  std::setlocale(LC_CTYPE, "");  // it stays where the rest names a language that is not installed
}

}  // namespace engine
