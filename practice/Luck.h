#pragma once
// What chance brings to a player.

#include "engine/JsonNode.h"

class Account;
class Random;

// Gives what a box of the table "luck" holds, "all_of" its gifts or "one_of" them, and returns it as a list.
JsonNode OpenBox(Account& account, const JsonNode& box);

// Draws one of the rows by their "weight". None when no row has a weight.
JsonNode DrawByWeight(std::span<const JsonNode> rows, Random& dice);
// Draws one of the "kinds" of a recruit offer, leaving out those below the colour `least`.
JsonNode DrawColour(const JsonNode& recruit, int least, Random& dice);
