#include "game/spare/AndroidBackButtonHandler.h"

#include "engine/ui/BackKey.h"
#include "game/core/Ticks.h"
#include "game/sdk/SdkProxyController.h"
#include "game/shell/Toast.h"

namespace Orvane::Utils {
namespace {

constexpr int64_t startOf1970 = 621'355'968'000'000'000;  // in the clock's ticks
constexpr double twice = 3000;                            // maximum milliseconds between the two presses

}  // namespace

double AndroidBackButtonHandler::GetCurrentTimeInMills() {
  return static_cast<double>(Clock::LocalTicks() - startOf1970) / (Ticks::perSecond / 1000);
}

void AndroidBackButtonHandler::OnFrame() {
  if (!BackKey::WentUp()) return;
  const double now = GetCurrentTimeInMills();
  if (now - lastTime < twice) {
    if (auto* publisher = SdkProxyController::Instance()) publisher->Exit({}, {});
    return;
  }
  Toast::ShowMessage("再按一次退出");
  lastTime = now;
}

}  // namespace Orvane::Utils
