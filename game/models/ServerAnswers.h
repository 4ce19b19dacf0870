// Short answers of the game server.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

// The server's id for the player's account or installation.
struct Pid final {
  Text pid;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, pid))
};

// Whether a request succeeded.
struct StatusMessage final {
  bool success = false;
  Text message = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, success, Always), (2, message))
};

}  // namespace ProtoModels
