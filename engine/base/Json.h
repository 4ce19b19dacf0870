// The library that reads and writes our text files, by its name here. Only .cpp files need the whole of it.
#pragma once

#include <nlohmann/json.hpp>

#include "engine/base/Fields.h"

namespace engine {

// Reads JSON with comments. A mistake is thrown as a std::exception that says what is wrong and where; a name
// that is given twice in one place is one too.
Json ParseJson(std::string_view text);

// Writes it for people: whatever fits on a line stands on one, but for lists of texts.
std::string WriteJson(const Json& value);

}  // namespace engine
