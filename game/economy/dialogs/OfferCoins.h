// What every seller does when coins are short: it leads to where there are more.
#pragma once

void OfferCoins(bool isModal = false);  // above what is seen; else in its place
