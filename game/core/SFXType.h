// Every sound effect of the game, by number.
#pragma once

enum class SFXType : int {
  ButtonPress,
  CancelPress,
  None,  // an ordinary member: content gives it no clip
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
  CharacterSit,    // the cushion below gives way, at each bounce too
  CharacterLand,   // on the floor, after a hop
  CharacterSpeak,  // once a line, and to a touch
  CarScrew,        // one notch of the screwdriver
  CarNut,          // it is in
  CarLand,         // a piece drops into its place
  CarOpen,
  CarClose,
};
