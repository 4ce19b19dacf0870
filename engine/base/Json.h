// The JSON library, under the name that is used here. Most headers need only Fields.h, which declares Json.
#pragma once

#include <nlohmann/json.hpp>

#include "engine/base/Fields.h"

namespace engine {

// Reads JSON with comments. Throws a std::exception that says what is wrong and where. A name that occurs
// twice in one object is an error, too.
Json ParseJson(std::string_view text);

// Writes readable JSON: values that fit on one line are written on one, except for lists of texts.
std::string WriteJson(const Json& value);

}  // namespace engine
