#include "engine/steps/Steps.h"

#include <stdexcept>

namespace engine {

Steps::Steps(Handle handle) : handle_(handle) {
  ++handle_.promise().holders;
}

Steps::Steps(const Steps& other) : handle_(other.handle_) {
  if (handle_) ++handle_.promise().holders;
}

Steps::~Steps() {
  if (handle_ && --handle_.promise().holders == 0) handle_.destroy();
}

bool Steps::Advance(float time) {
  if (!handle_ || handle_.done()) return false;
  Steps held = *this;  // the step may drop every other holder

  auto& promise = held.handle_.promise();
  if (promise.outer || promise.inStep) return true;
  if (!promise.running) promise.running = promise.outermost = held.handle_;
  if ((promise.wait.seconds -= time) > 0) return true;
  promise.passed = time;
  promise.inStep = true;
  promise.running.resume();
  promise.inStep = false;
  if (!held.handle_.done()) return true;
  if (promise.error) std::rethrow_exception(std::exchange(promise.error, nullptr));
  return false;
}

Wait Steps::waitingFor() const {
  return handle_ ? handle_.promise().wait : Wait{};
}

std::coroutine_handle<> Steps::Inner::await_suspend(Handle outer) {
  auto& inner = steps.handle_.promise();
  if (inner.outer || inner.inStep)
    throw std::logic_error("a sequence can't await one that is under way elsewhere");
  inner.outer = outer;
  inner.outermost = outer.promise().outermost;
  // The inner sequence may already have run some steps on its own. Then its innermost sequence continues.
  Handle next = inner.running ? inner.running : steps.handle_;
  for (Handle at = next; at != steps.handle_; at = at.promise().outer) {
    at.promise().outermost = inner.outermost;
  }
  auto& outermost = inner.outermost.promise();
  outermost.running = next;
  outermost.wait = inner.wait;
  outermost.passed = 0;
  if (outermost.wait.seconds > 0) return std::noop_coroutine();
  return next;
}

void Steps::Inner::await_resume() {
  if (!steps.handle_) return;
  if (auto error = std::exchange(steps.handle_.promise().error, nullptr)) std::rethrow_exception(error);
}

Steps Together(std::vector<Steps> all) {
  for (float time = 0;; time = co_await NextFrame{}) {
    bool more = false;
    for (Steps& steps : all) more |= steps.Advance(time);
    if (!more) co_return;
  }
}

}  // namespace engine
