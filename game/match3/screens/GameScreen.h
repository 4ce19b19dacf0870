// The screen on which a stage is played. It loads the game scene once, creates the stage's boards there,
// plays one after the other, and tells the listener how the stage ended:
//
//   FindScreen<GameScreen>()->Show({.levels = {&level}, .listener = this});
//
// The rules play the stage (StagePlay.h). In each frame the screen passes them the touches and the requests
// of the panels, and shows what the game reports. All of this is recorded, so that a game can be replayed:
// see record().
#pragma once

#include "engine/app/Application.h"
#include "game/match3/play/RecordedStage.h"
#include "game/match3/screens/BoardRow.h"
#include "game/match3/screens/GameScreenMenu.h"
#include "game/match3/screens/GameTapToContinueContainer.h"
#include "game/match3/screens/GoalsPanel.h"
#include "game/match3/screens/IWonStage.h"
#include "game/match3/screens/Match3GameStarter.h"
#include "game/match3/screens/MovesContainer.h"
#include "game/match3/screens/OutOfMovesDialog.h"
#include "game/match3/screens/PowerupPlacementHandler.h"
#include "game/match3/screens/PowerupsPanel.h"
#include "game/match3/screens/RankedBoostersStartAnimation.h"
#include "game/match3/screens/ShuffleContainer.h"
#include "game/match3/screens/StageParams.h"
#include "game/match3/screens/WellDoneContainer.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/TutorialHandController.h"
#include "game/shell/UILayer.h"

namespace QvMatch3 {

class GameScreen : public Component,
                   public IRemoveFromHistoryEventListener,
                   public IBackKeyListener,
                   public IWonStage {
 public:
  Ref<Object> conffettiParticle;
  Ref<Object> background;
  std::vector<Ref<RectTransform>> visibleObjects;  // shown while there are boards
  std::string gameSceneName;
  Ref<GoalsPanel> goalsPanel;
  Ref<PowerupsPanel> powerupsPanel;
  Ref<GameScreenMenu> menu;
  Ref<ShuffleContainer> shuffleContainer;
  Ref<MovesContainer> movesContainer;
  Ref<WellDoneContainer> wellDoneContainer;
  Ref<GameTapToContinueContainer> tapToContinueContainer;
  Ref<Label> levelLabel, levelLabel1;
  Ref<TutorialHandController> tutorialHand;
  Ref<RankedBoostersStartAnimation> rankedBoostersStartAnimation;
  std::vector<Ref<RectTransform>> hideAll;  // hidden while the game scene loads
  VisualStyleSet loadingStyle, loadedStyle;
  Ref<InputHandler> inputHandler;  // covers the whole screen, below the panels
  Ref<PowerupPlacementHandler> powerupPlacement;
  Ref<RectTransform> gamePlayAreaContainer;  // the area that a board may fill
  Ref<RectTransform> exitButton;
  Ref<Object> freeMoves;  // offers moves for a video

  void Show(const StageParams& params);  // the levels are copied
  void LoadAhead();                      // loads the game scene, so that the first stage opens at once
  const StageParams& initParams() const { return initParams_; }

  // Null before the first stage, and after its boards were destroyed. To read the stage later, keep the
  // pointer.
  std::shared_ptr<RecordedStage> stage() const { return stage_; }
  const GameRecord& record() const { return stage_->record(); }
  const BoardRow& boards() const { return boards_; }

  // Values that the rules don't know, since they have neither a clock nor a wallet.
  double SecondsPlayed() const;  // since the start of each board, added up: a second board counts twice
  int64_t coinsSpent() const { return coinsSpent_; }  // on more moves

  // Celebrates a win on the last board, and returns the number of coins won in addition to baseStageWonCoins.
  // onComplete gets the same number when the celebration has ended or the player has skipped the rest.
  int64_t StartWinAnimation(int64_t baseStageWonCoins, Callback<int64_t> onComplete);
  void StartWinScreenBoardAnimation() override;
  void SuspendGameSounds() override;

  void HideAll();
  void HideVisibleObjects() override;
  void ShowConfetti();
  void DestroyCreatedObjects();
  Vector2 ScreenWorldSize() const;

  // Called by the panels and dialogs.
  void Callback_ShowActivatePowerup(PowerupsPanelPowerup& button);
  void OutOfMovesCallback_OnPlayOnOfferYes(OutOfMovesDialog* dialog);
  void OutOfMovesCallback_OnPlayOnOfferNo(OutOfMovesDialog* dialog);
  void OutOfMovesCallback_OnWatchVideo(OutOfMovesDialog* dialog);
  void ButtonCallback_OnExitButtonPressed();
  void ExitGameConfirmDialogCallback_OnExit(bool shouldExit);
  void ButtonCallback_OnWatchVideo();
  void TapToContinueCallback_OnTap();
  void OnBackKey() override;
  void OnClosing(Application::Closing how);  // for Application::AskBeforeClosing
  void LeaveForGood();                       // without a question, and without showing the home
  bool isLeftForGood() const { return isLeftForGood_; }

  void OnRemovedFromNavigationHistory() override;
  void OnEnabled() override { OnScreenChanged(); }  // the window may have been resized meanwhile
  void OnFrame() override;
  void OnScreenChanged() override;

  HANDLERS(ButtonCallback_OnExitButtonPressed, ButtonCallback_OnWatchVideo)
  FIELDS(conffettiParticle, background, visibleObjects, gameSceneName, goalsPanel, powerupsPanel, menu,
         shuffleContainer, movesContainer, wellDoneContainer, tapToContinueContainer, levelLabel, levelLabel1,
         tutorialHand, rankedBoostersStartAnimation, hideAll, loadingStyle, loadedStyle, inputHandler,
         powerupPlacement, gamePlayAreaContainer, exitButton, freeMoves)

 private:
  StageParams initParams_;
  std::vector<LevelDefinition> levels_;  // copies, with adapted hints
  std::shared_ptr<SceneLoading> loading_;
  Ref<Match3GameStarter> starter_;
  Runner loadingGameSceneEnum_;

  std::shared_ptr<RecordedStage> stage_;
  BoardRow boards_;
  Runner runner_;
  Runner shuffleBanner_{*this};
  size_t boostersPlaced_ = 0;
  std::vector<double> boardStarts_;  // start times of the boards that have begun
  int64_t coinsSpent_ = 0;
  Callback<int64_t> onWinAnimationDone_;
  bool isClosing_ = false;  // leaving the stage also ends the program
  bool isLeftForGood_ = false;

  // The course of a stage.
  void Init();
  Steps DoLoadGameScene();
  void Close();
  bool FindStarter();
  void StartGame();
  void CreateBoards();
  Steps GameRunner(std::shared_ptr<RecordedStage> stage);
  Steps SlideIn();
  Steps SlideTo(float board);
  void ReportStart(StagePlay& stage);
  Steps TellWhyItEnded();

  // Each frame.
  void PlayFrame(std::shared_ptr<RecordedStage> stage);
  void TellOfOwnBanner(const ShownBoard& board, const Match3Game& game);
  void Hear(const ScreenNews& news, Match3Game& game);
  void ShowMovesLeft(int count, const Match3Game& game);
  void SendBoosterUsed();
  void ShowTutorialHand();
  void OfferMoves();
  void CloseOffer();

  // The player's answers.
  void Leave();
  void AskWhenSeen();
  void EndProgram();
  void TellEnd();
  StageState& state() const { return stage_->stage().state; }
  ShownBoard& BoardInPlay() const {
    return *boards_.boards[static_cast<size_t>(state().currentGameProgressIndex)];
  }
  GameProgress* PlayedBoard() const;  // null once it is over
  void Ask(const PanelRequest& request) { stage_->Ask(request); }
  Callback<int> OnVideoPaid(void (GameScreen::*pay)(Match3Game&));
  void ContinueAfterVideo(Match3Game& game);
  void AddFreeMoves(Match3Game& game);
  void SellPowerup(const PowerupsDB::PowerupDefinition& powerup);
  void OnPlacePowerup(const PowerupPlacementHandler::PlacementCompleteArguments& result);
  void GiveBack(PowerupType type);
};

}  // namespace QvMatch3
