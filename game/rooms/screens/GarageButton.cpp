#include "game/rooms/screens/GarageButton.h"

#include "game/core/QvUtil.h"
#include "game/home/HomeScreen.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/shell/QvSoundSystem.h"

void GarageButton::OnEnabled() {
  const auto rooms = RoomsDB::instance()->rooms();
  QvUtil::SetActive(button, !rooms.empty() && rooms.front()->isPassed());
  const auto& wallet = QvPlayerSettings::instance()->walletManager();
  const bool isWanted = !HomeIndex::HasEverChanged() || std::ranges::all_of(rooms, &HomePlace::isPassed);
  const bool beckons = isWanted && wallet.CurrencyCount(CurrencyType::diamonds) > 0;
  picture->Play(beckons ? "Beckons" : "Rests");
}

void GarageButton::ButtonCallback_OnClick() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  object().GetAbove<HomeScreen>()->GoTo("AssembleCarScreen");
}
