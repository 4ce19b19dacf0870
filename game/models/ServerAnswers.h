// The short answers of the game server.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

// The id that the server gave this installation.
struct Pid final {
  Text pid;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, pid))
};

// Whether it worked.
struct StatusMessage final {
  bool success = false;
  Text message = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, success, Always), (2, message))
};

}  // namespace ProtoModels
