// What every home does with a stage: asks for boosters, starts it, takes and gives back lives, pays stars and
// coins, and leads from the celebration back home. It is a component of the same object as the home itself
// (Home.h).
//
// The start of a stage (life, boosters, play count) is one save, and so is its end (result, stars, life, owed
// coins). So if the program is killed, each of them is saved as a whole or not at all.
#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/PictureSet.h"
#include "game/home/Home.h"

class StageHub : public Component, public QvMatch3::Match3GameListener {
 public:
  void OnCreated() override;

  void LoadLandscape();  // preloads that of the current stage
  void ShowPregameDialog();
  void StartFirstStage();  // starts without a tap, and costs no life
  void ShowLives();        // opens the lives dialog; no stage follows

  // The player is on the way back from a stage, and the game screen or the win screen is still in front.
  bool isReturning() const { return isReturning_; }

  void OnGameStarted(const QvMatch3::GameStartedParams& params) override;
  void OnGameComplete(const QvMatch3::GameCompleteParams& params) override;

 private:
  std::vector<QvMatch3::BoosterConfig> boughtBoosters_;  // of the stage in play
  bool hasSpentLife_ = false;                            // for this stage; false while lives are unlimited
  int timesPlayedBefore_ = 0;                            // the stage's count before this start
  int coinsOfWin_ = 0, starsOfWin_ = 0;                  // of the win that is being celebrated
  int64_t coinsBefore_ = 0, starsBefore_ = 0;
  bool isReturning_ = false;
  PictureSet landscape_;  // behind the boards of the next stage; preloaded so that the stage opens at once

  Home& home() const { return *object().Get<Home>(); }

  void StartGame(const QvMatch3::StageParams& chosen);
  void OpenStage(const QvMatch3::StageParams& chosen);
  void ShowOutOfLives(Callback<> onRefilled);
  void OnLifeRefilled();
  void OnDialogClosed() { home().Enter(); }

  void TakeBoosters(int each);  // this many of each that was taken along; -1 gives them back
  void GiveLifeBack();
  void OnWon(const QvMatch3::GameCompleteParams& params, QvMatch3::Match3StagesDB::Stage& stage);
  void OnLost(const QvMatch3::GameCompleteParams& params, QvMatch3::Match3StagesDB::Stage& stage);
  void OnCelebrated(int64_t additionalCoins);
  void OnWinScreenAnimationMiddle();
  void OnWinScreenClosed();
};
