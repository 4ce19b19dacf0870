// What every seller does when coins are short: it leads to where there are more.
#pragma once

void OfferCoins();
