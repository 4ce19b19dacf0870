// A document that can be read may still hold numbers that no game ever saved: it was damaged, or comes from
// elsewhere. Sums and times would overflow with them. ProtoIO brings each into its bounds as it is loaded, so
// that nobody who reckons with it has to ask. What is only carried along stays as it is.
#pragma once

#include "game/models/AppRateDAO.h"
#include "game/models/Match3Stages.h"
#include "game/models/OwnedItemsDAO.h"
#include "game/models/PlayerModel.h"

namespace ProtoModels {

void KeepWithinBounds(PlayerModel& player);
void KeepWithinBounds(OwnedItemsDAO& inventory);
void KeepWithinBounds(Match3Stages& progress);
void KeepWithinBounds(AppRateDAO& questions);

}  // namespace ProtoModels
