#include "combat/rules/records/ResultItem.h"

void ResultItem::ParseData(const JsonNode& data) {
  correct = data["correct"].Int();
  star = data["star"].Int();
  add_exp = data["add_exp"].Int();
  current_exp = data["current_exp"].Int();
  level = data["level"].Int();
  rice = data["rice"].Int();
  silver = data["silver"].Int();
}
