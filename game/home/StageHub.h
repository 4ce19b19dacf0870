// What every home does with a stage: asks for boosters, starts it, takes and gives back lives, pays stars and
// coins, and leads from the celebration back home. It stands beside the home itself (Home.h).
//
// What belongs together is one save: the start (life, boosters, play count) and the end (result, stars, life,
// and the coins as owed). A player who is killed anywhere in between has all of it or none.
#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/PictureSet.h"
#include "game/home/Home.h"

class StageHub : public Component, public QvMatch3::Match3GameListener {
 public:
  void OnCreated() override;

  void LoadLandscape();  // of the current stage, before somebody sees it
  void ShowPregameDialog();
  void StartFirstStage();  // it begins by itself, and costs no life
  void ShowLives();        // the player wants to see them

  // The player is on the way back from a stage: the win screen, or its gifts, are still in front.
  bool isReturning() const { return isReturning_; }

  void OnGameStarted(const QvMatch3::GameStartedParams& params) override;
  void OnGameComplete(const QvMatch3::GameCompleteParams& params) override;

 private:
  std::vector<QvMatch3::BoosterConfig> boughtBoosters_;  // of the stage in play
  bool hasSpentLife_ = false;                            // for it: none while lives are unlimited
  int coinsOfWin_ = 0, starsOfWin_ = 0;                  // of the one that is celebrated
  int64_t coinsBefore_ = 0, starsBefore_ = 0;
  bool isReturning_ = false;
  PictureSet landscape_;  // behind the boards of the next stage: whoever opens it shall not wait for that

  Home& home() const { return *object().Get<Home>(); }

  void StartGame(const QvMatch3::StageParams& chosen);
  void OpenStage(const QvMatch3::StageParams& chosen);
  void ShowOutOfLives(Callback<> onRefilled);
  void OnLifeRefilled();
  void OnDialogClosed() { home().Enter(); }

  void TakeBoosters(int each);  // those that were packed; -1 gives them back
  void GiveLifeBack();
  void OnWon(const QvMatch3::GameCompleteParams& params, QvMatch3::Match3StagesDB::Stage& stage);
  void OnLost(const QvMatch3::GameCompleteParams& params, QvMatch3::Match3StagesDB::Stage& stage);
  void OnBonusKnown(int64_t additionalCoins);
  void OnCelebrated(int64_t additionalCoins);
  void OnWinScreenAnimationMiddle();
  void OnWinScreenClosed();
};
