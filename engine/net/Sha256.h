// What a text or a file is known by: no other one has the same.
#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string Sha256(std::string_view bytes);        // 64 hexadecimal digits
std::string Sha256Digest(std::string_view bytes);  // the 32 bytes that they stand for

}  // namespace engine
