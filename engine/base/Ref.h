// A reference to a scene object, a component or an asset that may be kept across frames. It reads as null
// once its target is destroyed.
#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>
#include <vector>

namespace engine {

struct ClassType;
extern const ClassType
    plainClass;  // the type of objects that no ClassType has created: no fields, no operations

// Base class of everything that a Ref can point to.
class Referable {
 public:
  Referable();
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;
  virtual ~Referable();

  bool Alive() const { return generations[place_] == generation_; }
  const ClassType& type() const { return *type_; }  // Types.h

  // For the owner: makes every Ref to this object read as null. The memory may live a little longer.
  void EndReferences();

 private:
  template <class>
  friend class Ref;
  friend class Copies;
  friend struct ClassType;

  static std::vector<uint32_t>
      generations;  // indexed by place_; incremented when the target there is destroyed

  uint32_t place_, generation_;
  const ClassType* type_ = &plainClass;
  Referable* copy_ = nullptr;  // this object's copy, while a template is being copied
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
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}

  T* get() const { return target_ && Referable::generations[place_] == generation_ ? target_ : nullptr; }
  operator T*() const { return get(); }
  T* operator->() const { return get(); }
  T& operator*() const { return *get(); }

 private:
  T* target_ = nullptr;
  uint32_t place_ = 0, generation_ = 0;
};

}  // namespace engine
