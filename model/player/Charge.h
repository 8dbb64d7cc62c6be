#pragma once

#include "engine/JsonNode.h"
#include "model/items/GiftItemType.h"

// Takes a price in gold, silver, food or hearts off the player. If the reply, or a push just before it, has named the
// new total of that currency, the model has it already, and nothing is taken.
void Charge(const JsonNode& reply, GiftItemType currency, int price);
// The same for pieces of a hero or a treasure.
void SpendPieces(const JsonNode& reply, GiftItemType kind, int id, int number);
// The same for other things of the bag: a card, a ticket.
void SpendItems(const JsonNode& reply, int id, int number);
