// Lists all rooms by name, including locked ones. It is meant for the rooms' authors.
#pragma once

#include "engine/ui/Label.h"
#include "game/core/ComponentPool.h"
#include "game/rooms/scene/RoomsDB.h"

class SelectRoomScreen;

class SelectRoomScreenButton : public Component {
 public:
  Ref<Label> roomNameLabel;

  void Init(const RoomsDB::Room& shown, SelectRoomScreen& owner);
  void ButtonCallback_OnClick();

  HANDLERS(ButtonCallback_OnClick)
  FIELDS(roomNameLabel)

 private:
  const RoomsDB::Room* room = nullptr;
  Ref<SelectRoomScreen> roomScreen;
};

class SelectRoomScreen : public Component {
 public:
  ComponentPool buttonsPool;

  void SelectRoomScreenButtonCallback_OnRoomSelected(const RoomsDB::Room& room);

  void OnEnabled() override;

  FIELDS(buttonsPool)
};
