// Purchases with money survive a conflict, whichever side wins, and are credited only once.
#pragma once

#include "game/models/PlayerModel.h"

namespace Purchases {

using List = ProtoModels::List<ProtoModels::InAppPurchaseDAO>;

// Takes the purchases of the side that lost. Those missing from the player's document are credited again and
// added to its list. Returns whether there were any. Leaves out products that only a newer version of the
// game sells: the device that bought them credits them later.
bool CreditMissing(const List& purchases);

}  // namespace Purchases
