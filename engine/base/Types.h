// The classes that content can name. Each folder has one function that registers its classes, called at
// start:
//   Register<Spin>();
// Classes don't register themselves in static initialisers, since the linker would drop those.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Calls.h"
#include "engine/base/Fields.h"

namespace engine {

struct ClassType {
  std::string name;  // "QvMatch3.LevelDB"
  Referable* (*make)() = nullptr;
  RecordType fields;
  std::vector<Operation> operations;  // what content can call
  ptrdiff_t start = 0;  // offset from a Referable* of this class to the object that contains the fields
  int traits = 0;       // flags that a base class computes for each of its classes: TraitsOf

  std::unique_ptr<Referable> Make() const;
  void* Record(Referable* object) const { return reinterpret_cast<char*>(object) + start; }
  const Operation* Find(std::string_view operation) const;
};

void RegisterClass(const ClassType& type);
const ClassType* FindClass(std::string_view name);  // nullptr if it is not registered

template <class T>
const ClassType& ClassOf() {
  static const ClassType type = [] {
    T value;
    ClassType made{TypeName<T>(), []() -> Referable* { return new T; }, {}, {}, 0, 0};
    made.fields = RecordType::Of(value);
    made.start = reinterpret_cast<char*>(&value) - reinterpret_cast<char*>(static_cast<Referable*>(&value));
    if constexpr (requires { T::template TraitsOf<T>(); }) made.traits = T::template TraitsOf<T>();
    if constexpr (requires(OperationLister& lister) { value.VisitHandlers(lister); }) {
      OperationLister lister;
      value.VisitHandlers(lister);
      made.operations = std::move(lister.operations);
    }
    return made;
  }();
  return type;
}

template <class T>
void Register() {
  RegisterClass(ClassOf<T>());
}

}  // namespace engine
