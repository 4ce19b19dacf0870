#include "engine/base/Locale.h"

#include <clocale>
#include <cstdlib>

namespace engine {

void KeepLocalePlain() {
  const char* all = std::getenv("LC_ALL");
  if (all && *all) setenv("LC_MESSAGES", all, 1);
  unsetenv("LC_ALL");  // it would override the two variables below
  setenv("LC_NUMERIC", "C", 1);
  setenv("LC_CTYPE", "C.UTF-8", 1);
  // If the system's language isn't installed, a library's later setlocale(LC_ALL, "") fails, and this stays.
  std::setlocale(LC_CTYPE, "");
}

}  // namespace engine
