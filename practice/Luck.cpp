#include "practice/Luck.h"

#include "practice/Account.h"

JsonNode Open(Account& account, const JsonNode& box) {
  JsonNode gifts = JsonNode::ListOf(box["all_of"].Items());
  if (const JsonNode& choice = box["one_of"])
    gifts.Add(choice[account.Dice().Range(0, static_cast<int>(choice.Size()))]);
  account.Give(gifts);
  return gifts.Clone();
}
