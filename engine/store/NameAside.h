// The name for a file that can't be read: "player.bytes.unreadable", with a number after it if that is taken.
#pragma once

#include <string>

#include "engine/base/Text.h"

namespace engine {

template <class IsTaken>
std::string NameAside(const std::string& name, IsTaken isTaken) {
  std::string aside = name + ".unreadable";
  for (int i = 2; isTaken(aside); ++i) aside = Concat(name, ".unreadable", i);
  return aside;
}

}  // namespace engine
