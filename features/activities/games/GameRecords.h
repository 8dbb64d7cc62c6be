#pragma once
// What the server tells of each of the four games. Members are named as in its records.

#include <optional>
#include <string>
#include <vector>

#include "engine/JsonNode.h"
#include "model/items/GiftItem.h"

struct GameRecord {
  void ParseData(const JsonNode& node);

  bool isKnown = false;            // The server has told of the game.
  std::optional<double> end_date;  // in seconds since 1970; a game without one has no countdown
};

// Prizes are drawn from a pool, one or ten at a time.
struct CardGame : GameRecord {
  void ParseData(const JsonNode& node);

  int free_turn = 0;
  int gold_one_turn = 0, gold_10_turn = 0;  // the price of one and of ten
  std::vector<GiftItem> collection_gifts;   // the pool
};

// It is a draw as well, and each one brings points.
struct ChessGame : CardGame {
  void ParseData(const JsonNode& node);

  int num_free = 0;  // The free turns of a day.
  int total_point = 0;
};

struct JarGame : GameRecord {
  void ParseData(const JsonNode& node);
  static bool IsIntact(const GiftItem& jar) { return jar.itemId == -1; }

  int free_turn = 0;                       // The axes that the player has, also those that were bought.
  int gold_next_turn = 0;                  // the price of another one
  std::vector<GiftItem> collection_gifts;  // The jars. One that isn't intact reads as what was found in it.
  GiftItem gift;                           // The great prize. Its item id is 0 when there is none.
  std::string desc;                        // the words after the great prize's name
};

struct Payout {
  void ParseData(const JsonNode& node);

  int id_gift = 0;
  std::string level;  // a number, or the operator's own words
  int number = 0;     // the gold that it brings
  bool exchangeable = false, has_receive = false;
};

struct Investment : GameRecord {
  void ParseData(const JsonNode& node);
  int Total() const;  // of all payouts

  int vip = 0;              // The VIP level that a player needs to join.
  int num_gold = 0;         // what joining costs
  bool attendance = false;  // The player has joined.
  std::vector<Payout> lists;
};
