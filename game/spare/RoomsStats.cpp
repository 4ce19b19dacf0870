#include "game/spare/RoomsStats.h"

#include "engine/base/Log.h"
#include "game/rooms/scene/RoomsDB.h"

void RoomsStats::CheckStats() {
  action.Start(DoCheckStats());
}

Steps RoomsStats::DoCheckStats() {
  int all = 0;
  for (RoomsDB::Room* room : RoomsDB::instance()->rooms()) {
    co_await RoomsDB::instance()->LoadRoom(*room, std::make_shared<HomePlaces::Loading>());
    if (!room->sceneBehaviour) {
      Log::Error("CANT LOAD ROOM ", room->name);
      continue;
    }
    int stars = 0;
    for (const auto& thing : room->sceneBehaviour->config.objects) stars += thing.sceneObjectInfo.price.cost;
    Log::Info(room->name, ": ", stars);
    all += stars;
  }
  Log::Info("Total: ", all);
}
