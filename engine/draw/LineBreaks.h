// Where a line of text may end: after blanks and hyphens, and between Chinese and Japanese characters, except
// that no line begins with a closing sign or ends with an opening one.
#pragma once

namespace engine {

bool IsBlank(char32_t character);
bool MayBreakBetween(char32_t before, char32_t after);

}  // namespace engine
