// How anything refers to a scene object, a component or an asset across frames: a Ref reads as none once its
// target is destroyed, whoever destroyed it.
#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <vector>

namespace engine {

struct ClassType;
extern const ClassType plainClass;  // of what was not made through a class: no fields, no operations

// What a Ref can point to.
class Referable {
 public:
  Referable();
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;
  virtual ~Referable();

  bool Alive() const { return generations[place_] == generation_; }
  const ClassType& type() const { return *type_; }  // Types.h

  // For its owner: every Ref to this reads as none from now on. The memory may live a little longer.
  void EndReferences();

 private:
  template <class>
  friend class Ref;
  friend class Copies;
  friend struct ClassType;

  static std::vector<uint32_t> generations;  // by place; one step on whenever the target there ends

  uint32_t place_, generation_;
  const ClassType* type_ = &plainClass;
  Referable* copy_ = nullptr;  // while a template is copied: what stands for this in the copy
};

template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) {
    if (!target) return;
    const Referable* base;
    if constexpr (std::is_base_of_v<Referable, T>) {
      base = target;
    } else {
      base = &dynamic_cast<const Referable&>(*target);  // an interface that components implement
    }
    place_ = base->place_;
    generation_ = base->generation_;
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : Ref(other.get()) {}

  T* get() const { return target_ && Referable::generations[place_] == generation_ ? target_ : nullptr; }
  operator T*() const { return get(); }
  T* operator->() const { return get(); }
  T& operator*() const { return *get(); }

 private:
  T* target_ = nullptr;
  uint32_t place_ = 0, generation_ = 0;
};

}  // namespace engine
