// What the program asks of Java, in plain values. Java finds a method by its name and by what the arguments
// fit, so nobody here writes signatures:
//
//   java.CallStatic("com.some.Shop", "pay", {activity, "12", 600, listener});
//
// All of it throws a std::exception that says what Java complained about, or what is missing there.
#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Text.h"

namespace engine {

// Something that lives in Java as long as somebody here holds it.
struct JavaThing {
  virtual ~JavaThing() = default;
};
using JavaObject = std::shared_ptr<const JavaThing>;

struct JavaValue;
using JavaValues = std::vector<JavaValue>;

// std::monostate is Java's null.
struct JavaValue : std::variant<std::monostate, bool, int, float, std::string, JavaObject, JavaValues> {
  using variant::variant;

  // As what it is to be. A missing text reads as empty, a missing list too.
  template <class T>
  T As() const {
    const variant& self = *this;
    if (auto* value = std::get_if<T>(&self)) return *value;
    constexpr bool mayBeMissing = std::is_class_v<T>;
    if (mayBeMissing && index() == 0) return {};
    throw std::runtime_error(
        Concat("Java answered with a value of kind ", index(), " in place of a ", TypeName<T>()));
  }
};

class Java {
 public:
  // Called on the main thread, whichever thread Java calls on: there it is called at once, from elsewhere at
  // the start of the next frame, in order.
  using Listener = std::function<void(const std::string& method, const JavaValues& arguments)>;

  virtual ~Java() = default;

  virtual JavaObject New(const std::string& className, const JavaValues& arguments = {}) = 0;
  virtual JavaValue Call(const JavaObject& target, const std::string& method,
                         const JavaValues& arguments = {}) = 0;
  virtual JavaValue CallStatic(const std::string& className, const std::string& method,
                               const JavaValues& arguments = {}) = 0;
  virtual JavaValue StaticField(const std::string& className, const std::string& field) = 0;

  // An object of Java's that implements an interface whose methods answer nothing. The listener lives as long
  // as Java holds that object.
  virtual JavaObject Implement(const std::string& interfaceName, Listener listener) = 0;
};

}  // namespace engine
