// The tuning of the match-3 game: one asset with a record for everything that can be tuned.
// The values come from content. The defaults here are those of a new asset, and don't make a playable board.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "game/core/TutorialHandSettings.h"
#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/ItemColor.h"
#include "game/match3/tuning/AffectorSettings.h"
#include "game/match3/tuning/BlockerSettings.h"
#include "game/match3/tuning/BoardAnimationSettings.h"
#include "game/match3/tuning/BoardSlideSettings.h"
#include "game/match3/tuning/ChipJumpSettings.h"
#include "game/match3/tuning/ChosenAsset.h"
#include "game/match3/tuning/CollectSettings.h"
#include "game/match3/tuning/ConveyorBeltSettings.h"
#include "game/match3/tuning/DestroySettings.h"
#include "game/match3/tuning/DiscoBallSettings.h"
#include "game/match3/tuning/ExplosionSettings.h"
#include "game/match3/tuning/GeneralSettings.h"
#include "game/match3/tuning/GravitySettings.h"
#include "game/match3/tuning/HammerHitSettings.h"
#include "game/match3/tuning/HintSettings.h"
#include "game/match3/tuning/HomeSettings.h"
#include "game/match3/tuning/LightSlotSettings.h"
#include "game/match3/tuning/MagicHatSettings.h"
#include "game/match3/tuning/PipeSettings.h"
#include "game/match3/tuning/PlayerInputSettings.h"
#include "game/match3/tuning/PowerupSettings.h"
#include "game/match3/tuning/RocketSettings.h"
#include "game/match3/tuning/SeekingMissileSettings.h"
#include "game/match3/tuning/StageScreenSettings.h"
#include "game/match3/tuning/SwapSettings.h"
#include "game/match3/tuning/SwipeAffectorSettings.h"
#include "game/match3/tuning/WobbleSettings.h"

namespace QvMatch3 {

// The icon for a type of piece. Pictures and materials are stored by name and loaded when they are first
// drawn, so a board without a display needs none of them.
struct ChipDisplaySettings {
  ChipType chipType = ChipType::Chip;
  ItemColor itemColor = ItemColor::Red;
  std::string displaySprite;

  FIELDS(chipType, itemColor, displaySprite)
};

class Match3Settings : public Asset {
 public:
  // How the pieces of one colour are shown.
  struct ChipChange {
    ItemColor itemColor = ItemColor::Red;
    bool change = false;
    float hue = 0, saturation = 1, brightness = 1;
    std::string textureReplace;
    float scale = 1;
    float boxHue = 0, boxSaturation = 1, boxBrightness = 1;

    FIELDS(itemColor, change, hue, saturation, brightness, textureReplace, scale, boxHue, boxSaturation,
           boxBrightness)
  };

  struct ChipColorSettings {
    std::string name;
    std::vector<ChipChange> chipChanges;
    bool hasBoxes = false;

    FIELDS(name, chipChanges, hasBoxes)

    const ChipChange* GetChipChange(ItemColor itemColor) const;
  };

  struct MonsterColorSettings {
    ItemColor itemColor = ItemColor::Red;
    std::string material;

    FIELDS(itemColor, material)
  };

  int32_t selectedColorSettings = 0;
  std::vector<ChipColorSettings> colorSettings;
  std::vector<MonsterColorSettings> monsterColorSettings;
  std::vector<ChipChange> chipChanges;  // stored, not read
  std::vector<ChipDisplaySettings> chipDisplays;

  int32_t maxPotentialMatchesAtStart = 8;
  float boosterPlaceDelay = 0.25f;
  float exitScrollSpeed = 0.5f;
  GeneralSettings generalSettings;
  std::optional<GravitySettings> gravitySettings;  // content must define it
  PipeSettings pipeSettings;

  DestroyChipActionSettings destroyActionSettings;
  DestroyChipActionSettings destroyActionSettingsRocket;  // for pieces that a rocket hits
  DestroyChipActionGrowSettings destroyActionGrowSettings;
  VanishSettings destroyBoxActionSettings;
  DestroyChipActionExplosionSettings destroyChipActionExplosionSettings;
  ExplosionActionSettings explosionSettings;
  CrossExplosionActionSettings crossExplosionSettings;
  FlyRocketPieceActionSettings flyRocketPieceSettings;
  SwapChipsActionSettings swapChipsActionSettings;
  ShowSwapNotPossibleActionSettings showSwapNotPossibleActionSettings;
  DestroyFromGravityActionSettings destroyFromGravityAction;
  CreatePowerupActionSettings createPowerupActionSettings;
  DiscoBallDestroyActionSettings discoBallDestroyActionSettings;
  DoubleDiscoBallSettings doubleDiscoBallSettings;
  FlyCrossRocketActionSettings flyCrossRocketActionSettings;

  LightSlotSettings lightSlotSettings;
  BasketBlockerSettings basketBlockerSettings;
  ConveyorBeltSettings conveyorBeltSettings;

  CollectGoalSettings collectGoalSettings;
  CollectBurriedElementSettings collectBurriedEelementSettings;
  CollectPointsActionSettings collectPointsActionSettings;
  SeekingMissileActionSettings seekingMissileSettings;
  ComboSeekingMissileActionSettings seekingMissileComboSettings;
  ShowPotentialMatchesSettings showPotentialMatchesSettings;
  SwapToMatchActionSettings swapToMatchActionSettings;

  PlayerInputSettings playerInputSettings;
  MoveFromLineAffectorSettings playerInputMoveFromLineSettings;
  ExplosionAffectorSettings explosionAffectorSettings;
  MoveFromLineAffectorSettings playerInputCrossAffectorSettings;
  DiscoBallAffectorSettings discoBallAffectorSettings;

  ChipJumpSettings chipJumpSettings;
  WobbleSettings chipWobbleSettings;
  ChipJumpSettings powerupJumpSettings;
  ChipJumpSettings horizontalRocketJumpSettings;
  ChipJumpSettings verticalRocketJumpSettings;
  ChipJumpSettings bombJumpSettings;
  ChipJumpSettings discoBallJumpSettings;
  ChipJumpSettings seekingMissleJumpSettings;

  WinScreenBoardOutAnimation winScreenBoardOutAnimation;
  WinScreenBoardInAnimation winScreenInAnimation;

  // At home.
  ConfirmPurchasePanelSettings confirmPurchasePanelSettings;
  DragButtonSettings dragButtonSettings;
  VisualItemAnimationSettings visualItemAnimationSettings;
  StarConsumeSettings starConsumeSettings;
  MoneyPickupAnimationSettings moneyPickupAnimationSettings;

  MagicHatSettings magicHatSettings;
  MagicHatSettings magicHatSettingsBomb;  // both kinds of hat use this one
  MultiLevelAnimationSettings multiLevelAnimationSettings;
  BurriedElementPieceSettings burriedElementPieceSettings;
  GrowingElementPotSettings growingElementPotSettings;
  CarrySettings animateGrowingElementOnChipSettings;
  AnimateCarryPieceSettings animateCarryPieceSettings;
  WinScreenSettings winScreenSettings;

  SwipeAffectorSettings swipeAffectorSettings;
  PowerupAffectorSettings seekingMissleAffectorSettings;  // for bombs, too
  PowerupAffectorSettings powerLineAffectorSettings;
  PowerupAffectorSettings powerCrossAffectorSettings;
  CombineChipAffectorSettings combineChipAffectorSettings;
  PlacePowerupActionSettings placePowerupActionSettings;
  DestroyMatchingIslandBlinkSettings destroyIslandBlinkSettings;  // for a match
  DestroyMatchingIslandBlinkSettings destroyAfterSettings;        // for a powerup that was hit

  TutorialHandSettings tutorialHandSettings;
  TutorialHandSettings tutorialSwipeSettings;  // from cell to cell
  TutorialHandSettings tutorialTouchSettings;  // on one cell

  // Times that the rules need. The animations on the screen are made to fit them.
  HammerHitActionSettings hammerHitSettings;
  BoardAnimationSettings boardAnimationSettings;

  FIELDS(selectedColorSettings, colorSettings, monsterColorSettings, chipChanges, chipDisplays,
         maxPotentialMatchesAtStart, boosterPlaceDelay, exitScrollSpeed, generalSettings, gravitySettings,
         pipeSettings, destroyActionSettings, destroyActionSettingsRocket, destroyActionGrowSettings,
         destroyBoxActionSettings, destroyChipActionExplosionSettings, explosionSettings,
         crossExplosionSettings, flyRocketPieceSettings, swapChipsActionSettings,
         showSwapNotPossibleActionSettings, destroyFromGravityAction, createPowerupActionSettings,
         discoBallDestroyActionSettings, doubleDiscoBallSettings, flyCrossRocketActionSettings,
         lightSlotSettings, basketBlockerSettings, conveyorBeltSettings, collectGoalSettings,
         collectBurriedEelementSettings, collectPointsActionSettings, seekingMissileSettings,
         seekingMissileComboSettings, showPotentialMatchesSettings, swapToMatchActionSettings,
         playerInputSettings, playerInputMoveFromLineSettings, explosionAffectorSettings,
         playerInputCrossAffectorSettings, discoBallAffectorSettings, chipJumpSettings, chipWobbleSettings,
         powerupJumpSettings, horizontalRocketJumpSettings, verticalRocketJumpSettings, bombJumpSettings,
         discoBallJumpSettings, seekingMissleJumpSettings, winScreenBoardOutAnimation, winScreenInAnimation,
         confirmPurchasePanelSettings, dragButtonSettings, visualItemAnimationSettings, starConsumeSettings,
         moneyPickupAnimationSettings, magicHatSettings, magicHatSettingsBomb, multiLevelAnimationSettings,
         burriedElementPieceSettings, animateGrowingElementOnChipSettings, animateCarryPieceSettings,
         growingElementPotSettings, winScreenSettings, swipeAffectorSettings, seekingMissleAffectorSettings,
         powerLineAffectorSettings, powerCrossAffectorSettings, combineChipAffectorSettings,
         placePowerupActionSettings, destroyIslandBlinkSettings, destroyAfterSettings, tutorialHandSettings,
         tutorialSwipeSettings, tutorialTouchSettings, hammerHitSettings, boardAnimationSettings)

  // The tuning in use now. Cheap enough to call for each value.
  static Match3Settings* instance();

  // Lets an experiment choose another asset.
  static void LetChoose(AssetChoice choice);

  // These return null if nothing matches.
  const ChipColorSettings* GetColorSettings() const;
  const ChipChange* GetChipChange(ItemColor itemColor) const;
  const MonsterColorSettings* GeMonsterColorSettings(ItemColor itemColor) const;
  const ChipDisplaySettings* GetChipDisplaySettings(ChipType chipType, ItemColor itemColor) const;

  // Values without which a board can't run: one line for each that is missing.
  std::vector<std::string> MissingValues() const;

  void OnDestroyed() override;
};

}  // namespace QvMatch3
