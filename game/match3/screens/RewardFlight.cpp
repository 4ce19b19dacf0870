#include "game/match3/screens/RewardFlight.h"

#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

Steps Swell(Ref<CurrencyDisplay> display) {
  constexpr float duration = 0.16f, most = 0.15f;
  for (float time = 0; time < duration;) {
    time += co_await NextFrame{};
    if (!display || !display->currencySymbol) co_return;
    const float share = std::min(1.0f, time / duration);
    display->currencySymbol->SetLocalScale(Vector3(1 + most * 4 * share * (1 - share)));
  }
}

}  // namespace

Steps FlyTo(Ref<Transform> target, Ref<Transform> reward, RewardFlight flight) {
  if (!target || !reward) co_return;
  const Vector3 start = reward->LocalPosition();
  for (float time = 0; time <= flight.duration;) {
    time += co_await NextFrame{};
    if (!target || !reward) co_return;
    const float share = Eased(flight.way, std::min(1.0f, time / flight.duration));
    Vector3 end = reward->object().parent()->transform().ToLocal(target->Position());
    end.z = 0;
    const Vector3 corner(end.x, start.y, 0);
    const Vector3 over = LerpUnclamped((start + end) / 2.0f, corner, flight.bend);
    reward->SetLocalPosition(
        LerpUnclamped(LerpUnclamped(start, over, share), LerpUnclamped(over, end, share), share));
    reward->SetLocalScale(Vector3(LerpUnclamped(1.0f, flight.endScale, share)));
    reward->SetRotation(FromEuler({0, 0, flight.turn * share}));
  }
}

Steps RewardDisplay::Greet() const {
  if (display_) display_->ShowShineParticle();
  return Swell(display_);
}

}  // namespace QvMatch3
