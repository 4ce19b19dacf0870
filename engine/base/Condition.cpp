#include "engine/base/Condition.h"

#include <muParser.h>

#include <algorithm>
#include <stdexcept>

namespace engine {

namespace {

mu::value_type Ask(void* function, const mu::char_type* text) {
  return (*static_cast<const Condition::Function*>(function))(text);
}

mu::value_type Not(mu::value_type value) {
  return value == 0;
}

}  // namespace

bool Condition::IsTrue(const std::string& condition, const std::map<std::string, Function>& functions) {
  std::string text = condition;
  std::ranges::replace(text, '\'', '"');  // single quotes are easier to write inside a JSON text
  try {
    mu::Parser parser;
    parser.DefineInfixOprt("!", Not);
    parser.DefineConst("true", 1);
    parser.DefineConst("false", 0);
    for (auto& [name, function] : functions)
      parser.DefineFunUserData(name, Ask, const_cast<Function*>(&function));
    parser.SetExpr(text);
    return parser.Eval() != 0;
  } catch (const mu::ParserError& mistake) {
    throw std::runtime_error(mistake.GetMsg());
  }
}

}  // namespace engine
