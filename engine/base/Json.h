// The library that reads and writes our text files, by its name here. Only .cpp files need the whole of it.
#pragma once

#include <nlohmann/json.hpp>

#include "engine/base/Fields.h"

namespace engine {

// Reads JSON with comments. A name given twice in one place is an error, like any other mistake: thrown as a
// std::runtime_error that says where.
Json ParseJson(std::string_view text);

// Writes it for people: whatever fits on a line stands on one.
std::string WriteJson(const Json& value);

}  // namespace engine
