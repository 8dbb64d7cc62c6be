/*
 * Draws gifts and table rows by chance; a weighted draw makes one roll and subtracts the weights
 * from it in turn until it falls below zero.
 */
#include "practice/Luck.h"

#include "practice/Account.h"

JsonNode OpenBox(Account& account, const JsonNode& box) {
  JsonNode gifts = JsonNode::ListOf(box["all_of"].Items());
  if (const JsonNode& choice = box["one_of"])
    gifts.Add(choice[account.Dice().Range(0, static_cast<int>(choice.Size()))]);
  account.Give(gifts);
  return gifts.Clone();
}

JsonNode DrawByWeight(std::span<const JsonNode> rows, Random& dice) {
  int total = 0;
  for (const JsonNode& row : rows) total += row["weight"].Int();
  int roll = dice.Range(0, total);
  for (const JsonNode& row : rows) {
    // With weights 5, 3 and 2, a roll of 6 becomes 1, then -2, and picks the second row.
    roll -= row["weight"].Int();
    if (roll < 0) return row;
  }
  return {};
}

JsonNode DrawColour(const JsonNode& recruit, int least, Random& dice) {
  std::vector<JsonNode> kinds;
  for (const JsonNode& kind : recruit["kinds"].Items()) {
    if (kind["color"].Int() >= least) kinds.push_back(kind);
  }
  return DrawByWeight(kinds, dice);
}
