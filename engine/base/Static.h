// A static value that one call brings back to its first state, with all others: Statics::Reset().
// Tests use it so that they don't see each other.
#pragma once

#include <vector>

namespace engine {

class Statics {
 public:
  static void Reset();

  // The same between two programs in one process. What they find there stays: files, content, log and the
  // source of time. Such a T has an operation NextProgram, which resets as much of it as it likes.
  static void NextProgram();

  // Before anything is reset: for what must end while all else still stands. Objects end first, since they
  // use assets.
  enum Stage { Objects, Assets };
  static void BeforeReset(Stage stage, void (*end)());

 protected:
  Statics() { All().push_back(this); }
  Statics(const Statics&) = delete;
  ~Statics() = default;

  virtual void ToFirstState() = 0;
  virtual void ToNextProgram() = 0;

 private:
  static std::vector<Statics*>& All();
  static std::vector<void (*)()>& Ends(Stage stage);
  static void ResetEach(void (Statics::*reset)());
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
  void ToNextProgram() override {
    if constexpr (requires { value_.NextProgram(); }) {
      value_.NextProgram();
    } else {
      ToFirstState();
    }
  }
};

}  // namespace engine
