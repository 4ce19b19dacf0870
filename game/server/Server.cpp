#include "game/server/Server.h"

#include "game/core/Spare.h"
#include "game/server/QvServerConstants.h"
#include "game/server/QvServerMessages.h"
#include "game/server/ServerTools.h"

void RegisterServer() {
  Register<QvServerConstants>();
  Register<QvMessageHandlerConfig>();
  Register<QvMessageConfig>();

  RegisterSpare<QvLeaderboardsPopulation>();
  RegisterSpare<PlayerPositionRequestTest>();
}
