// Helpers for web addresses. They use no network.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// Encodes a text for an address: letters, digits and -._~ stay as they are, any other byte becomes %2F etc.
std::string UrlEncoded(std::string_view text);

std::string AddressOfFile(std::string_view path);  // "file:///home/ann/my%20games"

bool IsOnThisMachine(const std::string& address);

}  // namespace engine
