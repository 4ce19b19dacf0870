#include "game/match3/tuning/Match3Settings.h"

#include <algorithm>

#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

Static<ChosenAsset<Match3Settings>> chosen;

template <class T, class Test>
const T* Find(const std::vector<T>& list, Test test) {
  auto found = std::ranges::find_if(list, test);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace

Match3Settings* Match3Settings::instance() {
  return chosen->Get();
}

void Match3Settings::LetChoose(AssetChoice choice) {
  chosen->choice = choice;
}

void Match3Settings::OnDestroyed() {
  chosen->OnDestroyed(this);
}

const Match3Settings::ChipChange* Match3Settings::ChipColorSettings::GetChipChange(
    ItemColor itemColor) const {
  return Find(chipChanges, [&](auto& change) { return change.itemColor == itemColor; });
}

const Match3Settings::ChipColorSettings* Match3Settings::GetColorSettings() const {
  auto index = static_cast<size_t>(selectedColorSettings);  // a negative index becomes far too large
  return index < colorSettings.size() ? &colorSettings[index] : nullptr;
}

const Match3Settings::ChipChange* Match3Settings::GetChipChange(ItemColor itemColor) const {
  auto* colors = GetColorSettings();
  return colors ? colors->GetChipChange(itemColor) : nullptr;
}

const Match3Settings::MonsterColorSettings* Match3Settings::GeMonsterColorSettings(
    ItemColor itemColor) const {
  return Find(monsterColorSettings, [&](auto& monster) { return monster.itemColor == itemColor; });
}

const ChipDisplaySettings* Match3Settings::GetChipDisplaySettings(ChipType chipType,
                                                                  ItemColor itemColor) const {
  const bool isColored = CanFormColorMatches(chipType) || chipType == ChipType::MonsterBlocker;
  return Find(chipDisplays, [&](auto& display) {
    return display.chipType == chipType && (!isColored || display.itemColor == itemColor);
  });
}

std::vector<std::string> Match3Settings::MissingValues() const {
  std::vector<std::string> missing;
  auto need = [&](bool there, std::string_view what) {
    if (!there) missing.emplace_back(what);
  };
  need(gravitySettings && gravitySettings->maxVelocity > 0,
       "gravitySettings/maxVelocity: no piece would fall");
  need(gravitySettings && gravitySettings->gravityRange.max > 0,
       "gravitySettings/gravityRange: no piece would fall");
  need(pipeSettings.maxVelocity > 0, "pipeSettings/maxVelocity: no piece would leave a portal");
  need(bool(pipeSettings.offsetCurve), "pipeSettings/offsetCurve");
  need(flyRocketPieceSettings.speedRange.min > 0, "flyRocketPieceSettings/speedRange: rockets would creep");
  need(flyRocketPieceSettings.timeScale > 0, "flyRocketPieceSettings/timeScale: no rocket would arrive");
  need(seekingMissileSettings.bigRadiusNormalized > 0,
       "seekingMissileSettings/bigRadiusNormalized: no missile would be seen");
  need(playerInputSettings.displaceScale != Vector3(0),
       "playerInputSettings/displaceScale: touched pieces would vanish");
  need(seekingMissleAffectorSettings.outDuration > 0 && powerLineAffectorSettings.outDuration > 0 &&
           powerCrossAffectorSettings.outDuration > 0 && discoBallAffectorSettings.outDuration > 0,
       "outDuration of an affector: lightning would never be seen");
  need(createPowerupActionSettings.chipStartScale > 0,
       "createPowerupActionSettings/chipStartScale: nothing would be seen to fly into a powerup");
  for (const ChipJumpSettings* jump :
       {&chipJumpSettings, &powerupJumpSettings, &horizontalRocketJumpSettings, &verticalRocketJumpSettings,
        &bombJumpSettings, &discoBallJumpSettings, &seekingMissleJumpSettings})
    need(jump->scale != Vector3(0), "scale of a jump: a piece that hops would vanish");
  need(hammerHitSettings.duration > 0, "hammerHitSettings/duration: no hammer would be seen");
  need(bool(conveyorBeltSettings.travelCurve), "conveyorBeltSettings/travelCurve");
  need(bool(conveyorBeltSettings.pipeTravelCurve), "conveyorBeltSettings/pipeTravelCurve");
  if (conveyorBeltSettings.shouldJump) {
    need(bool(conveyorBeltSettings.jumpUpCurve), "conveyorBeltSettings/jumpUpCurve");
    need(bool(conveyorBeltSettings.jumpDistanceCurve), "conveyorBeltSettings/jumpDistanceCurve");
  }
  need(winScreenBoardOutAnimation.offset != Vector3(0),
       "winScreenBoardOutAnimation/offset: a board that was won would stay");
  need(moneyPickupAnimationSettings.numberOfStars > 0,
       "moneyPickupAnimationSettings/numberOfStars: a win would pay no star");
  need(multiLevelAnimationSettings.durationPerScreen > 0,
       "multiLevelAnimationSettings/durationPerScreen: boards would jump into place");
  for (const TutorialHandSettings* hand :
       {&tutorialHandSettings, &tutorialSwipeSettings, &tutorialTouchSettings})
    need(hand->scaleInCurve && hand->moveCurve, "scaleInCurve and moveCurve of a tutorial hand");
  need(bool(magicHatSettingsBomb.positionCurve), "magicHatSettingsBomb/positionCurve");
  need(bool(magicHatSettingsBomb.scaleCurve), "magicHatSettingsBomb/scaleCurve");
  return missing;
}

}  // namespace QvMatch3
