// Operations that content can call by name: a button's click, a slider's change, an event in an animation.
//
//   class Splash : public Component {
//     void OnPlayBtnClick();
//     HANDLERS(OnPlayBtnClick)
//   };
//
// In a scene a call is written "path: Operation" or "path: Operation(argument)". An operation takes nothing,
// a float, an int, a bool or a text. If no argument is written, the caller's value is passed.
#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/base/Fields.h"

namespace engine {

using Argument = std::variant<std::monostate, float, std::string>;

double AsNumber(const Argument& argument);  // also for a text that holds a number or "true"; otherwise 0
std::string AsText(const Argument& argument);

struct Operation {
  std::string_view name;
  bool takesNumber;
  void (*run)(Referable& target, const Argument& argument);
};

struct Call {
  Ref<Referable> target;
  const Operation* operation = nullptr;
  Argument argument;
  std::string written;  // "Operation(argument)"
};

class CallList {
 public:
  std::vector<Call> calls;

  // Runs the calls in order, from a snapshot of the list. Calls whose target was destroyed do nothing.
  void Run(const Argument& said = {}) const;
};

class CallListType final : public ValueType {
 public:
  void Read(void* value, const Json& stored, FieldReader& reader) const override;
  void Write(const void* value, const void*, Json& stored) const override;
  void Copy(void* to, const void* from, const Copies& copies) const override;
  bool Equal(const void* a, const void* b) const override;
};

template <>
struct detail::TypeFor<CallList> {
  using Type = CallListType;
};

struct OperationLister {
  std::vector<Operation> operations;

  template <auto operation>
  void Add(std::string_view name) {
    operations.push_back({name, TakesNumber(operation), Run<operation>});
  }

 private:
  template <class T>
  static constexpr bool TakesNumber(void (T::*)()) {
    return false;
  }
  template <class T, class Value>
  static constexpr bool TakesNumber(void (T::*)(Value)) {
    return std::is_arithmetic_v<Value>;
  }
  template <auto operation>
  static void Run(Referable& target, const Argument& argument) {
    RunOn(operation, target, argument);
  }
  template <class T>
  static void RunOn(void (T::*operation)(), Referable& target, const Argument&) {
    (dynamic_cast<T&>(target).*operation)();
  }
  template <class T, class Value>
  static void RunOn(void (T::*operation)(Value), Referable& target, const Argument& argument) {
    if constexpr (std::is_arithmetic_v<Value>) {
      (dynamic_cast<T&>(target).*operation)(static_cast<Value>(AsNumber(argument)));
    } else {
      (dynamic_cast<T&>(target).*operation)(AsText(argument));
    }
  }
};

#define HANDLERS(...)                                      \
  template <class Visitor>                                 \
  void VisitHandlers(Visitor& visit) {                     \
    using Self = std::remove_reference_t<decltype(*this)>; \
    HANDLERS_EACH(__VA_ARGS__)                             \
  }

// Adds operations to those of a base class.
#define HANDLERS_WITH(Base, ...)                           \
  template <class Visitor>                                 \
  void VisitHandlers(Visitor& visit) {                     \
    using Self = std::remove_reference_t<decltype(*this)>; \
    Base::VisitHandlers(visit);                            \
    HANDLERS_EACH(__VA_ARGS__)                             \
  }

#define HANDLERS_EACH(...) __VA_OPT__(FIELDS_SCAN(HANDLERS_VISIT(__VA_ARGS__)))
#define HANDLERS_VISIT(name, ...)         \
  visit.template Add<&Self::name>(#name); \
  __VA_OPT__(HANDLERS_AGAIN FIELDS_NOTHING(__VA_ARGS__))
#define HANDLERS_AGAIN() HANDLERS_VISIT

}  // namespace engine
