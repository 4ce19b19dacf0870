// Texts are UTF-8 everywhere; these functions are for code that works on single letters.
#pragma once

#include <string>
#include <string_view>

namespace engine {

std::u32string FromUtf8(std::string_view text);  // an invalid sequence becomes U+FFFD
std::string ToUtf8(std::u32string_view letters);

bool IsSpace(char32_t letter);
char32_t ToUpper(char32_t letter);  // by language-independent rules
char32_t ToLower(char32_t letter);
std::string InLowerCase(std::string_view text);

std::string Trimmed(std::string_view text);  // without leading and trailing spaces

}  // namespace engine
