#pragma once
// Offers for the points of a feature, which the shop's routes list and sell. A feature names its own in its file:
//   const PointExchange fame(27, "arena", [](Account& a) { return a.Part("arena"); }, "fame");

#include "engine/JsonNode.h"

class Account;

struct PointExchange {
  PointExchange(int kind, const char* table, JsonNode (*purse)(Account&), const char* points);

  int kind;                     // the "type_condition" that the game asks for
  const char* table;            // of the server; its "exchange" has a "title", a "key_event" and the "lists" of offers
  JsonNode (*purse)(Account&);  // the record that holds the player's points
  const char* points;           // their member there
};
