// The SHA-256 checksum of a text, or of a file's contents.
#pragma once

#include <string>
#include <string_view>

namespace engine {

std::string Sha256(std::string_view bytes);        // 64 hexadecimal digits
std::string Sha256Digest(std::string_view bytes);  // the same as 32 bytes

}  // namespace engine
