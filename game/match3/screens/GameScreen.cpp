// The course of a stage on the screen. GameScreenAnswers.cpp handles the player's requests and answers.
#include "game/match3/screens/GameScreen.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/steps/Answer.h"
#include "game/core/AuthoringTool.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/core/Ticks.h"
#include "game/economy/dialogs/BuyPowerupDialog.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/rendering/BoardFingers.h"
#include "game/match3/screens/AdaptiveHints.h"
#include "game/match3/screens/AuthorsKey.h"
#include "game/match3/screens/Landscape.h"
#include "game/match3/screens/ScreenEvents.h"
#include "game/match3/tuning/TuningToPlay.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/SavedTogether.h"
#include "game/shell/QvSoundSystem.h"
#include "game/shell/TextDialog.h"

namespace QvMatch3 {

using Orvane::Utils::Localization;

namespace {

std::string Now() {  // on the player's clock, for the log
  return QvFormat::FormatMoment(Clock::LocalTicks());
}

}  // namespace

// The start.

void GameScreen::Show(const StageParams& params) {
  std::vector<LevelDefinition> levels;
  for (const LevelDefinition* level : params.levels) {
    if (!level) continue;
    levels.push_back(level->Clone());
    if (!params.stage) continue;
    SlowHintsWhereHard(levels.back(), *params.stage);
    if (AreHintsAdapted()) AdaptHints(levels.back(), *params.stage);
  }
  if (levels.empty()) return Log::Error("a stage without a level can't be played");
  initParams_ = params;
  initParams_.levels.clear();
  levels_ = std::move(levels);
  QvSoundSystem::Play(QvSoundSystem::MusicType::GameMusic);

  if (!IsTopScreen(this)) {  // it already is when one stage follows another
    CloseScreen(this, false);
    OpenScreen(this);
  }
  Init();
}

void GameScreen::Init() {
  HideAll();
  loadingGameSceneEnum_.Stop();
  for (Label* label : {levelLabel.get(), levelLabel1.get()})
    QvUtil::ChangeText(label, initParams_.levelIndex + 1);
  QvUtil::SetActive(background, !initParams_.disableBackground);
  ShowLandscape(initParams_.stage, background);
  if (FindStarter()) return StartGame();
  QvUtil::Hide(hideAll);
  loadingStyle.Apply();
  loadingGameSceneEnum_.Start(DoLoadGameScene());
}

void GameScreen::LoadAhead() {
  if (!loading_ || loading_->failed()) loading_ = World::LoadInBackground(gameSceneName, World::Load::Beside);
}

// The scene stays loaded from then on. If it can't be loaded, the screen closes, but not within the call that
// opens it.
Steps GameScreen::DoLoadGameScene() {
  co_await NextFrame{};
  Log::Info("start load ", Now());
  LoadAhead();
  while (!loading_->done() && !loading_->failed()) co_await NextFrame{};
  Log::Info("end load ", Now());
  if (!FindStarter()) {
    Log::Error("no stage can be played: the scene \"", gameSceneName, "\" has no Match3GameStarter");
    co_return Close();
  }
  QvUtil::Hide(hideAll);
  loadedStyle.Apply();
  StartGame();
  Log::Info("end start ", Now());
}

void GameScreen::Close() {
  CloseScreen(this);
}

bool GameScreen::FindStarter() {
  for (Scene* scene : World::Scenes()) {
    if (scene->name != gameSceneName) continue;
    for (Object* top : scene->objects()) {
      if (!starter_) starter_ = top->Get<Match3GameStarter>();
    }
  }
  return starter_;
}

void GameScreen::StartGame() {
  if (Application::quitting()) return;  // the stage would cost a life that is never given back
  Log::Info("star game ", Now());
  DestroyCreatedObjects();
  const Match3Settings* tuning = TuningToPlay();
  if (!tuning) return Close();  // the log says what is missing
  Match3GameParams params = initParams_.game;
  params.startsWhenAsked = true;
  params.isAuthorPlaying = AuthoringTool::isOpen();
  params.activeBoosters.clear();
  for (const BoosterConfig& booster : initParams_.activeBoosters)
    params.activeBoosters.push_back(booster.chipType());
  if (!std::exchange(params.setRandomSeed, true)) params.randomSeed = Random::Game().Range(1, 1 << 30);
  stage_ = std::make_shared<RecordedStage>(GameRecord(*tuning, levels_, params));
  boostersPlaced_ = 0;
  boardStarts_.clear();
  coinsSpent_ = 0;

  QvUtil::Hide(conffettiParticle);
  tutorialHand->Hide();
  QvUtil::Hide(rankedBoostersStartAnimation);
  QvUtil::Show(exitButton);
  CreateBoards();
  HideAll();
  goalsPanel->Init(state());
  powerupsPanel->Init(this);
  runner_.Start(GameRunner(stage_));
}

void GameScreen::CreateBoards() {
  using Difficulty = DifficultyChanger::Difficulty;
  for (auto& game : stage_->stage().games()) {
    ShownBoard* board = starter_->CreateGame();
    board->view->placeOfTarget = [this](const Shown& shown) { return goalsPanel->PlaceOfTarget(shown); };
    board->Init(*game, initParams_.stage ? initParams_.stage->difficulty() : Difficulty::Normal);
    boards_.boards.push_back(board);
  }
  HideVisibleObjects();  // so that each starts in its first state when it is shown
  QvUtil::SetActive(visibleObjects, true);
  OnScreenChanged();
}

void GameScreen::OnScreenChanged() {
  if (!stage_ || !starter_) return;
  boards_.Fit(*starter_->parent, *gamePlayAreaContainer, ScreenWorldSize().x, state());
  if (tutorialHand->object().active()) ShowTutorialHand();
}

Vector2 GameScreen::ScreenWorldSize() const {
  return QvUtil::uiUtil.GetWorldDimensions(*object().rect());
}

// Plays the boards one after the other. It holds the stage until the end has been reported, because the
// listener may destroy the stage or start the next one.

Steps GameScreen::GameRunner(std::shared_ptr<RecordedStage> stage) {
  const std::vector<GameProgress>& boards = stage->stage().state.gameProgressList;
  const GameProgress* board = nullptr;
  ReportStart(stage->stage());
  for (size_t i = 0; i < boards.size(); ++i) {
    if (boards.size() > 1) co_await (i == 0 ? SlideIn() : SlideTo(static_cast<float>(i)));
    BuyPowerupDialog::Hide();
    board = &boards[i];
    if (!board->isDone) stage->Ask({.kind = PanelRequest::Kind::StartBoard});
    boardStarts_.push_back(Clock::RealTime());
    while (!board->isDone) co_await NextFrame{};
    if (!board->completeParams->isWin) break;
  }
  QvUtil::Hide(exitButton);
  QvUtil::Hide(freeMoves);
  BuyPowerupDialog::Hide();
  const bool isPersonPlaying = !initParams_.game.isAIPlayer;
  if (stage->stage().state.isGivenUp && isPersonPlaying) co_await TellWhyItEnded();
  if (initParams_.listener) initParams_.listener->OnGameComplete(*board->completeParams);
}

void GameScreen::ReportStart(StagePlay& stage) {
  if (!initParams_.listener) return;
  const SavedTogether start;  // the costs and the play count
  const MinorNews nothingWonYet;
  const GameStartedParams started{&stage.state, &stage.game()};
  initParams_.listener->OnGameStarted(started);
  if (initParams_.stage) initParams_.stage->OnGameStarted(started);
}

double GameScreen::SecondsPlayed() const {
  double sum = 0;
  for (double start : boardStarts_) sum += Clock::RealTime() - start;
  return sum;
}

Steps GameScreen::TellWhyItEnded() {
  auto* dialog = Registered<TextDialog>();
  if (!dialog) co_return;
  Answer<> read;
  dialog->ShowOk({.message = "No move is left on this board. It costs you no life."}, read);
  co_await read;
}

// Slides past all boards, from the last to the first.
Steps GameScreen::SlideIn() {
  const MultiLevelAnimationSettings settings = stage_->stage().game().tuning.multiLevelAnimationSettings;
  const auto count = static_cast<float>(boards_.boards.size());
  boards_.MoveTo(count - 1);
  float time = 0;
  while (time <= settings.initialDelay) time += co_await NextFrame{};
  time -= settings.initialDelay;
  const float duration = settings.durationPerScreen * count;
  for (;; time += co_await NextFrame{}) {
    const float share = duration > 0 ? Clamp01(time / duration) : 1;
    boards_.MoveTo((count - 1) * (1 - Eased(settings.moveAnimationCurve, share)));
    if (time > duration) co_return;
  }
}

// Waits first, so that the burst of the last goal is seen: it belongs to the board that slides away.
Steps GameScreen::SlideTo(float board) {
  co_await Seconds{stage_->stage().game().tuning.multiLevelAnimationSettings.initialDelay};
  for (float time = 0;; time += co_await NextFrame{}) {
    boards_.MoveTo(board - 1 + Clamp01(time));
    if (time > 1) co_return;
  }
}

// Each frame. The runner advances first, so that what it asks for is played in the same frame.

void GameScreen::OnFrame() {
  runner_.Advance(Clock::FrameTime());
  loadingGameSceneEnum_.Advance(Clock::FrameTime());
  if (stage_) PlayFrame(stage_);
}

void GameScreen::PlayFrame(std::shared_ptr<RecordedStage> stage) {
  Match3Game& game = stage->stage().game();
  ShownBoard& board = BoardInPlay();
  FollowAuthorsKey(*stage);
  TellOfOwnBanner(board, game);
  const GameFrame& frame = stage->OnFrame(
      Clock::FrameTime(), powerupPlacement->isActive() ? Fingers{} : FingersOn(*board.view, *inputHandler));
  board.OnPlayed(frame.fingers);
  goalsPanel->UpdateMovesCount();
  goalsPanel->UpdateScore();
  if (stage->stage().outcome() == GameEndNews::Won) goalsPanel->SetCoinsCount(game.board.currentCoins);
  for (const GameNews& news : game.news) {
    if (auto* screen = std::get_if<ScreenNews>(&news)) Hear(*screen, game);
    auto* end = std::get_if<GameEndNews>(&news);
    if (!end) continue;
    powerupPlacement->Hide();  // the player keeps a powerup that is still being aimed
    if (end->outcome == GameEndNews::OutOfMoves) OfferMoves();
  }
  if (onWinAnimationDone_ && game.isWinAnimationDone())
    std::exchange(onWinAnimationDone_, {})(game.additionalCoins());
}

void GameScreen::TellOfOwnBanner(const ShownBoard& board, const Match3Game& game) {
  if (board.isWellDoneShown && !game.isWellDoneShown) Ask({.kind = PanelRequest::Kind::WellDoneShown});
  if (board.isWellDoneShownDone && !game.isWellDoneShownDone)
    Ask({.kind = PanelRequest::Kind::WellDoneShownDone});
}

void GameScreen::Hear(const ScreenNews& news, Match3Game& game) {
  switch (news.kind) {
    case ScreenNews::MovesLeft:
      return ShowMovesLeft(news.count, game);
    case ScreenNews::ShuffleBannerShown:
    case ScreenNews::ShuffleBannerHidden:
      return shuffleBanner_.Start(news.kind == ScreenNews::ShuffleBannerShown ? shuffleContainer->DoShow()
                                                                              : shuffleContainer->DoHide());
    case ScreenNews::WellDoneShown:
      QvUtil::Hide(powerupsPanel);
      QvUtil::Hide(menu);
      QvUtil::Hide(freeMoves);
      goalsPanel->ShowCoins();
      wellDoneContainer->Show({});
      return ShowConfetti();
    case ScreenNews::TapToContinueShown:
      return tapToContinueContainer->Show({this, &GameScreen::TapToContinueCallback_OnTap});
    case ScreenNews::TapToContinueHidden:
      return tapToContinueContainer->Hide();
    case ScreenNews::GiftBoostersShown:
      return rankedBoostersStartAnimation->Show(news.count);
    case ScreenNews::BoosterPlaced:
      return SendBoosterUsed();
    case ScreenNews::PointAtPowerups:
      return powerupsPanel->ShowArrowsOnAvailablePowerups();
    case ScreenNews::PowerupsRefreshed:
      return powerupsPanel->ReinitPowerups();
    case ScreenNews::HammerKept:
      return GiveBack(PowerupType::Hammer);
    case ScreenNews::PowerHammerKept:
      return GiveBack(PowerupType::PowerHammer);
    case ScreenNews::TutorialShown:
      return ShowTutorialHand();
    case ScreenNews::TutorialHidden:
      return tutorialHand->FadeOut();
    case ScreenNews::GoalCollected:
    case ScreenNews::GoalCompleted:
      return goalsPanel->Hear(news, *BoardInPlay().particles);
  }
}

void GameScreen::ShowMovesLeft(int count, const Match3Game& game) {
  if (count == 1) return movesContainer->Show(Localization::GetTranslation("Last Move"));
  movesContainer->Show(QvFormat::Fill(Localization::GetTranslation("{0} Moves"), count));
  QvUtil::SetActive(freeMoves, !game.isWatchVideoForFreeMoves);
}

void GameScreen::SendBoosterUsed() {
  Analytics::BoosterUsedEvent event;
  event.stageState = &state();
  event.booster = initParams_.activeBoosters[boostersPlaced_++];
  event.Send();
}

void GameScreen::ShowTutorialHand() {
  const Match3Game& game = stage_->stage().game();
  if (!game.tutorialAction) return;
  const LevelDefinition::TutorialMatch& match = *game.tutorialAction->params.match;
  auto placeOf = [&](IntVector2 cell) {
    return tutorialHand->object().parent()->transform().ToLocal(
        BoardInPlay().view->ToWorld(game.LocalPositionOfCenter(cell)));
  };
  const bool isTap = match.slotToSwipe == match.exchangeSlot;
  tutorialHand->Show(
      {.startLocalPosition = placeOf(match.slotToSwipe),
       .endLocalPosition = placeOf(match.exchangeSlot),
       .repeat = true,
       .settings = isTap ? game.tuning.tutorialTouchSettings : game.tuning.tutorialSwipeSettings});
}

// Showing and hiding.

void GameScreen::HideAll() {
  QvUtil::Hide(shuffleContainer);
  QvUtil::Hide(movesContainer);
  QvUtil::Hide(freeMoves);
  wellDoneContainer->Hide();
  QvUtil::Hide(tapToContinueContainer);
  powerupPlacement->Hide();
  shuffleContainer->Reset();
}

void GameScreen::HideVisibleObjects() {
  QvUtil::Hide(visibleObjects);
}

void GameScreen::ShowConfetti() {
  QvUtil::Show(conffettiParticle);
}

void GameScreen::DestroyCreatedObjects() {
  CloseOffer();  // its dialog refers to the board
  if (starter_) starter_->DestroyCreatedObjects();
  boards_ = {};
  runner_.Stop();
  shuffleBanner_.Stop();
  onWinAnimationDone_ = {};
  stage_.reset();
}

void GameScreen::OnRemovedFromNavigationHistory() {
  loadingGameSceneEnum_.Stop();
  DestroyCreatedObjects();
}

}  // namespace QvMatch3
