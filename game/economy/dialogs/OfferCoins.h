// Opens the shop, or the free coins if there is no shop. Sellers call this when the player lacks coins.
#pragma once

void OfferCoins(bool isModal = false);  // modal: above the current screen, not in its place
