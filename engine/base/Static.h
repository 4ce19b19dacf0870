// A static value that one call brings back to its first state, with all others: Statics::Reset().
// Tests use it so that they don't see each other; a program that starts its game anew does too.
#pragma once

#include <vector>

namespace engine {

class Statics {
 public:
  static void Reset();

  // Before anything is reset: for what must end while all else still stands. Objects end first, since they
  // use assets.
  enum Stage { Objects, Assets };
  static void BeforeReset(Stage stage, void (*end)());

 protected:
  Statics() { All().push_back(this); }
  Statics(const Statics&) = delete;
  ~Statics() = default;

  virtual void ToFirstState() = 0;

 private:
  static std::vector<Statics*>& All();
  static std::vector<void (*)()>& Ends(Stage stage);
};

// Holds a T for the life of the process: its destructor does not run at exit, when half of the program is
// gone. Only for variables with static storage.
template <class T>
class Static final : public Statics {
 public:
  Static() : value_(*new T{}) {}

  T& operator*() { return value_; }
  T* operator->() { return &value_; }

 private:
  T& value_;

  void ToFirstState() override { value_ = T{}; }
};

}  // namespace engine
