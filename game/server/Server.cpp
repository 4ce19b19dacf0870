#include "game/server/Server.h"

#include "game/server/QvServerConstants.h"

void RegisterServer() {
  Register<QvServerConstants>();
}
