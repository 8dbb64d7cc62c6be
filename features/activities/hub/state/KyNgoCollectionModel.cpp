/*
 * Turns the server's replies into the state of four booths and works out prices and rewards from
 * it. Parsing replaces the old lists, so a repeated reply doesn't pile up entries, and AtMost()
 * cuts lists that are longer than a booth can hold. Chests and swap yields share one table and are
 * told apart by the names of their rows.
 */
#include "features/activities/hub/state/KyNgoCollectionModel.h"

#include "engine/files/Settings.h"
#include "model/tables/BaseConfig.h"

namespace {

constexpr int kSwapStep = 10, kDishStep = 5;  // gold

// No reply tells what a swap gives. A world that knows it adds these two rows to its table of the market's chests.
constexpr std::string_view kSilverRow = "SWAP_SILVER", kRiceRow = "SWAP_RICE";
const Setting silverChange("market-silver", "63647", "silver that the black market shows for a swap");
const Setting riceChange("market-rice", "63647", "rice that the black market shows for a swap");

std::span<const JsonNode> AtMost(size_t count, const JsonNode& list) {
  // A span's first() must not be asked for more than it holds, hence the min.
  return list.Items().first(std::min(count, list.Items().size()));
}

}  // namespace

void KyNgoItem::ParseData(const JsonNode& node) {
  gift.ParseData(node);
  isCheckUses = node["receive"].Bool();
}

int KyNgoCollectionModel::Taken() const {
  return static_cast<int>(std::ranges::count(itemsKyNgo, true, &KyNgoItem::isCheckUses));
}

void CheckGiftRollup::ParseData(const JsonNode& node) {
  *this = {};
  isCheckGift = node["rollup_in_day"].Count() != 0;
  for (const JsonNode& day : AtMost(kDays, node["collection_gifts"])) {
    // Both lists grow by one entry for each day, so an index means the same day in either.
    id_gifts.push_back(day["id_gift"].Int());
    itemsKyNgo.emplace_back().ParseData(day["gifts"][0]);
    // For the roll-call the mark lies on the day, not on its gift, so it replaces what ParseData()
    // has just read.
    itemsKyNgo.back().isCheckUses = day["has_receive"].Bool();
  }
}

void CheckGiftEnroll::ParseData(const JsonNode& list) {
  tiers.clear();
  for (const JsonNode& tier : AtMost(kTiers, list))
    tiers.push_back({{ParseList<KyNgoItem>(tier["gifts"])}, tier["level"].Count()});
}

int CheckGiftEnroll::Reached(int playerLevel) const {
  // Searches from the back, so the highest tier reached also counts those before it. With levels
  // 10, 20 and 30, a player of level 25 stops at 20 and gets 2. If nothing matches, the result is
  // 0. A tier without a level can't match.
  const auto last = std::find_if(tiers.rbegin(), tiers.rend(),
                                 [&](const Tier& tier) { return tier.level > 0 && playerLevel >= tier.level; });
  return static_cast<int>(tiers.rend() - last);
}

GiftItem CheckGiftExchange::Yield(SwapKind kind) {
  const bool isSilver = kind == SwapKind::Silver;
  // A row in the table goes before the setting, which is used only when the table has none.
  for (const auto& [row, gift] : BaseConfig::Instance().configGiftExchange) {
    if (row == (isSilver ? kSilverRow : kRiceRow)) return gift;
  }
  if (isSilver) return {.type = GiftItemType::Silver, .number = silverChange.Int()};
  return {.type = GiftItemType::Food, .number = riceChange.Int()};
}

std::vector<GiftItem> CheckGiftExchange::Chests() {
  std::vector<GiftItem> chests;
  for (const auto& [row, gift] : BaseConfig::Instance().configGiftExchange) {
    // The rows keep the table's order, since a chest belongs to the milestone with the same index.
    // Further rows are dropped.
    if (row != kSilverRow && row != kRiceRow && chests.size() < kMilestones.size()) chests.push_back(gift);
  }
  return chests;
}

void CheckGiftExchange::ParseData(const JsonNode& node) {
  countSilver = node["daily_exchange_count_silver"].Count();
  countRice = node["daily_exchange_count_rice"].Count();
  sumExchange = node["number_exchange"].Count();
  for (size_t i = 0; i < kMilestones.size(); ++i)
    isClaimed[i] = node[fmt::format("recieve_gifts_exchange_{}", kMilestones[i])].Bool();
}

// Each kind has its own price: the first swap costs 10 gold, and after two swaps the third costs
// 30.
int CheckGiftExchange::Price(SwapKind kind) const { return kSwapStep * (Swaps(kind) + 1); }

void CheckGiftFamourbar::ParseData(const JsonNode& node) {
  isChechGift = node["daily_num_receive"].Count();
  itemsKyNgo.clear();
  for (const JsonNode& dish : AtMost(kDishes, node["collection_gifts"])) itemsKyNgo.emplace_back().ParseData(dish);
}

// Here the count is not raised by one, so the first dish is free and the fourth costs 15.
int CheckGiftFamourbar::Price() const { return kDishStep * isChechGift; }
