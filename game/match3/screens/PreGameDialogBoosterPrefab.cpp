#include "game/match3/screens/PreGameDialogBoosterPrefab.h"

#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/PlayerInventory.h"
#include "game/match3/rendering/Icons.h"
#include "game/match3/screens/PreGameDialog.h"

namespace QvMatch3 {

void PreGameDialogBoosterPrefab::VisualConfig::Show(ChipType chipType, int64_t owned) const {
  QvUtil::Show(image);
  QvUtil::SetSprite(image, IconOf(*Match3Settings::instance(), chipType, ItemColor::Uncolored));
  QvUtil::ChangeText(label, QvFormat::Fill("x{0}", owned));
  QvUtil::Hide(hideAtStart);
  (owned > 0 ? ownedStyle : notOwnedStyle).Apply();
}

void PreGameDialogBoosterPrefab::Init(const BoosterConfig& booster, PreGameDialog& dialog) {
  config = booster;
  screen = &dialog;
  Refresh();
}

int64_t PreGameDialogBoosterPrefab::ownedCount() const {
  return PlayerInventory::instance()->OwnedCount(config.boosterType);
}

void PreGameDialogBoosterPrefab::Choose(bool isChosen) {
  active = isChosen;
  Refresh();
  if (active && animator) animator->Play("Chosen");
}

void PreGameDialogBoosterPrefab::Refresh() {
  const int64_t owned = ownedCount();
  QvUtil::Hide(widgetsToHide);
  bool hasOwnLook = false;
  for (const NamedSprite& named : namedSprites) {
    if (named.type != config.boosterType) continue;
    named.visualConfig.Show(named.chipTypeUsedForRepresentation, owned);
    hasOwnLook = true;
  }
  if (!hasOwnLook) genericVisualConfig.Show(config.chipType(), owned);
  if (active) activeStyle.Apply();
  QvUtil::SetActive(arrowAnimation, owned > 0 && !active && screen->stage().timesPlayed() > 0);
}

void PreGameDialogBoosterPrefab::ButtonCallback_OnClick() {
  if (screen) screen->OnBoosterClicked(*this);
}

}  // namespace QvMatch3
