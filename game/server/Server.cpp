#include "game/server/Server.h"

#include "game/server/QvServerConstants.h"
#include "game/server/QvServerMessages.h"

void RegisterServer() {
  Register<QvServerConstants>();
  Register<QvMessageHandlerConfig>();
  Register<QvMessageConfig>();
}
