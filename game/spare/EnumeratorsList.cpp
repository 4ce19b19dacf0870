#include "game/spare/EnumeratorsList.h"

#include "engine/base/Clock.h"

EnumeratorsList& EnumeratorsList::Add(Steps e, float delay, Callback<> onStart, Callback<> interuptionHandler,
                                      bool useScaledTime) {
  if (e || onStart) list.push_back({std::move(e), delay, onStart, interuptionHandler, false, useScaledTime});
  return *this;
}

EnumeratorsList& EnumeratorsList::Clear() {
  list.clear();
  return *this;
}

bool EnumeratorsList::Update() {
  bool more = false;
  for (size_t i = 0; i < list.size(); ++i) {  // a callback may add to the list, or clear it
    if (list[i].delay > 0) {
      list[i].delay -= Clock::FrameTime();
      more = true;
      continue;
    }
    if (list[i].onStart && !std::exchange(list[i].started, true)) list[i].onStart();
    if (i >= list.size()) break;
    more |= list[i].enumerator.Advance(Clock::FrameTime());
  }
  return more;
}
