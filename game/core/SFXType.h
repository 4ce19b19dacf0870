// Every sound effect of the game, by number.
#pragma once

enum class SFXType : int {
  ButtonPress,
  CancelPress,
  None,  // a normal value for which content has no clip
  ButtonFail,
  FlyIn,
  ButtonConfirm,
  Flip,
  PurchaseSuccess,
  GiftPresented,
  GiftOpen,
  ChipSwap,
  ChipTap,
  CollectGoal,
  GoalsComplete,
  FlyRocket,
  CollectGoalStart,
  CreatePowerup,
  BombExplode,
  PlainMatch,
  SeekingMissleTakeOff,
  DiscoBallElectricity,
  DiscoBallExplode,
  CoinCollect,
  CoinCollectStart,
  BreakColorSlate,
  BreakBox,
  FlyCrossRocketAction,
  BreakChain,
  BreakIce,
  GingerbreadManRescue,
  SeekingMissleLand,
  HammerHit,
  PowerHammerHit,
  HammerStart,
  GrowingElementFinish,
  GrowingElementGrowFlower,
  CollectMoreMoves,
  CollectMoreMovesStart,
  RockBreak,
  ChocolateBreak,
  SnowDestroy,
  SnowCreate,
  BunnyOutOfHat,
  WinScreenStart,
  WinScreenReceieveAnimationStart,
  RecieveStar,
  RecieveCoin,
  YouWinAnimation,
  CharacterStep,
  CharacterSit,    // the cushion gives way, also at each bounce
  CharacterLand,   // on the floor, after a hop
  CharacterSpeak,  // once per line of speech, and when she is touched
  CarScrew,        // one notch of the screwdriver
  CarNut,          // the screw is in
  CarLand,         // a part drops into place
  CarOpen,
  CarClose,
};
