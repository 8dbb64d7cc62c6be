/*
 * Reads the server's JSON into the records of the games. Each game's ParseData first runs that of
 * its base and then sets all its own fields, so a record can be read again without keeping
 * anything from the last answer.
 */
#include "features/activities/games/GameRecords.h"

#include "engine/Numbers.h"

void GameRecord::ParseData(const JsonNode& node) {
  isKnown = !node.IsNone();
  end_date.reset();
  if (node["end_date"]) end_date = node["end_date"].Double();
}

void CardGame::ParseData(const JsonNode& node) {
  GameRecord::ParseData(node);
  free_turn = node["free_turn"].Count();
  gold_one_turn = node["gold_one_turn"].Int();
  gold_10_turn = node["gold_10_turn"].Int();
  collection_gifts = ParseList<GiftItem>(node["collection_gifts"]);
}

void ChessGame::ParseData(const JsonNode& node) {
  CardGame::ParseData(node);
  // Without a start date there is no countdown. This must follow the base's reading, which sets
  // end_date.
  if (!node["start_date"]) end_date.reset();
  num_free = node["num_free"].Count();
  total_point = node["total_point"].Int();
}

void JarGame::ParseData(const JsonNode& node) {
  GameRecord::ParseData(node);
  free_turn = node["free_turn"].Count();
  gold_next_turn = node["gold_next_turn"].Int();
  collection_gifts = ParseList<GiftItem>(node["collection_gifts"]);
  // Cleared first, so that nothing of an earlier great prize remains.
  gift = {};
  gift.ParseData(node["gift"]);
  desc = node["desc"].Text();
}

void Payout::ParseData(const JsonNode& node) {
  id_gift = node["id_gift"].Int();
  level = node["level"].Text();
  // Only the first gift of a payout is counted.
  number = node["gifts"][0]["number"].Int();
  exchangeable = node["exchangeable"].Bool();
  has_receive = node["has_receive"].Bool();
}

void Investment::ParseData(const JsonNode& node) {
  GameRecord::ParseData(node);
  vip = node["vip"].Count();
  num_gold = node["num_gold"].Int();
  attendance = node["attendance"].Int() == 1;
  lists = ParseList<Payout>(node["lists"]);
}

int Investment::Total() const {
  int total = 0;
  // Clamped, because a plain sum of ints could overflow.
  for (const Payout& payout : lists) total = AddClamped(total, payout.number);
  return total;
}
