// Spare parts: classes that no content uses and no code makes. They stay, since content may use them.
// Their folders register them apart, so that nobody takes PlayButton for the button that plays.
#pragma once

#include <set>

#include "engine/base/Types.h"
#include "game/Engine.h"

inline std::set<std::string> spareParts;  // their names: a test gives each of them a life

template <class T>
void RegisterSpare() {
  Register<T>();
  spareParts.insert(TypeName<T>());
}
