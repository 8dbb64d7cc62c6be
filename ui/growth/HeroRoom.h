#pragma once

// Asks whether to buy ten more places for heroes, and buys them. With `offersGold`, a player who can't pay is led to
// the purchase of gold.
void OfferHeroRoom(bool offersGold = false);
