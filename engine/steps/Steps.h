// Work that continues over several frames, written as one function:
//
//   Steps Greet(std::string name) {       // parameters by value: they outlive the call
//     co_await Show({.message = name});   // another sequence; its first step runs at once
//     co_await Seconds{2};
//     for (float time = 0; time < duration; time += co_await NextFrame{}) Fade(time / duration);
//     Hide();
//   }
//
// A sequence has no clock: the caller of Advance passes the elapsed time. Nothing runs before the first
// Advance. The holder of a sequence may replace or drop it while a step runs. That step still finishes, since
// Advance keeps the sequence alive until it returns.
//
// Sequences share no state, so each may run in its own thread.
#pragma once

#include <coroutine>
#include <exception>
#include <utility>
#include <vector>

namespace engine {

struct NextFrame {};  // co_await returns the elapsed time
struct Seconds {
  float seconds;
};

// These two need the engine's real clock and frame, which only Component::Run provides. In a sequence that is
// advanced in another way (by a Runner, in a Together), they act as NextFrame and Seconds.
struct EndOfFrame {};
struct RealSeconds {
  float seconds;
};

struct Wait {
  enum Kind { GameTime, RealTime, EndOfFrame };
  Kind kind = GameTime;
  double seconds = 0;  // left to wait; 0: until the next frame
};

template <class... T>
class Answer;  // Answer.h

class Steps {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Steps() = default;
  Steps(std::nullptr_t) {}
  Steps(const Steps& other);
  Steps(Steps&& other) noexcept : handle_(std::exchange(other.handle_, nullptr)) {}
  Steps& operator=(Steps other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Steps();

  explicit operator bool() const { return handle_ != nullptr; }
  bool operator==(const Steps&) const = default;

  // Passes the time since the last Advance. Once the current wait is over, the sequence runs to its next
  // wait. Returns true while steps remain. Does nothing if the sequence is empty or finished, while one of
  // its steps is in progress, or if it is nested (it advances with the outer one). An exception in the
  // sequence ends it, and is passed to the caller.
  bool Advance(float time);

  Wait waitingFor() const;  // valid after an Advance that returned true

  struct Inner;

 private:
  explicit Steps(Handle handle);

  Handle handle_;
};

// Runs sequences side by side, and ends when the last of them ends: co_await Together({Move(a), Move(b)}).
Steps Together(std::vector<Steps> all);

struct Steps::promise_type {
  promise_type() = default;  // otherwise it is an aggregate, initialised from the sequence's parameters

  int holders = 0;
  bool inStep = false;  // used in the outermost sequence only
  Handle outer;         // the sequence that awaits this one
  Handle running;       // in the outermost sequence: the innermost one, which the next step resumes
  Handle outermost;     // the sequence whose promise holds running
  Wait wait;            // used only in the outermost sequence, like "passed"
  float passed = 0;     // elapsed time that the step in progress was given
  std::exception_ptr error;

  Steps get_return_object() { return Steps(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  // When a nested sequence ends, the outer one continues within the same step.
  struct End {
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ended) noexcept {
      auto& promise = ended.promise();
      if (!promise.outer) return std::noop_coroutine();
      promise.outermost.promise().running = promise.outer;
      return promise.outer;
    }
    void await_resume() noexcept {}
  };
  End final_suspend() noexcept { return {}; }

  struct Frame : std::suspend_always {
    const promise_type& waiting;

    float await_resume() const noexcept { return waiting.outermost.promise().passed; }
  };
  Frame await_transform(NextFrame) { return {Pause({}), *this}; }
  std::suspend_always await_transform(EndOfFrame) { return Pause({Wait::EndOfFrame}); }
  std::suspend_always await_transform(Seconds wait) { return Pause({Wait::GameTime, wait.seconds}); }
  std::suspend_always await_transform(RealSeconds wait) { return Pause({Wait::RealTime, wait.seconds}); }
  Inner await_transform(Steps inner);
  template <class... T>
  auto await_transform(const Answer<T...>& answer) {
    return answer.Arrival();
  }

 private:
  std::suspend_always Pause(Wait what) {
    outermost.promise().wait = what;
    return {};
  }
};

// A nested sequence. From here on it belongs to the outer one, and runs as part of its steps.
struct Steps::Inner {
  Steps steps;

  bool await_ready() const { return !steps.handle_ || steps.handle_.done(); }
  std::coroutine_handle<> await_suspend(Handle outer);
  void await_resume();
};

inline Steps::Inner Steps::promise_type::await_transform(Steps inner) {
  return {std::move(inner)};
}

}  // namespace engine
