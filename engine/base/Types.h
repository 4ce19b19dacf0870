// The classes that content can name. Each folder has one list of them, called at start:
//   Register<Spin>();
// Nothing registers itself from a static initialiser: the linker would drop it.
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
  ptrdiff_t start = 0;  // from a Referable* of this class to the object that the fields count from
  int traits = 0;       // whatever the family of classes wants to know of each: TraitsOf

  std::unique_ptr<Referable> Make() const;
  void* Record(Referable* object) const { return reinterpret_cast<char*>(object) + start; }
  const Operation* Find(std::string_view operation) const;
};

void RegisterClass(const ClassType& type);
const ClassType* FindClass(std::string_view name);  // none when it is not registered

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
