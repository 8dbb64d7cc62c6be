#include "model/player/Charge.h"

#include "model/player/BaseUser.h"

namespace {

bool TellsTotal(const JsonNode& changes, GiftItemType currency) {
  return std::ranges::any_of(
      changes.Items(), [&](const JsonNode& change) { return change["type"].Int() == static_cast<int>(currency); });
}

}  // namespace

void Charge(const JsonNode& reply, GiftItemType currency, int price) {
  if (TellsTotal(reply["add"], currency) || TellsTotal(reply["subtract"], currency)) return;
  BaseUser& user = BaseUser::Instance();
  const auto less = [price](int held) { return std::max(0, held - price); };
  if (currency == GiftItemType::Gold) user.SetCoin(less(user.coin));
  if (currency == GiftItemType::Silver) user.SetSilver(less(user.silver));
  if (currency == GiftItemType::Food) user.SetFood(less(user.rice));
  if (currency == GiftItemType::Heart) user.SetHeart(less(user.num_heart));
}
