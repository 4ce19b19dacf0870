// What to call when something happens: an object and one of its operations, or any function.
// One whose object is gone does nothing. Two are equal when object and operation are.
#pragma once

#include <algorithm>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class T, class Base>
  Callback(T* object, void (Base::*operation)(Args...)) {
    struct Bound : Kept {
      Bound(T* object, void (Base::*operation)(Args...)) : object(object), operation(operation) {}

      std::conditional_t<std::is_base_of_v<Referable, T>, Ref<T>, T*> object;
      void (Base::*operation)(Args...);

      void Run(Args... args) const override {
        if (T* target = object) (target->*operation)(std::forward<Args>(args)...);
      }
      bool Same(const Kept& other) const override {
        auto* bound = dynamic_cast<const Bound*>(&other);
        return bound && static_cast<T*>(bound->object) == static_cast<T*>(object) &&
               bound->operation == operation;
      }
    };
    kept_ = std::make_shared<Bound>(object, operation);
  }

  // A function; equal only to copies of itself.
  template <class Function>
    requires std::is_invocable_v<Function&, Args...> && (!std::is_same_v<std::decay_t<Function>, Callback>)
  Callback(Function function) {
    struct Free : Kept {
      explicit Free(Function function) : function(std::move(function)) {}

      mutable Function function;

      void Run(Args... args) const override { function(std::forward<Args>(args)...); }
      bool Same(const Kept& other) const override { return this == &other; }
    };
    kept_ = std::make_shared<Free>(std::move(function));
  }

  explicit operator bool() const { return kept_ != nullptr; }

  // Nothing happens when there is none. The callback may replace or drop itself meanwhile.
  void operator()(Args... args) const {
    if (auto running = kept_) running->Run(std::forward<Args>(args)...);
  }

  bool operator==(const Callback& other) const {
    return kept_ == other.kept_ || (kept_ && other.kept_ && kept_->Same(*other.kept_));
  }

 private:
  struct Kept {
    virtual ~Kept() = default;
    virtual void Run(Args... args) const = 0;
    virtual bool Same(const Kept& other) const = 0;
  };

  std::shared_ptr<const Kept> kept_;
};

// Listeners, called in the order in which they came, from a snapshot.
template <class... Args>
class Listeners {
 public:
  void Add(Callback<Args...> listener) { list_.push_back(std::move(listener)); }
  void Remove(const Callback<Args...>& listener) {  // the one that came last, of equal ones
    auto last = std::find(list_.rbegin(), list_.rend(), listener);
    if (last != list_.rend()) list_.erase(std::next(last).base());
  }
  void Clear() { list_.clear(); }

  void Call(const std::type_identity_t<Args>&... args) const {
    auto snapshot = list_;
    for (auto& listener : snapshot) listener(args...);
  }

 private:
  std::vector<Callback<Args...>> list_;
};

}  // namespace engine
