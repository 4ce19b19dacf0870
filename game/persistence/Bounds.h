// A readable document may still contain numbers that no game ever saved, because it was damaged or comes from
// elsewhere. Sums and times would overflow with them. ProtoIO calls these functions after loading, so that
// code which calculates with the numbers needn't check them. Fields that the game only carries along are left
// alone.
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
