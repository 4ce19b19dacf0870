// What a text or a file is known by: 64 hexadecimal digits, which no other one has.
#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string Sha256(std::string_view bytes);

}  // namespace engine
