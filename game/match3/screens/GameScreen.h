// The screen on which a stage is played. It loads the game scene once, puts the stage's boards there, plays
// one after the other, and tells whoever started the stage how it ended:
//
//   FindScreen<GameScreen>()->Show({.levels = {&level}, .listener = this});
//
// The rules play the stage (StagePlay.h). In each frame this hands them the fingers and what the panels ask
// for, and shows what comes back. All of it is kept, so that a game can be played again: see record().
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
  std::vector<Ref<RectTransform>> visibleObjects;  // while there are boards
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
  std::vector<Ref<RectTransform>> hideAll;  // while the game scene loads
  VisualStyleSet loadingStyle, loadedStyle;
  Ref<InputHandler> inputHandler;  // over all of the screen, and below the panels
  Ref<PowerupPlacementHandler> powerupPlacement;
  Ref<RectTransform> gamePlayAreaContainer;  // what a board may fill
  Ref<RectTransform> exitButton;
  Ref<Object> freeMoves;  // offers moves for a video

  void Show(const StageParams& params);  // the levels live until it returns
  void LoadAhead();                      // so that the first stage is there at once
  const StageParams& initParams() const { return initParams_; }

  // The stage; none before the first, and after its boards were destroyed. Who wants to read it later keeps
  // it.
  std::shared_ptr<RecordedStage> stage() const { return stage_; }
  const GameRecord& record() const { return stage_->record(); }
  const BoardRow& boards() const { return boards_; }

  // What the rules can't tell of it, having neither clock nor purse.
  double SecondsPlayed() const;                       // since each of its boards began, in one sum
  int64_t coinsSpent() const { return coinsSpent_; }  // on more moves

  // The celebration of a win, on its last board. Answers once, with the coins on top of those that the stage
  // is worth: when all has gone off, or the player has seen enough.
  // They are known a while before.
  void StartWinAnimation(int64_t baseStageWonCoins, Callback<int64_t> onCoinsKnown,
                         Callback<int64_t> onComplete);
  void StartWinScreenBoardAnimation() override;
  void SuspendGameSounds() override;

  void HideAll();
  void HideVisibleObjects() override;
  void ShowConfetti();
  void DestroyCreatedObjects();
  Vector2 ScreenWorldSize() const;

  // From the panels and dialogs.
  void Callback_ShowActivatePowerup(PowerupsPanelPowerup& button);
  void OutOfMovesCallback_OnPlayOnOfferYes(OutOfMovesDialog* dialog);
  void OutOfMovesCallback_OnPlayOnOfferNo(OutOfMovesDialog* dialog);
  void OutOfMovesCallback_OnWatchVideo(OutOfMovesDialog* dialog);
  void ButtonCallback_OnExitButtonPressed();
  void ExitGameConfirmDialogCallback_OnExit(bool shouldExit);
  void ButtonCallback_OnWatchVideo();
  void TapToContinueCallback_OnTap();
  void OnBackKey() override;
  void OnClosing(Application::Closing how);  // whoever lets a stage cost something has it asked
  void LeaveForGood();                       // with all of its scene, and no question: the home is not shown
  bool isLeftForGood() const { return isLeftForGood_; }

  void OnRemovedFromNavigationHistory() override;
  void OnEnabled() override { OnScreenChanged(); }  // the window may have changed meanwhile
  void OnFrame() override;
  void OnScreenChanged() override;

  HANDLERS(ButtonCallback_OnExitButtonPressed, ButtonCallback_OnWatchVideo)
  FIELDS(conffettiParticle, background, visibleObjects, gameSceneName, goalsPanel, powerupsPanel, menu,
         shuffleContainer, movesContainer, wellDoneContainer, tapToContinueContainer, levelLabel, levelLabel1,
         tutorialHand, rankedBoostersStartAnimation, hideAll, loadingStyle, loadedStyle, inputHandler,
         powerupPlacement, gamePlayAreaContainer, exitButton, freeMoves)

 private:
  StageParams initParams_;
  std::vector<LevelDefinition> levels_;  // as they are played
  std::shared_ptr<SceneLoading> loading_;
  Ref<Match3GameStarter> starter_;
  Runner loadingGameSceneEnum_;

  std::shared_ptr<RecordedStage> stage_;
  BoardRow boards_;
  Runner runner_;
  Runner shuffleBanner_{*this};
  size_t boostersPlaced_ = 0;
  std::vector<double> boardStarts_;  // when each began, of those that have
  int64_t coinsSpent_ = 0;
  Callback<int64_t> onWinCoinsKnown_, onWinAnimationDone_;
  bool isClosing_ = false;  // the program ends with the stage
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

  // Answers.
  void Leave();
  void AskWhenSeen();
  void EndProgram();
  void TellEnd();
  StageState& state() const { return stage_->stage().state; }
  ShownBoard& BoardInPlay() const {
    return *boards_.boards[static_cast<size_t>(state().currentGameProgressIndex)];
  }
  GameProgress* PlayedBoard() const;  // none once it is over
  void Ask(const PanelRequest& request) { stage_->Ask(request); }
  Callback<int> OnVideoPaid(void (GameScreen::*pay)(Match3Game&));
  void ContinueAfterVideo(Match3Game& game);
  void AddFreeMoves(Match3Game& game);
  void SellPowerup(const PowerupsDB::PowerupDefinition& powerup);
  void OnPlacePowerup(const PowerupPlacementHandler::PlacementCompleteArguments& result);
  void GiveBack(PowerupType type);
};

}  // namespace QvMatch3
