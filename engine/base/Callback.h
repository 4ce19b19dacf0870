// A function to call when something happens: an operation of an object, or a function with an owner. Once the
// object is destroyed, the callback does nothing and reads as null. Callbacks are equal if object and
// operation are.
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

      bool Lives() const override { return object; }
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

  // A function that is called only while its owner lives, since it uses the owner's data:
  // Callback(this, [this](bool yes) { ... }). Equal only to copies of itself.
  template <class T, class Function>
    requires std::is_base_of_v<Referable, T> && std::is_invocable_v<Function&, Args...>
  Callback(T* owner, Function function)
      : kept_(Keep([owner = Ref<T>(owner)] { return owner.get(); }, std::move(function))) {}
  template <class T, class Function>
    requires std::is_invocable_v<Function&, Args...>
  Callback(std::weak_ptr<T> owner, Function function)
      : kept_(Keep([owner = std::move(owner)] { return owner.lock(); }, std::move(function))) {}

  // A function without an owner: whatever it refers to must outlive the callback.
  template <class Function>
    requires std::is_invocable_v<Function&, Args...> && (!std::is_same_v<std::decay_t<Function>, Callback>)
  Callback(Function function) : kept_(Keep([] { return true; }, std::move(function))) {}

  explicit operator bool() const { return kept_ && kept_->Lives(); }

  // An empty callback does nothing. The callback may replace or drop itself during the call.
  void operator()(Args... args) const {
    if (auto running = kept_) running->Run(std::forward<Args>(args)...);
  }

  bool operator==(const Callback& other) const {
    return kept_ == other.kept_ || (kept_ && other.kept_ && kept_->Same(*other.kept_));
  }

 private:
  struct Kept {
    virtual ~Kept() = default;
    virtual bool Lives() const = 0;
    virtual void Run(Args... args) const = 0;
    virtual bool Same(const Kept&) const { return false; }
  };

  std::shared_ptr<const Kept> kept_;

  template <class Hold, class Function>
  static auto Keep(Hold hold, Function function) {
    struct Owned : Kept {
      Owned(Hold hold, Function function) : hold(std::move(hold)), function(std::move(function)) {}

      Hold hold;  // returns the owner, or null
      mutable Function function;

      bool Lives() const override { return static_cast<bool>(hold()); }
      void Run(Args... args) const override {
        if (auto held = hold()) function(std::forward<Args>(args)...);
      }
    };
    return std::make_shared<Owned>(std::move(hold), std::move(function));
  }
};

// Listeners, called in the order in which they were added. Call works on a snapshot of the list.
template <class... Args>
class Listeners {
 public:
  void Add(Callback<Args...> listener) { list_.push_back(std::move(listener)); }
  void Remove(const Callback<Args...>& listener) {  // of equal ones, the one added last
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
