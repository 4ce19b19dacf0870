// What there is to know of a web address without asking anybody.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// A text as it stands in an address: letters, digits and -._~ as they are, any other byte as %2F.
std::string UrlEncoded(std::string_view text);

std::string AddressOfFile(std::string_view path);  // "file:///home/ann/my%20games"

bool IsOnThisMachine(const std::string& address);

}  // namespace engine
