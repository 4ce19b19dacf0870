// The player's settings: sounds, the publisher's pages and codes, the page for ratings. What there is not is
// not shown. A spot on the screen marks who tests the game, after many quick taps.
#pragma once

#include "engine/scene/RectTransform.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"
#include "game/server/sync/Account.h"

class InGameSettingsScreen : public Component {
 public:
  Ref<Image> testerImage;  // seen by testers
  int tries = 10;          // one more tap does it,
  float waitSeconds = 1;   // with no more than this between two
  Ref<Object> help, privacy, excode, rate;
  Ref<Label> noShopLabel;  // says why there is none
  Ref<Object> signIn;
  Ref<Label> playerLabel;  // who is signed in

  // What stands below each other, as far as it is shown. The panel ends below the last.
  std::vector<Ref<RectTransform>> column;
  Ref<RectTransform> panel;
  float columnTop = 0, columnGap = 0, columnBottom = 0;

  void OnEnabled() override;
  void OnFrame() override;

  void OnHelp();
  void OnPrivacy();
  void OnExcode();
  void ButtonCallback_OnRate();
  void ButtonCallback_OnTesterClick();
  void ButtonCallback_OnExit();

  HANDLERS(OnHelp, OnPrivacy, OnExcode, ButtonCallback_OnRate, ButtonCallback_OnTesterClick,
           ButtonCallback_OnExit)
  FIELDS(testerImage, tries, waitSeconds, help, privacy, excode, rate, noShopLabel, signIn, playerLabel,
         column, panel, columnTop, columnGap, columnBottom)

 private:
  double lastClickTime = 0;
  int clicks = 0;  // quick ones, one after the other
  bool isCodeAskedFor = false;
  Account player_;  // who is shown as signed in

  void Init();
  void ShowPlayer();
  void PlaceColumn();
};
