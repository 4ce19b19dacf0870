// What was paid for stays, whichever side of a conflict wins, and comes once.
#pragma once

#include "game/models/PlayerModel.h"

namespace Purchases {

using List = ProtoModels::List<ProtoModels::InAppPurchaseDAO>;

// Of the side that lost: what the player's document does not list is credited again, and joins its list.
// Answers whether there was any.
bool CreditMissing(const List& purchases);

}  // namespace Purchases
