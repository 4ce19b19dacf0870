// Work that goes on over several frames, written as one function:
//
//   Steps Greet(std::string name) {       // parameters by value: they outlive the call
//     co_await Show({.message = name});   // another sequence; its first step runs at once
//     co_await Seconds{2};
//     for (float time = 0; time < duration; time += co_await NextFrame{}) Fade(time / duration);
//     Hide();
//   }
//
// It knows no clock: whoever advances it tells how much time has passed. Nothing runs before the first
// Advance. Whoever holds a sequence may replace or drop it while it runs: the step in progress still ends,
// since Advance holds the sequence until it returns.
//
// Sequences share nothing: each may run in a thread of its own.
#pragma once

#include <coroutine>
#include <exception>
#include <utility>
#include <vector>

namespace engine {

struct NextFrame {};  // co_await answers how much time has passed
struct Seconds {
  float seconds;
};

// Only the engine has a real clock, and a frame that ends: Component::Run. For a sequence that is advanced by
// hand, or in a Together, these two are a NextFrame, and Seconds of the time that it is told.
struct EndOfFrame {};
struct RealSeconds {
  float seconds;
};

struct Wait {
  enum Kind { GameTime, RealTime, EndOfFrame };
  Kind kind = GameTime;
  double seconds = 0;  // that are left; none: until the next frame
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

  // Tells it how much time has passed since the last advance; when its wait is over, it runs to the next one.
  // True while steps remain; harmless once finished, and on none. Harmless too while a step is in progress,
  // and on a nested sequence, which goes on with the outer one. What the sequence throws comes out here, and
  // ends it.
  bool Advance(float time);

  Wait waitingFor() const;  // after an Advance that answered true

  struct Inner;

 private:
  explicit Steps(Handle handle);

  Handle handle_;
};

// Runs them side by side, and ends with the last of them: co_await Together({Move(a), Move(b)}).
Steps Together(std::vector<Steps> all);

struct Steps::promise_type {
  promise_type() = default;  // else it is an aggregate, and made from the parameters of the sequence

  int holders = 0;
  bool inStep = false;  // in the outermost one
  Handle outer;         // who waits for this one's end
  Handle running;       // in the outermost one: the innermost, where the next step goes on
  Handle outermost;     // where running is kept
  Wait wait;            // in the outermost one, like the next
  float passed = 0;     // since the last step: what the step in progress was told
  std::exception_ptr error;

  Steps get_return_object() { return Steps(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  // At its end a nested sequence hands over to the outer one within the same step.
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

// A nested sequence: it belongs to the outer one from here on, and is part of its steps.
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
