// A condition as people write it in content:
//
//   owned('sofa') && !owned('lamp')
//
// Each function takes one text and returns yes or no. true, false, &&, ||, ! and brackets are available too.
#pragma once

#include <functional>
#include <map>
#include <string>

namespace engine {

class Condition {
 public:
  using Function = std::function<bool(const std::string&)>;

  // Throws a std::runtime_error that says what can't be read.
  static bool IsTrue(const std::string& condition, const std::map<std::string, Function>& functions);
};

}  // namespace engine
