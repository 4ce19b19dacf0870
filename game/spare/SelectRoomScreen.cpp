#include "game/spare/SelectRoomScreen.h"

#include "engine/base/Log.h"
#include "game/core/QvUtil.h"
#include "game/shell/NavigationManager.h"

void SelectRoomScreenButton::Init(const RoomsDB::Room& shown, SelectRoomScreen& owner) {
  room = &shown;
  roomScreen = &owner;
  QvUtil::ChangeText(roomNameLabel, shown.name);
}

void SelectRoomScreenButton::ButtonCallback_OnClick() {
  roomScreen->SelectRoomScreenButtonCallback_OnRoomSelected(*room);
}

void SelectRoomScreen::OnEnabled() {
  buttonsPool.Clear();
  for (const RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    if (auto* button = buttonsPool.Next<SelectRoomScreenButton>(true)) button->Init(*room, *this);
  }
  buttonsPool.HideNotUsed();
}

void SelectRoomScreen::SelectRoomScreenButtonCallback_OnRoomSelected(const RoomsDB::Room& room) {
  const int index = RoomsDB::instance()->IndexOf(&room);
  Log::Info("ROOM INDEX ", index);
  RoomsBackend::instance()->SetSelectedRoomIndex(index);
  CloseScreen(this);
}
