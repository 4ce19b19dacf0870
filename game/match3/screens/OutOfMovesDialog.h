// Opens when the player has used the last move before reaching all goals. The player can buy more moves for
// coins, get a few for a video, or give up the stage. The dialog shows the open goals, and passes the answer
// to the callbacks. The caller closes it when the answer is final.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/ComponentPool.h"
#include "game/economy/PriceTables.h"
#include "game/match3/play/MultiLevelGoals.h"
#include "game/match3/screens/RankedBoostersContainer.h"
#include "game/shell/UILayer.h"

namespace QvMatch3 {

// A powerup that is sold together with the moves.
class OutOfMovesDialogPowerup : public Component {
 public:
  struct PowerupContainer {
    ChipType powerupType = ChipType::Bomb;
    Ref<RectTransform> container;
    Ref<Image> image;

    FIELDS(powerupType, container, image)
  };

  std::vector<Ref<RectTransform>> widgetsToHide;
  std::vector<PowerupContainer> powerups;
  Ref<Label> countLabel;

  void Init(ChipType powerupType, int powerupCount);

  FIELDS(widgetsToHide, powerups, countLabel)
};

class OutOfMovesDialog : public Component, public IBackKeyListener {
 public:
  using OutOfMovesDelegate = Callback<OutOfMovesDialog*>;
  using Offer = BuyMovesPricesConfig::OfferConfig;

  std::string playButtonFormat, movesCountFormat;  // of the price, and of the moves
  Ref<Label> buttonLabel, movesCounterLabel, coinsLabel;
  Ref<RectTransform> movesBadge;  // in front of the powerups; all are centred together
  Ref<Label> goalsLabel;
  ComponentPool goalsPool;     // of GoalsPanelGoal
  ComponentPool powerupsPool;  // of OutOfMovesDialogPowerup
  Ref<Object> lifeCost;        // shown if giving up costs a life
  Ref<RankedBoostersContainer> rankedBoosters;
  Ref<Object> watchVideoBtn;
  Ref<RectTransform> panel;
  float videoHeight = 0;  // the panel is this much lower without the video

  void Show(const Offer& offer, Match3Game& game, MultiLevelGoals& goals, bool costsLife,
            OutOfMovesDelegate onYes, OutOfMovesDelegate onNo, OutOfMovesDelegate onWatchVideo);
  void Hide();

  const Offer& offer() const { return offer_; }
  Match3Game* game() const { return game_; }

  void OnBuyClicked();
  void OnNotBuyClicked();
  void OnWatchVideoClicked();
  void OnBackKey() override;

  void OnEnabled() override { Init(); }  // also when a dialog above it has closed

  HANDLERS(OnBuyClicked, OnNotBuyClicked, OnWatchVideoClicked)
  FIELDS(playButtonFormat, movesCountFormat, buttonLabel, movesCounterLabel, coinsLabel, movesBadge,
         goalsLabel, goalsPool, powerupsPool, lifeCost, rankedBoosters, watchVideoBtn, panel, videoHeight)

 private:
  Offer offer_;
  Match3Game* game_ = nullptr;  // game and goals must live while this is open
  MultiLevelGoals* goals_ = nullptr;
  bool costsLife_ = false;
  OutOfMovesDelegate onYes_, onNo_, onWatchVideo_;
  float height_ = 0;  // of the panel, with a video

  void Init();
  void ShowVideo(bool isThere);
};

}  // namespace QvMatch3
