#include "engine/base/Types.h"

#include <map>

namespace engine {
namespace {

auto& Registered() {
  static std::map<std::string, const ClassType*, std::less<>> types;
  return types;
}

}  // namespace

const ClassType plainClass{};

std::unique_ptr<Referable> ClassType::Make() const {
  std::unique_ptr<Referable> made(make());
  made->type_ = this;
  return made;
}

const Operation* ClassType::Find(std::string_view operation) const {
  for (const Operation& known : operations) {
    if (known.name == operation) return &known;
  }
  return nullptr;
}

void RegisterClass(const ClassType& type) {
  Registered()[type.name] = &type;
}

const ClassType* FindClass(std::string_view name) {
  auto found = Registered().find(name);
  return found == Registered().end() ? nullptr : found->second;
}

}  // namespace engine
