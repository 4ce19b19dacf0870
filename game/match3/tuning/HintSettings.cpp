#include "game/match3/tuning/HintSettings.h"

#include <algorithm>

namespace QvMatch3 {

ShowPotentialMatchesSettings::ShowPotentialMatchTimes ShowPotentialMatchesSettings::GetPotentialTimes(
    std::optional<ShowPotentialMatchSetting> setting, bool hasPowerupCombines, int userMovesCount) const {
  auto times = [&](auto& of) -> ShowPotentialMatchTimes {
    if (hasPowerupCombines) return {of.idleTimeBeforePowerupCombine, of.boardIdleTimeBeforePowerupCombine};
    return {of.idleTimeBeforeShowMatch, of.boardIdleTimeBeforeShowMatch};
  };
  auto own = std::ranges::find(showSettingsModifiers, setting, &ShowSettingsModifier::setting);
  if (own == showSettingsModifiers.end()) return times(*this);
  ShowPotentialMatchTimes first = times(*own);
  if (!own->useMaxTime) return first;
  const float grown =
      InverseLerp(0, static_cast<float>(own->userMovesBeforeMaxTime), static_cast<float>(userMovesCount));
  return {Lerp(first.idleTimeBeforeShowMatch, own->idleTimeBeforeShowMatchMax, grown),
          Lerp(first.boardIdleTimeBeforeShowMatch, own->boardIdleTimeBeforeShowMatchMax, grown)};
}

}  // namespace QvMatch3
