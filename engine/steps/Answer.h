// An answer that comes some day: from a dialog, a video, a purchase, a request. It is given to whoever takes
// a callback, and waited for in a sequence:
//
//   Answer<bool> yes;
//   dialog.Show("Leave the game?", "Yes", "No", yes);
//   if (co_await yes) Application::Quit();
//   CloseScreen(&dialog);
//
// Either side may be gone first. Once nobody waits any more, the callback reads as none. Once nobody is left
// who could answer (the dialog went with its scene, or was never there), the answer is T{}: no, nothing.
//
// The first answer counts. Both sides live in the same thread.
#pragma once

#include <memory>
#include <optional>
#include <tuple>

#include "engine/base/Callback.h"
#include "engine/steps/Steps.h"

namespace engine {

template <class... T>  // one type, or none where only the moment matters
class Answer {
 public:
  operator Callback<T...>() const {
    auto asked = state_->asked.lock();
    if (!asked) state_->asked = asked = std::make_shared<Asked>();
    auto answer = [state = state_.get(), asked](T... said) {
      if (!state->said) state->said.emplace(std::forward<T>(said)...);
    };
    return {std::weak_ptr(state_), std::move(answer)};
  }

  // For co_await.
  auto Arrival() const { return Arriving{{Wait(state_)}, state_}; }

 private:
  struct Asked {};  // lives as long as somebody may answer
  struct State {
    std::optional<std::tuple<std::decay_t<T>...>> said;
    std::weak_ptr<Asked> asked;
  };
  struct Arriving : Steps::Inner {
    std::shared_ptr<State> state;

    auto await_resume() {
      Inner::await_resume();
      if constexpr (sizeof...(T) > 0)
        return std::get<0>(state->said ? *state->said : std::tuple<std::decay_t<T>...>());
    }
  };

  std::shared_ptr<State> state_ = std::make_shared<State>();

  static Steps Wait(std::shared_ptr<State> state) {
    while (!state->said && !state->asked.expired()) co_await NextFrame{};
  }
};

}  // namespace engine
