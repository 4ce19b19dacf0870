// The player's settings: sounds, the publisher's pages and codes, and the page for ratings. Unavailable
// entries are hidden. Many quick taps on a certain spot of the screen mark the player as a tester.
#pragma once

#include "engine/scene/RectTransform.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"
#include "game/server/sync/Account.h"

class InGameSettingsScreen : public Component {
 public:
  Ref<Image> testerImage;  // visible to testers
  int tries = 10;          // one more quick tap than this marks a tester
  float waitSeconds = 1;   // the longest pause between two quick taps
  Ref<Object> help, privacy, excode, rate;
  Ref<Label> noShopLabel;  // says why there is no shop
  Ref<Object> signIn;
  Ref<Label> playerLabel;  // the signed-in account

  // The entries from top to bottom. Hidden ones take up no room, and the panel ends below the last visible
  // one.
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
  int clicks = 0;  // consecutive quick taps
  bool isCodeAskedFor = false;
  Account player_;  // the account that playerLabel shows

  void Init();
  void ShowPlayer();
  void PlaceColumn();
};
