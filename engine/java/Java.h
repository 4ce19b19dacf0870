// Calls Java, with plain values. Java finds a method by its name and by the arguments that it takes, so that
// no signatures are needed:
//
//   java.CallStatic("com.some.Shop", "pay", {activity, "12", 600, listener});
//
// All calls throw a std::exception with Java's error, or with the name of what is missing there.
#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Text.h"

namespace engine {

// An object in Java, which exists at least as long as this reference to it.
struct JavaThing {
  virtual ~JavaThing() = default;
};
using JavaObject = std::shared_ptr<const JavaThing>;

struct JavaValue;
using JavaValues = std::vector<JavaValue>;

// std::monostate is Java's null.
struct JavaValue : std::variant<std::monostate, bool, int, float, std::string, JavaObject, JavaValues> {
  using variant::variant;

  // The value as a T. Java's null becomes an empty text, list or object.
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
  // Always called on the main thread. If Java calls on the main thread, the listener is called at once; calls
  // from other threads arrive at the start of the next frame, in order.
  using Listener = std::function<void(const std::string& method, const JavaValues& arguments)>;

  virtual ~Java() = default;

  virtual JavaObject New(const std::string& className, const JavaValues& arguments = {}) = 0;
  virtual JavaValue Call(const JavaObject& target, const std::string& method,
                         const JavaValues& arguments = {}) = 0;
  virtual JavaValue CallStatic(const std::string& className, const std::string& method,
                               const JavaValues& arguments = {}) = 0;
  virtual JavaValue StaticField(const std::string& className, const std::string& field) = 0;

  // Makes a Java object that implements an interface whose methods return nothing. The listener exists as
  // long as Java holds that object.
  virtual JavaObject Implement(const std::string& interfaceName, Listener listener) = 0;
};

}  // namespace engine
