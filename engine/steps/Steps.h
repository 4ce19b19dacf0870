// Work that goes on over several frames, written as one function:
//
//   Steps Greet(std::string name) {       // parameters by value: they outlive the call
//     co_await Show({.message = name});   // another sequence; its first step runs at once
//     co_await Seconds{2};
//     Hide();
//   }
//
// Nothing runs before the first Advance. Whoever holds a sequence may replace or drop it while it runs: the
// step in progress still ends, since Advance holds the sequence until it returns.
#pragma once

#include <coroutine>
#include <exception>
#include <utility>

namespace engine {

// What a sequence waits for. Who advances it by hand takes any of them for "until the next advance"; the
// engine keeps each for the sequences that it runs for components.
struct Wait {
  enum Kind { Frame, EndOfFrame, GameTime, RealTime };
  Kind kind = Frame;
  float seconds = 0;
};

struct NextFrame {};
struct EndOfFrame {};
struct Seconds {
  float seconds;
};
struct RealSeconds {
  float seconds;
};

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

  // Runs to the next wait. True while steps remain; harmless once finished, and on none. Harmless too while a
  // step is in progress, and on a nested sequence, which goes on with the outer one. What the sequence throws
  // comes out here, and ends it.
  bool Advance();

  Wait waitingFor() const;  // after an Advance that answered true

  // Advances what a field holds, and empties the field once it has finished, unless it then holds another.
  static bool AdvanceField(Steps& field) {
    Steps running = field;
    bool more = running.Advance();
    if (!more && field == running) field = nullptr;
    return more;
  }

 private:
  struct Inner;

  explicit Steps(Handle handle);

  Handle handle_;
};

struct Steps::promise_type {
  int holders = 0;
  bool inStep = false;  // in the outermost one
  Handle outer;         // who waits for this one's end
  Handle running;       // in the outermost one: the innermost, where the next step goes on
  Handle outermost;     // where running is kept
  Wait wait;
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

  std::suspend_always await_transform(NextFrame) { return Pause({}); }
  std::suspend_always await_transform(EndOfFrame) { return Pause({Wait::EndOfFrame}); }
  std::suspend_always await_transform(Seconds wait) { return Pause({Wait::GameTime, wait.seconds}); }
  std::suspend_always await_transform(RealSeconds wait) { return Pause({Wait::RealTime, wait.seconds}); }
  Inner await_transform(Steps inner);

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
