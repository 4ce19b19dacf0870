// Static values that Statics::Reset() returns to their initial state, all at once. Tests use it so that they
// don't affect each other.
#pragma once

#include <vector>

namespace engine {

class Statics {
 public:
  static void Reset();

  // Like Reset, but between two programs in one process. A type can define NextProgram to choose what it
  // resets: files, content, the log and the source of time are kept.
  static void NextProgram();

  // Registers a function to call before anything is reset, for work that still needs the other statics.
  // Objects end first, since they use assets.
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
