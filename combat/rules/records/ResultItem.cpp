/*
 * Copies the numbers of a server reply into a result; isWin, the bonuses and the lists stay
 * untouched.
 */
#include "combat/rules/records/ResultItem.h"

void ResultItem::ParseData(const JsonNode& data) {
  correct = data["correct"].Int();
  star = data["star"].Count();
  add_exp = data["add_exp"].Int();
  current_exp = data["current_exp"].Int();
  level = data["level"].Count();
  rice = data["rice"].Int();
  silver = data["silver"].Int();
}
