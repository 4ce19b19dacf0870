#include "game/match3/actions/DoubleDiscoBallAction.h"

#include <cmath>
#include <numbers>

#include "game/match3/actions/ExplosionActions.h"
#include "game/match3/input/DiscoChipAffectors.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

DoubleDiscoBallAction::DoubleDiscoBallAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), settings_(tuning.doubleDiscoBallSettings) {
  for (Chip* ball : params.discoBalls) {
    ball->RemoveFromSlot();  // stays visible until it bursts
    ball->shown.sorting = settings_.sorting;
    starts_.push_back(ball->shown.localPosition - params.slot->localPositionOfCenter());
  }
  Lock& lock = lockContainer.NewLock();
  lock.SuspendAllButArrivals();
  lock.isDestroySuspended = false;  // hits that are on their way still count
  lock.isAboutToBeDestroyed = true;
  game.AddLockToAllSlots(lock);
}

Steps DoubleDiscoBallAction::Run() {
  DoubleDiscoAffector lightning(game, *params.slot, settings_.lightningDuration);
  for (float time = 0; time < settings_.duration; time += co_await NextFrame{}) {
    lightning.Update();
    Whirl(time);
  }
  lightning.Clear();
  Burst();
}

// The balls turn faster and faster. They start from where they were last seen.
void DoubleDiscoBallAction::Whirl(float time) {
  const float done = time / settings_.duration;
  const float risen = InverseLerp(0, settings_.durationToRise, time);
  const float distance = settings_.distance * (1 - done * done * done);
  const float scale = Lerp(1.0f, settings_.scale, done);
  for (size_t i = 0; i < params.discoBalls.size(); ++i) {
    const float angle =
        std::numbers::pi_v<float> * (2 * settings_.turns * done * done + static_cast<float>(i));
    const Vector3 place = Vector3(-std::cos(angle), -std::sin(angle), 0) * distance;
    Shown& shown = params.discoBalls[i]->shown;
    shown.localPosition = params.slot->localPositionOfCenter() + Lerp(starts_[i], place, risen);
    shown.localScale = {scale, scale, 1};
    shown.height = risen;
    shown.brightness = Lerp(1.0f, settings_.brightness, done);
  }
}

void DoubleDiscoBallAction::Burst() {
  for (Chip* ball : params.discoBalls) ball->RemoveFromGame();
  game.ShakeCamera(settings_.cameraShake);
  lockContainer.UnlockAll();
  const int all = std::max(board.size.x, board.size.y) - 1;  // the greatest distance between two cells
  game.Start<ExplosionAction>({.position = params.slot->position,
                               .reach = all,
                               .isHavingCarpet = params.isHavingCarpet,
                               .seenAs = ChipType::DiscoBall});
}

}  // namespace QvMatch3
