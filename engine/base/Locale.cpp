#include "engine/base/Locale.h"

#include <clocale>
#include <cstdlib>

namespace engine {

void KeepLocalePlain() {
  const char* all = std::getenv("LC_ALL");
  if (all && *all) setenv("LC_MESSAGES", all, 1);
  unsetenv("LC_ALL");  // it would hold for these two as well
  setenv("LC_NUMERIC", "C", 1);
  setenv("LC_CTYPE", "C.UTF-8", 1);
  std::setlocale(LC_CTYPE, "");  // it stays where the rest names a language that is not installed
}

}  // namespace engine
