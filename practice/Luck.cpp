#include "practice/Luck.h"

#include "practice/Account.h"

JsonNode Open(Account& account, const JsonNode& box) {
  JsonNode gifts = JsonNode::ListOf(box["all_of"].Items());
  if (const JsonNode& choice = box["one_of"])
    gifts.Add(choice[account.Dice().Range(0, static_cast<int>(choice.Size()))]);
  account.Give(gifts);
  return gifts.Clone();
}

JsonNode DrawColour(const JsonNode& recruit, int least, Random& dice) {
  const auto weightOf = [least](const JsonNode& kind) {
    return kind["color"].Int() < least ? 0 : kind["weight"].Int();
  };
  int total = 0;
  for (const JsonNode& kind : recruit["kinds"].Items()) total += weightOf(kind);
  int roll = dice.Range(0, total);
  for (const JsonNode& kind : recruit["kinds"].Items()) {
    roll -= weightOf(kind);
    if (roll < 0) return kind;
  }
  return {};
}
