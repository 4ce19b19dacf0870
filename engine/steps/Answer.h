// An answer that arrives later: from a dialog, a video, a purchase or a request. Pass it wherever a callback
// is expected, then await it in a sequence:
//
//   Answer<bool> yes;
//   dialog.Show("Leave the game?", "Yes", "No", yes);
//   if (co_await yes) Application::Quit();
//   CloseScreen(&dialog);
//
// Either side may be destroyed first. Once nothing awaits the answer any more, its callback reads as null.
// Once every copy of the callback is gone (the dialog was destroyed with its scene, or never existed), the
// answer is T{}: "no", or an empty value.
//
// Only the first answer counts. Both sides must run in the same thread.
#pragma once

#include <memory>
#include <optional>
#include <tuple>

#include "engine/base/Callback.h"
#include "engine/steps/Steps.h"

namespace engine {

template <class... T>  // one type, or no type if only the moment of the answer matters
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
  struct Asked {};  // lives as long as a copy of the callback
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
