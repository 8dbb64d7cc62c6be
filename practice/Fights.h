#pragma once
// A player is in one fight at a time. It is opened with all that its end will need, and is paid once however often it
// is handed in.

#include <functional>
#include <string_view>

#include "engine/JsonNode.h"
#include "practice/Records.h"

class Account;

// Returns the beginning of its record for the client: "ucombat_id" and "create_at".
JsonNode OpenFight(Account& a, std::string_view kind, JsonNode facts);
JsonNode OpenFightOf(Account& a, std::string_view kind);  // Its facts and "id"; none if no such fight is open.
// Calls `pay` with the fight's facts and returns its reply. A repeated request gets the same reply without being paid
// again. Returns `unknown` when there is no such fight.
JsonNode FinishFight(Account& a, std::string_view kind, std::string_view id,
                     const std::function<JsonNode(const JsonNode& facts)>& pay, JsonNode unknown = BadRequest());

// Silver and food that fell during a battle. Only the client has seen them, so its word is believed up to a point.
void GiveCollected(Account& a, const JsonNode& collected, int mostSilver, int mostFood);
